namespace QN.Core.ConfigSerializer;

/// <summary>Writes values of one type as the text of an attribute.</summary>
public abstract class SimpleTypeSerializer
{
    public abstract Type GetSerializerType();

    /// <summary>Null when the value has no text.</summary>
    public abstract string? SerializeValue(object? value, string format);
}
