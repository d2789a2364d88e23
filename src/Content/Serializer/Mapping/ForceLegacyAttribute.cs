namespace QN.Core.ConfigSerializer;

/// <summary>In lists, the record is read by its own Load.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ForceLegacyAttribute : Attribute;
