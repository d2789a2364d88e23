namespace QN.Core.ConfigSerializer;

/// <summary>
/// Marks a record class that <see cref="CustomXmlParser"/> fills from XML. It needs a public constructor without parameters, whose values are the
/// defaults, and may have a method <c>OnAfterParsing()</c>, which is called once everything is read.
/// </summary>
public interface IParseableConfig;
