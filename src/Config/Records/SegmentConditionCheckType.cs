/*
 * Names the comparisons of a segment's condition; Equals, being 0, is also what
 * CustomEnumTypeParser falls back to.
 */
namespace Tillory.Common;

public enum SegmentConditionCheckType
{
    Equals = 0,
    NotEquals = 1,
    Greater = 2,
    GreaterOrEquals = 3,
    Less = 4,
    LessOrEquals = 5,
}
