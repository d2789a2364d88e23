namespace Tillory.Common;

/// <summary>Where a character of a dialog stands.</summary>
public enum DialogCharPos
{
    Left = 0,
    Right = 1,
    RightAdd = 2,
    Unknown = 3,
}
