using System.Numerics;

namespace Tillory.Tests;

public class ToolsTests
{
    [Fact]
    public void WhatIsPressedOnAPageDoesNotReachTheGame()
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
    public void ALevelCanBeSlowedDownAndWon()
    {
        using MakersGame game = MakersGame.OpenMenu();
        game.EnterLevel();
        Level level = Scenes.Find<FarmStarter>()!.Level;
        using var wholeWidth = new DebugGuiUtils.ExpandedScope();
        int column = DebugGuiUtils.MaxGridWidth - 6;
        game.PressCell(column + 2, 1, 2);
        game.PressCell(column, 6, 4);
        Assert.Equal(0, level.Pace.Now.Patience);
        game.PressCell(column, 6, 4);
        Assert.Equal(1, level.Pace.Now.Patience);
        game.PressCell(column, 3, 4);
        Assert.False(level.FarmManager.IsLevelActive);
        game.Until("WinWindow");
        Assert.Equal(2, game.State.ProgressController.NextRegularLevelId.LevelIndex);
        Assert.Empty(game.Log.Errors);
    }

    [Fact]
    public void TheWaysOfAKitchenAreShownWithTheNamesOfTheirCells()
    {
        using MakersGame game = MakersGame.OpenMenu();
        game.EnterLevel();
        using var wholeWidth = new DebugGuiUtils.ExpandedScope();
        int column = DebugGuiUtils.MaxGridWidth - 6;
        game.PressCell(column + 2, 1, 2);
        int before = game.Game.Draw().VertexCount;
        game.PressCell(column, 9, 4);
        Assert.Contains(Scenes.FindAll<FarmAStarHelper>().Single().AllCells, static cell => cell.Node.Name == "c1");
        Assert.True(game.Game.Draw().VertexCount > before + 100);
        game.PressCell(column, 9, 4);
        Assert.False(Scenes.FindAll<FarmAStarHelper>().Single().IsShown);
        Assert.Empty(game.Log.Errors);
    }

    /// <summary>To see an error arrive among the crash reports.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void FiveTapsOnTheVersionRaiseAnErrorWhileThatIsTested(bool isTested)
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
    public void AStoryCanBeBrokenOff()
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
    public void ARightClickOnTheCoinsOfAShopAddsTen()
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
    public void TestersGetPastASavedGameFromTheFuture()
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
    public void NobodyAtTheGameIsAskedWhetherToGoOn()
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
    public void NothingIsInAPicture()
    {
        using MakersGame game = MakersGame.OpenMenu();
        game.LeaveTown();
        int shown = game.Game.Draw().Batches.Count;
        DebugGuiController.Instance.DisableTemporarily();
        game.Wait(29);
        Assert.True(game.Game.Draw().Batches.Count < shown);
        game.Wait(2);
        Assert.Equal(shown, game.Game.Draw().Batches.Count);
    }
}
