namespace Tillory.Starter.DebugDrawables.Menus;

/// <summary>What the player has achieved.</summary>
public sealed class AchievementsDebugMenu(IDebugMenuOwner owner) : BaseDebugMenu(owner)
{
    private static readonly AchievementType[] Types = [.. BaseEnumFactory<AchievementType>.GetValues().Where(static type => type != AchievementType.None)];

    public override string Name => "Achievements";

    public override void Draw()
    {
        AchievementsController achievements = GameState.AchievementsController;
        int half = (Types.Length + 1) / 2;
        ScopedLabel(Describe(Types[..half]), 0, 0, (6, 11));
        ScopedLabel(Describe(Types[half..]), 6, 0, (6, 11));
        if (ScopedWideButton("Reset achievements", 0, 11)) achievements.CheatResetAchievements();

        string Describe(AchievementType[] types) =>
            string.Join('\n', types.Select(type => $"{type.ConvertToString()}: '{achievements.IsAchievementCompleted(type)}'"
                + (achievements.IsFeatureActive ? $", steam: '{achievements.CheatIsAchievementCompletedInSteam(type)}'" : "")));
    }
}
