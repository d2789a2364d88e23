using System.Numerics;
using Quarnel.AdSystem;
using Tillory.Starter.DebugDrawables.Menus;

namespace Tillory.Tests;

public class ToolsTests
{
    [Fact]
    public void What_is_pressed_on_a_page_does_not_reach_the_game()
    {
        using MakersGame game = MakersGame.OpenMenu();
        game.OpenPage("Gameplay");
        Assert.Contains("behind", Assert.Throws<InvalidOperationException>(() => game.Press("PlayButton")).Message);
        game.PressCell(4, 0, 3);
        game.PressCell(7, 0, 3);
        Assert.Equal(1000000, game.State.BalanceController.Soft);
        game.PressCell(0, 11, 4);
        game.Press("PlayButton");
        game.Until("PlayWindow");
    }

    [Fact]
    public void A_level_can_be_slowed_down_and_won()
    {
        using MakersGame game = MakersGame.OpenMenu();
        game.EnterLevel();
        Level level = Scenes.Find<FarmStarter>()!.Level;
        using var wholeWidth = new DebugGuiUtils.ExpandedScope();
        int column = DebugGuiUtils.MaxGridWidth - 6;
        game.PressCell(column + 2, 1, 2);
        game.PressCell(column, 7, 4);
        Assert.Equal(0, level.Pace.Now.Patience);
        game.PressCell(column, 7, 4);
        Assert.Equal(1, level.Pace.Now.Patience);
        game.PressCell(column, 4, 4);
        Assert.Equal((FarmVisitorType)1, level.VisitorsManager.ForceVisitorType);
        game.PressCell(column, 3, 4);
        Assert.False(level.FarmManager.IsLevelActive);
        game.Until("WinWindow");
        Assert.Equal(2, game.State.ProgressController.NextRegularLevelId.LevelIndex);
        Assert.Empty(game.Log.Errors);
    }

    [Fact]
    public void The_ways_of_a_kitchen_are_shown_with_the_names_of_their_cells()
    {
        using MakersGame game = MakersGame.OpenMenu();
        game.EnterLevel();
        using var wholeWidth = new DebugGuiUtils.ExpandedScope();
        int column = DebugGuiUtils.MaxGridWidth - 6;
        game.PressCell(column + 2, 1, 2);
        int before = game.Game.Draw().VertexCount;
        game.PressCell(column, 10, 4);
        Assert.Contains(Scenes.FindAll<FarmAStarHelper>().Single().AllCells, static cell => cell.Node.Name == "c1");
        Assert.True(game.Game.Draw().VertexCount > before + 100);
        game.PressCell(column, 10, 4);
        Assert.False(Scenes.FindAll<FarmAStarHelper>().Single().IsShown);
        Assert.Empty(game.Log.Errors);
    }

    /// <summary>To see an error arrive among the crash reports.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Five_taps_on_the_version_raise_an_error_while_that_is_tested(bool isTested)
    {
        using MakersGame game = MakersGame.OpenMenu();
        game.State.DefsController.SetFeatureOverride(FeatureNames.CrashlyticsTesting, isTested);
        game.Press("SettingsButton");
        game.Until("Versions");
        game.Wait(1);
        for (int tap = 0; tap < 5; tap++)
        {
            Assert.Empty(game.Log.Errors);
            game.Press("Versions");
        }
        Assert.Equal(isTested ? 1 : 0, game.Log.Errors.Count(static error => error.Contains("Test exception")));
    }

    [Fact]
    public void A_story_can_be_broken_off()
    {
        using MakersGame game = MakersGame.Open("""<root client="35000017" version="25"><progress farm="Sunny" level="0"/><comics shown="true"/></root>""");
        game.Until("SkipDialog");
        game.PressCell(0, 0, 4);
        game.Wait(1);
        Assert.Equal((false, 0, "MainMenu"), (RunningStory.IsActive, Scenes.FindAll("SkipDialog").Count, Scenes.Active.Name));
        Assert.True(game.State.StoryController.IsLevelFinished(game.State.ProgressController.NextRegularLevelId.GlobalIndex));
        Assert.Empty(game.Log.Errors);
    }

