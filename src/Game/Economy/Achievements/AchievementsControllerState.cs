/*
 * Keeps achievement states in a dictionary keyed by the type's string form, which Load fills and
 * Save writes out. Both lookups go through IsKnown first, which logs and turns away None, so
 * callers must be ready for null.
 */
using System.Xml;

namespace Tillory.Core.Controller.State;

/// <summary>The player's achievements, by name: those that this version does not know are kept too.</summary>
public sealed class AchievementsControllerState : XmlNodeSerializable<AchievementsControllerState>
{
    private Dictionary<string, AchievementState> _achievements = [];

    public AchievementState? TryGetAchievementState(AchievementType type) =>
        IsKnown(type, nameof(TryGetAchievementState)) ? _achievements.GetValueOrDefault(type.ConvertToString()) : null;

    /// <summary>
    /// Null comes back only for None. A missing entry is made with progress 0, not completed, and
    /// stored at once, so later lookups get the same object.
    /// </summary>
    public AchievementState? GetOrCreateAchievementState(AchievementType type)
    {
        if (!IsKnown(type, nameof(GetOrCreateAchievementState))) return null;
        if (!_achievements.TryGetValue(type.ConvertToString(), out AchievementState? state))
            _achievements[type.ConvertToString()] = state = new AchievementState(type);
        return state;
    }

    public AchievementsControllerState Load(XmlNode node)
    {
        // The whole dictionary is replaced, so states handed out before are no longer the ones
        // that Save writes.
        _achievements = node.LoadNodeDict("achievement", static name => new AchievementState(BaseEnumFactory<AchievementType>.Parse(name)));
        return this;
    }

    public void Save(XmlElement element) => element.SaveNodeDict("achievement", _achievements);

    private static bool IsKnown(AchievementType type, string caller)
    {
        if (type != AchievementType.None) return true;
        Log.TraceErrorFormat(FarmLogTag.Achievements, "AchievementsControllerState.{0}: achievementType is None", caller);
        return false;
    }
}
