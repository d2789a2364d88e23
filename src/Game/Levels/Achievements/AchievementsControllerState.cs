namespace Tillory.Core.Controller.State;

/// <summary>The player's achievements, by name: those that this version does not know are kept too.</summary>
public sealed class AchievementsControllerState : XmlNodeSerializable<AchievementsControllerState>
{
    [Saved("achievement")] private Dictionary<string, AchievementState> Achievements { get; set; } = [];

    public AchievementState? TryGetAchievementState(AchievementType type) =>
        IsKnown(type, nameof(TryGetAchievementState)) ? Achievements.GetValueOrDefault(type.ConvertToString()) : null;

    public AchievementState? GetOrCreateAchievementState(AchievementType type)
    {
        if (!IsKnown(type, nameof(GetOrCreateAchievementState))) return null;
        if (!Achievements.TryGetValue(type.ConvertToString(), out AchievementState? state))
            Achievements[type.ConvertToString()] = state = new AchievementState { Type = type };
        return state;
    }

    private static bool IsKnown(AchievementType type, string caller)
    {
        if (type != AchievementType.None) return true;
        Log.TraceErrorFormat(FarmLogTag.Achievements, "AchievementsControllerState.{0}: achievementType is None", caller);
        return false;
    }
}
