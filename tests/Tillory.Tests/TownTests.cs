/*
 * Starts a farm at level 14 whose town does not exist yet, switches the town's features on and has
 * the game create it by starting a level and loading the farm. The test then steps through nine
 * restorations, puts one market beside a road and watches the town fill and the market earn. Town
 * and Grid read the static GameState, so Grid can be used only after that loading.
 */
namespace Tillory.Tests;

public sealed class TownTests : IDisposable
{
    private readonly MenuGame _game = new("""farm="Sunny" level="14" """);

    private static MetaController Town => GameState.Instance.MetaController;
    private static RuntimeMetaGridState Grid => Town.RuntimeMetaGridState!;

    public void Dispose()
    {
        // The speed is static and outlives this game, so 20 would otherwise stay for whatever runs
        // next.
        MetaController.MetaGameplaySpeed = 1;
        _game.Dispose();
    }

    [Fact]
    public void WhoComesLateFindsTheTownInRuinsAndBringsItToLife()
    {
        foreach (string feature in (string[])[FeatureNames.Meta, FeatureNames.MetaPathfindingCaching, FeatureNames.MetaMirrorNewPaths])
            _game.State.DefsController.SetFeatureOverride(feature, true);
        Assert.Null(Town.RuntimeMetaGridState);
        MainThread.Post(() =>
        {
            _game.State.LevelController.StartLevel(_game.State.ProgressController.NextLevelId!, [], false);
            FarmContext.Instance.LoadingService.LoadFarm("Sunny");
        });
        _game.Wait(1);
        _game.Until("HideButton");

        for (int i = 0; i < 9; i++)
        {
            MetaRestorationStep step = Town.GetNextRestorationObject()!.Value;
            Assert.True(Town.IsRestorationObjectStepUnlocked(step.ObjectName, step.StepName));
            // Nothing else in this loop can move the town on to its next step.
            Town.SetRestorationObjectStepUnlockShown(step.ObjectName, step.StepName);
        }
        RuntimeMetaPlacedMarketState market = BuildMarket();
        MetaController.MetaGameplaySpeed = 20;
        int busiest = 0;
        for (int minute = 0; minute < 15; minute++)
        {
            // Three seconds at twenty times the speed make one minute of the town, so the fifteen
            // rounds are a quarter of an hour.
            _game.Wait(3);
            busiest = Math.Max(busiest, Grid.ActiveCharacterStates.Count);
        }
        Assert.InRange(busiest, 7, 20);
        Assert.InRange(market.OrderLogic.StoredCoins, 30, market.OrderLogic.MaxStoredCoins);
        Assert.Empty(_game.Errors);
    }

    /// <summary>Wherever there is room beside a road.</summary>
    private static RuntimeMetaPlacedMarketState BuildMarket()
    {
        var market = (RuntimeMetaPlacedMarketState)Grid.CreateNewPlacedObjectState("AlphaMarket", GridCoords.Empty)!;
        market.TryFinishBuilding();
        foreach (GridCoords road in Town.MainRoadInfo.Coords.Select(static cell => cell.Value))
        {
            // The overlap check gets its place from the market itself, so the coordinates are set
            // before it. When no cell tried is free, the market is never placed.
            market.Coords = road + new GridCoords(0, 1);
            if (Grid.CheckObjectOverlap(market)) continue;
            Grid.OnPlacedObjectPlaced(market);
            break;
        }
        Grid.FinishStateModifying();
        Assert.True(market.IsConnectedToMainRoad);
        return market;
    }
}
