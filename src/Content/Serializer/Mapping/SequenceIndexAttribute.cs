namespace QN.Core.ConfigSerializer;

/// <summary>The mapped number gets the record's place in its list, unless the file gives another.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class SequenceIndexAttribute : Attribute;
