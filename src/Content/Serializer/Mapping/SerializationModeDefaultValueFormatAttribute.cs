using System.Globalization;

namespace QN.Core.ConfigSerializer;

/// <summary>A text that the writer takes for the default of the property.</summary>
[AttributeUsage(AttributeTargets.Property, AllowMultiple = true)]
public sealed class SerializationModeDefaultValueFormatAttribute(string defaultFormat) : Attribute
{
    public SerializationModeDefaultValueFormatAttribute(bool value) : this(value.ToStringLowerCase()) { }

    public SerializationModeDefaultValueFormatAttribute(int value) : this(value.ToString(CultureInfo.InvariantCulture)) { }

    public SerializationModeDefaultValueFormatAttribute(float value) : this(value.ToString(CultureInfo.InvariantCulture)) { }

    /// <summary>A duration, given in the unit of its format.</summary>
    public SerializationModeDefaultValueFormatAttribute(float value, string durationFormat)
        : this(TimeDeltaFormat.SerializeValue(TimeDeltaFormat.ParseValue(value.ToString(CultureInfo.InvariantCulture), durationFormat), durationFormat)) { }

    public string DefaultFormat { get; } = defaultFormat;
}
