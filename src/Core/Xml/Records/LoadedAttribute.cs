namespace QN.Utils.Xml;

/// <summary>As <see cref="SavedAttribute"/>, but only read: for what old documents hold, and for "name", the key of a record in a dictionary.</summary>
public sealed class LoadedAttribute(string name) : SavedAttribute(name);
