namespace Tillory.Context;

/// <summary>The enumerations that configs write in other letters than the code.</summary>
public static class EnumParsers
{
    public static IEnumerable<SimpleTypeParser> GetParsers() =>
    [
        new CustomEnumTypeParser<SegmentConditionParameterType>(),
        new CustomEnumTypeParser<SegmentConditionCheckType>(),
    ];
}
