namespace QN.Core.ConfigSerializer;

/// <summary>What an editor's note is about: the property itself, or the keys or the values in it.</summary>
public enum CustomValueMode
{
    Default = 0,
    Key = 1,
    Value = 2,
}
