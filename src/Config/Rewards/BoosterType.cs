namespace Tillory.Common;

/// <summary>Saved by name. The numbers between are those of boosters that are gone.</summary>
public enum BoosterType
{
    Unknown = -1,
    Shield = 0,
    Zen = 7,
    PanicButton = 9,
}