    [Fact]
    public void A_right_click_on_the_coins_of_a_shop_adds_ten()
    {
        using MakersGame game = MakersGame.OpenMenu("""farm="America" level="40" """);
        game.State.MetaController.CheatUnlockAllRestorationObjects();
        var market = (RuntimeMetaPlacedMarketState)game.State.MetaController.RuntimeMetaGridState!.PlacedStates["AlphaMarket"];
        market.OrderLogic.CheatAddStoredCoins(5);
        game.Wait(1);
        int before = market.OrderLogic.StoredCoins;
        Vector3 sign = Scenes.FindAll<MetaOrderProviderCoinsView>().Single(static view => view.Root.Node.ActiveInTree).Root.Node.Position;
        Pointer.Add(new PointerEvent(PointerAction.Press, Camera.Main!.ToScreen(sign), PointerButton.Right));
        game.Wait(.1f);
        Assert.Equal(before + 10, market.OrderLogic.StoredCoins);
        Assert.Empty(game.Log.Errors);
    }

    [Fact]
    public void Testers_get_past_a_saved_game_from_the_future()
    {
        using MakersGame game = MakersGame.Open("""<root client="99000000" version="99"/>""");
        game.Until("InstallButton");
        game.Wait(1);
        game.PressCell(0, 2, 4);
        game.Until("Skip");
        Assert.True(game.State.IsFirstSession);
        Assert.Empty(game.Log.Errors);
    }

    [Fact]
    public void Nobody_at_the_game_is_asked_whether_to_go_on()
    {
        using MakersGame game = MakersGame.OpenMenu();
        Attendance.IsUnattended = true;
        game.EnterLevel();
        LevelFinished? result = null;
        EventManager.Subscribe<LevelFinished>(this, finished => result = finished);
        using var wholeWidth = new DebugGuiUtils.ExpandedScope();
        game.PressCell(DebugGuiUtils.MaxGridWidth - 6, 2, 4);
        Assert.Equal((false, true), (result?.LevelWon, result?.Preemptively));
        game.Wait(3);
        Assert.False(game.Windows.HasWindows);
    }

    [Fact]
    public void The_column_that_a_test_has_opened_goes_with_it()
    {
        using MakersGame game = MakersGame.OpenMenu();
        Attendance.IsUnattended = true;
        game.EnterLevel();
        Attendance.IsUnattended = false;
        game.Wait(.1f);
        using var wholeWidth = new DebugGuiUtils.ExpandedScope();
        game.PressCell(DebugGuiUtils.MaxGridWidth - 6, 3, 4);
        Assert.True(Scenes.Find<FarmStarter>()!.Level.FarmManager.IsLevelActive);
    }

    /// <summary>It is shown from the pages themselves.</summary>
    [Fact]
    public void Nothing_lies_above_an_ad()
    {
        using MakersGame game = MakersGame.OpenMenu(more: """<balance soft="500"/>""");
        game.OpenPage("Gameplay");
        IAdSystem ads = game.State.AdvertisementController.AdSystem;
        ads.ForceShowRewardedVideo(ads.CollectDebugInfo().AdUnits.First(static unit => unit.Type == "rewarded_video").Id);
        game.Wait(1);
        Assert.True(ads.IsShowingAd);
        game.PressCell(7, 0, 3);
        Assert.Equal(500, game.State.BalanceController.Soft);
        Assert.Empty(game.Log.Errors);
    }

    [Fact]
    public void The_settings_can_show_how_old_money_turns_into_new()
    {
        using MakersGame game = MakersGame.OpenMenu();
        game.OpenPage("Misc");
        game.PressCell(4, 6, 4);
        game.PressCell(0, 11, 4);
        game.Press("SettingsButton");
        game.Until("SettingsWindow");
        game.Wait(1);
        game.PressCell(0, 0, 4);
        game.Until("NewCurrencyConversionWindow");
        game.Windows.HideAllWindows(force: true);
        game.OpenPage("Misc");
        game.PressCell(4, 6, 4);
        Assert.False(MiscDebugMenu.ShowCurrencyTestButton);
        Assert.Empty(game.Log.Errors);
    }

    [Fact]
    public void Nothing_is_in_a_picture()
    {
        using MakersGame game = MakersGame.OpenMenu();
        game.LeaveTown();
        DebugGuiController tools = DebugGuiController.Instance;
        Assert.True(AreToolsSeen());
        tools.DisableTemporarily();
        game.Wait(29);
        Assert.False(AreToolsSeen());
        game.Wait(2);
        Assert.True(AreToolsSeen());

        // The menu itself is another one in each moment.
        bool AreToolsSeen()
        {
            int all = game.Game.Draw().Batches.Count;
            bool isActive = tools.IsActive;
            tools.IsActive = false;
            int menu = game.Game.Draw().Batches.Count;
            tools.IsActive = isActive;
            return all > menu;
        }
    }
}
