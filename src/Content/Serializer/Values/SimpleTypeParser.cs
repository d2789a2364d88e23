namespace QN.Core.ConfigSerializer;

/// <summary>Reads values of one type from the text of an attribute. A bad text gives the type's zero value, never an error.</summary>
public abstract class SimpleTypeParser
{
    public abstract Type GetParserType();

    /// <summary>Null leaves the property as it is.</summary>
    public abstract object? ParseValue(string text, string format);
}
