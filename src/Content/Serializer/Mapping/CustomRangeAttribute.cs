namespace QN.Core.ConfigSerializer;

/// <summary>Which numbers make sense, or how many entries. Editors propose them, and the content builder refuses others.</summary>
[AttributeUsage(AttributeTargets.Property, AllowMultiple = true)]
public class CustomRangeAttribute(float min, float max, float defaultValue = float.NaN) : Attribute
{
    public float Min { get; } = min;

    public float Max { get; } = max;

    public float Default { get; } = defaultValue;

    /// <summary>Whether other numbers may be typed in.</summary>
    public bool AllowCustomValues { get; init; }

    public CustomValueMode Mode { get; init; }
}
