/*
 * Checks what the field does while a farm scene or the main menu is loaded, and what becomes of
 * the grid when the saved game is replaced. Each test opens its own town.
 */
namespace Tillory.Tests.Meta;

public sealed class TownSceneTests : TownTest
{
    [Theory]
    [InlineData("MetaCaching", true)]
    [InlineData("MetaCaching MetaWarmup", true)]
    [InlineData("MetaCaching MetaWarmup MetaPause", false)]
    public void The_town_works_while_the_player_cooks_unless_it_is_paused(string features, bool isWorking)
    {
        EmbedTown(features: features);
        OpenTown();
        Build("Field", 0, -2);
        Town.OnSceneLoad(new SceneName(SceneType.Farm, "Farm_America"));
        Live(1);
        Assert.Equal(isWorking, Field.ProductionLineStates[0].IsProducing);
        Town.OnSceneLoad(new SceneName(SceneType.MainMenu, "MainMenu"));
        Live(1);
        Assert.True(Field.ProductionLineStates[0].IsProducing);
        Assert.Empty(Log.Records);
    }

    [Fact]
    public void Another_saved_game_brings_another_town()
    {
        OpenTown();
        Build("Tree", 1, 1);
        GameState.Instance.Save();
        Build("Tree", 2, 1);
        // The old grid is held here because Town.RuntimeMetaGridState is null after the reload.
        // The tree at 2, 1 was never saved, yet the old grid must be emptied of it too.
        RuntimeMetaGridState before = Grid;
        GameState.Instance.ResetProfile();
        GameState.Instance.Reload();
        Assert.Null(Town.RuntimeMetaGridState);
        Assert.Empty(before.PlacedStates);
        Town.CreateRuntimeState(Footprints);
        Assert.Equal("", Describe());
    }
}
