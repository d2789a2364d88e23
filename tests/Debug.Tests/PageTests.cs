using Tillory.Core.Common;

namespace Tillory.Tests;

/// <summary>Buttons of the pages, and what they change. X and Y are cells of the page, which begins beside the names of all pages.</summary>
public class PageTests
{
    [Fact]
    public void A_button_does_what_it_says()
    {
        using MakersGame game = MakersGame.OpenMenu("""farm="America" level="20" """, """<balance soft="500"/><lives lives="3"/>""");
        GameState state = game.State;
        (string Page, int X, int Y, int Width, Func<object> Find, object Before, object After)[] buttons =
        [
            ("Gameplay", 0, 5, 6, () => state.LivesController.Lives, 3, 4),
            ("Gameplay", 0, 6, 6, () => state.LivesController.Lives, 4, 3),
            ("Gameplay", 0, 7, 6, () => state.LivesController.IsUnlimited, false, true),
            ("Gameplay", 0, 9, 6, () => state.LivesController.IsUnlimited, true, false),
            ("Gameplay", 0, 2, 6, FindCow, 0, 2),
            ("Gameplay", 0, 3, 6, FindCow, 2, 0),
            ("Gameplay", 9, 6, 3, () => state.BoostersController.IsUnlimitedBoosterActive(BoosterType.Shield), false, true),
            ("Gameplay", 6, 8, 6, () => state.BoostersController.IsAnyUnlimitedBoosterActive, true, false),
            ("Time", 0, 1, 6, FindOffset, 0f, 0f),
            ("Time", 6, 1, 6, FindOffset, 0f, 86400f),
            ("Time", 0, 2, 6, FindOffset, 86400f, 82800f),
            ("Time", 0, 0, 12, FindOffset, 82800f, 0f),
            ("Meta", 6, 0, 6, () => state.CollectiblesController.GetCollectibleAmount(CollectibleType.Wood), 17, 0),
            ("Meta", 6, 1, 6, () => state.CollectiblesController.GetCollectibleAmount(CollectibleType.Wood), 0, 10),
            ("Meta", 0, 3, 6, static () => MetaController.MetaCheatHouseQuestOverride, "", "Burger"),
            ("Meta", 0, 6, 6, static () => MetaController.MetaCheatHouseQuestOverride, "Burger", ""),
            ("Meta", 0, 0, 6, static () => MetaController.MetaGameplaySpeed, 1f, 0f),
            ("Misc", 8, 7, 4, static () => PerformanceOverlayHelper.IsOverlayShown, false, true),
            ("Change\nlevel", 4, 2, 4, FindLevel, 20, 40),
            ("Change\nlevel", 0, 0, 4, FindLevel, 40, 41),
        ];
        Press(game, buttons);
        MetaController.MetaGameplaySpeed = 1;
        Assert.Empty(game.Log.Errors);

        object FindCow() => state.UpgradesController.GetCurUpgradeLevel("America", "Cow");
        object FindOffset() => state.TimeController.TimeCheatOffsetInSeconds;
        object FindLevel() => state.ProgressController.NextRegularLevelId.GlobalIndex;
    }

    [Fact]
    public void Whoever_has_won_everything_has_other_buttons()
    {
        using MakersGame game = MakersGame.OpenMenu(PlayedGame.Won);
        GameState state = game.State;
        EndlessGameplayController endless = state.EndlessGameplayController;
        Press(game,
            ("Achievements", 0, 11, 6, () => state.AchievementsController.IsAchievementCompleted(AchievementType.AmericaFinished), true, false),
            ("Gameplay", 3, 1, 3, () => endless.Suns, 0, 0),
            ("Gameplay", 0, 2, 6, () => endless.CurStageIndex, 0, 1),
            ("Gameplay", 0, 6, 6, () => state.LivesController.IsUnlimited, false, true),
            ("Change\nlevel", 8, 11, 4, () => state.ProgressController.EndlessTotalLevelIndex, 0, 1),
            ("Change\nlevel", 8, 10, 4, () => state.ProgressController.EndlessTotalFarmIndex, 0, 1),
            ("Change\nlevel", 0, 3, 4, () => state.ProgressController.IsLastRegularLevelWon, true, false));
        Assert.Empty(game.Log.Errors);
    }

    /// <summary>Only games on a portal have its page.</summary>
    [Fact]
    public void A_portal_has_a_page_of_its_own()
    {
        using MakersGame game = MakersGame.OpenMenu("""farm="America" level="20" """);
        var portal = new ScriptedPortal();
        PlatformAccounts.Portal = portal;
        Press(game,
            ("AgRu", 0, 1, 6, () => portal.IsAuthorized, false, true),
            ("AgRu", 0, 4, 6, () => portal.Campaign, "", "rewarded"),
            ("AgRu", 0, 3, 6, () => portal.Campaign, "rewarded", "default"));
        Assert.Empty(game.Log.Errors);
    }

    private static void Press(MakersGame game, params (string Page, int X, int Y, int Width, Func<object> Find, object Before, object After)[] buttons)
    {
        foreach ((string page, int x, int y, int width, Func<object> find, object before, object after) in buttons)
        {
            game.OpenPage(page);
            Assert.Equal((page, x, y, before), (page, x, y, find()));
            game.PressCell(x + 4, y, width);
            game.Wait(.1f);
            Assert.Equal((page, x, y, after), (page, x, y, find()));
            if (FarmContext.Instance.LoadingService.IsActive) game.EnterMenu();
        }
    }

    private sealed class ScriptedPortal : IAgRuManager
    {
        public string Campaign { get; private set; } = "";
        public bool IsInitialized => true;
        public bool IsAuthorized => CurPlayerInfo != null;
        public AgRuPlayerInfo? CurPlayerInfo { get; private set; }

        public void Authorize() => CurPlayerInfo = new AgRuPlayerInfo("7", "secret", "farm", "9");

        public void PrintSdkOptions() { }

        public void ShowAd(string campaign) => Campaign = campaign;

        public void RegisterSdkAdResponseHandler(IAgRuSdkAdResponseHandler handler) { }

        public void ResetSdkAdResponseHandler() { }
    }
}
