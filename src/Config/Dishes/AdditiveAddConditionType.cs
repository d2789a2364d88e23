namespace Tillory.Common.Dishes;

/// <summary>What decides whether something may be put on a dish.</summary>
public enum AdditiveAddConditionType
{
    Unknown = -1,
    BaseFoodNameEquals = 0,
    BaseFoodStageEquals = 1,
    OtherAdditivePresent = 100,
    OtherAdditiveNotPresent = 101,
    ThisAdditiveNotPresent = 102,
}
