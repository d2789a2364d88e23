/*
 * Runs the town behind a level of a farm, from saves of several kinds. OpenLevel writes the save,
 * starts the game and enters the player's next level. After that the tests work on the town's
 * state and not on its views, while FindMostPeople lets sped-up minutes pass and counts who is
 * about. Each test opens its level before it touches Town or Grid, which look up the running
 * game's state at every use.
 */
using System.Runtime.CompilerServices;

namespace Tillory.Tests;

/// <summary>The town as it comes with the game. It lives on while its player cooks.</summary>
public sealed class TownTests : IDisposable
{
    private readonly PlayedGame _game = new();

    private static MetaController Town => GameState.Instance.MetaController;
    private static RuntimeMetaGridState Grid => Town.RuntimeMetaGridState!;

    public void Dispose()
    {
        MetaController.MetaGameplaySpeed = 1;
        _game.Dispose();
    }

    [Fact]
    public void Whoever_comes_late_finds_the_town_in_ruins_and_brings_it_to_life()
    {
        // This save knows only the progress on the farm and nothing of a town, so nothing is
        // repaired yet.
        OpenLevel("""<root client="35000017" version="25"><progress farm="Sunny" level="14"/><comics shown="true"/></root>""");
        Assert.Empty(Grid.ActiveCharacterStates);
        // Marking a step as shown makes way for the next one, so it is asked for anew each time.
        // The progress in the save must have unlocked all nine.
        for (int i = 0; i < 9; i++)
        {
            MetaRestorationStep step = Town.GetNextRestorationObject()!.Value;
            Assert.True(Town.IsRestorationObjectStepUnlocked(step.ObjectName, step.StepName));
            Town.SetRestorationObjectStepUnlockShown(step.ObjectName, step.StepName);
        }
        RuntimeMetaPlacedMarketState market = BuildMarket();
        Assert.InRange(FindMostPeople(minutes: 15), 7, 30);
        Assert.InRange(market.OrderLogic.StoredCoins, 30, market.OrderLogic.MaxStoredCoins);
        Assert.Empty(_game.Errors);
    }

    /// <param name="things">That are whole. One more stood where there is a street now, and waits in the store.</param>
    [Theory]
    [InlineData("LateGame.xml", 31, 30)]
    [InlineData("OldSaves/21.xml", 0, 0)]
    public void The_town_of_an_earlier_version_goes_on(string save, int things, int people)
    {
        OpenLevel(File.ReadAllText(Path.Combine(SavesFolder(), save)));
        // Each object that can be restored must have its place in the grid, be it whole or a ruin.
        Assert.All(Town.RestorationObjectInfos, static old => Assert.True(Grid.PlacedStates.ContainsKey(old.Name), old.Name));
        Assert.Equal(things, Grid.PlacedStates.Values.Count(static state => !state.IsRoad && !Town.IsRuin(state.Id)));
        Assert.InRange(FindMostPeople(minutes: 5), people, 90);
        Assert.Empty(_game.Errors);
    }

    /// <summary>
    /// The compiler fills in the path of this source file, so call it without an argument. From
    /// Town, two folders up is tests.
    /// </summary>
    private static string SavesFolder([CallerFilePath] string file = "") => Path.Combine(Path.GetDirectoryName(file)!, "..", "..", "Game.Tests", "State");

    private void OpenLevel(string save)
    {
        // Has to be there before Start, which is when the game reads it.
        File.WriteAllText(Path.Combine(_game.Data, "save.xml"), save);
        _game.Start();
        _game.Until("PlayButton");
        _game.State.DefsController.SetFeatureOverride(FeatureNames.Meta, true);
        // Only readable saves are expected, and some players were on farms that are gone.
        _game.Errors.Clear();
        LevelId level = _game.State.ProgressController.NextLevelId!;
        // Both calls run in one go on the main thread, the level first and then its farm.
        MainThread.Post(() =>
        {
            _game.State.LevelController.StartLevel(level, [], false);
            FarmContext.Instance.LoadingService.LoadFarm(level.FarmName);
        });
        _game.Wait(1);
        _game.Until("HideButton");
    }

    private int FindMostPeople(int minutes)
    {
        // At speed 20 a minute of the town takes 3 seconds of the game, so 15 minutes take 45.
        // People are counted once a minute, and crowds in between go unseen. The speed stays up
        // until Dispose.
        const int Speed = 20;
        MetaController.MetaGameplaySpeed = Speed;
        int most = 0;
        for (int i = 0; i < minutes; i++)
        {
            _game.Wait(60f / Speed);
            most = Math.Max(most, Grid.ActiveCharacterStates.Count);
        }
        return most;
    }

    /// <summary>Wherever there is room beside the main road.</summary>
    private static RuntimeMetaPlacedMarketState BuildMarket()
    {
        // Created without a place and finished at once; only then does it get its spot beside the
        // road.
        var market = (RuntimeMetaPlacedMarketState)Grid.CreateNewPlacedObjectState("AlphaMarket", GridCoords.Empty)!;
        market.TryFinishBuilding();
        TownGame.PlaceBesideMainRoad(market);
        return market;
    }
}
