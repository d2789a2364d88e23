namespace QN.Core.ConfigSerializer;

/// <summary>The game's own configs may leave this out. Whatever else is mapped must be there, unless it can be true, false or null.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class OptionalAttribute : Attribute;
