/*
 * Lets callers test a reward for null and emptiness at once, even on a null reference.
 */
using System.Diagnostics.CodeAnalysis;

namespace Tillory.Common;

public static class RewardInfoUtils
{
    public static bool IsNullOrEmpty([NotNullWhen(false)] this RewardInfo? reward) => reward is null || reward.IsEmpty;
}
