/*
 * Names the grades of a chest; an unset field is Common, not Unknown, because Common is 0.
 */
namespace Tillory.Common;

public enum ProgressRewardChestType
{
    Unknown = -1,
    Common = 0,
    Uncommon = 1,
    Rare = 2,
}
