namespace Tillory.Core.Controller.State;

/// <summary>How far the player is with an achievement.</summary>
public sealed class AchievementState : XmlNodeSerializable<AchievementState>
{
    [Loaded("name")] public AchievementType Type { get; init; }
    [Saved("completed")] public bool IsCompleted { get; set; }
    [Saved("progress")] public int Progress { get; set; }
}
