namespace Tillory.Starter.DebugDrawables.Menus;

/// <summary>What the player has achieved: by the saved game, and by the store.</summary>
public sealed class AchievementsDebugMenu(IDebugMenuOwner owner) : BaseDebugMenu(owner)
{
    private readonly GuiScroll _scrollPos = new();

    public override string Name => "Achievements";

    public override void Draw()
    {
        AchievementsController achievements = GameState.AchievementsController;
        using (Gui.BeginScroll(GetGridControlRect((0, 0), (12, 11), scoped: true), _scrollPos))
            foreach ((int i, AchievementType type) in BaseEnumFactory<AchievementType>.GetValues().Where(static type => type != AchievementType.None).Index())
                ScopedLabel($"""
                    ====================================
                    Type: '{type.ConvertToString()}'
                    status (save): '{achievements.IsAchievementCompleted(type)}'
                    status (steam): '{achievements.CheatIsAchievementCompletedInSteam(type)}'
                    """, i % 2 * 6, i / 2 * 2, (6, 2));
        if (ScopedWideButton("Reset achievements", 0, 11)) achievements.CheatResetAchievements();
    }
}
