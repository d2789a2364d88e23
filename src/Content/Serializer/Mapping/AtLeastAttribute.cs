namespace QN.Core.ConfigSerializer;

/// <summary>The lowest number that makes sense, or the fewest entries. Without one it is 0 for a number and 1 for a list.</summary>
public sealed class AtLeastAttribute(float min) : CustomRangeAttribute(min, float.PositiveInfinity);
