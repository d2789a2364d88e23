using Tillory.Common;
using Tillory.Common.Meta;
using Tillory.Core.State;

namespace Tillory.Gallery.Tests;

/// <summary>The real town with all its buildings, as players will see it.</summary>
public sealed class TownTests : GalleryTest
{
    private static RuntimeMetaGridState Grid => GameState.Instance.MetaController.RuntimeMetaGridState!;

    [Fact]
    public void People_stay_on_the_roads_and_pass_before_and_behind_the_right_houses()
    {
        GalleryPage.Open("Town");
        for (int i = 0; i < 100 && GameState.SafeInstance?.MetaController.RuntimeMetaGridState == null; i++) Game.Step();
        Game.Tap("Fast");
        int met = 0;
        for (int i = 0; i < 60; i++)
        {
            Game.Step(30);
            foreach (MetaActiveCharacterView person in Scenes.FindAll<MetaActiveCharacterView>())
            {
                if (person.CharacterState is not { IsBeingInCafe: false } state) continue;
                Assert.True(Grid.IsConnectedRoad(state.CurCoords), $"{state.CurCoords}");
                if (state.IsMoving) continue;
                foreach (PlaceableMetaObject house in Scenes.FindAll<PlaceableMetaObject>())
                {
                    bool isBefore = IsBeside(house, state.CurCoords, 1), isBehind = IsBeside(house, state.CurCoords, -1);
                    if (isBehind == isBefore) continue;
                    met++;
                    Assert.Equal(isBefore, person.Node.Position.Z < house.Node.Position.Z);
                }
            }
        }
        Assert.True(met > 100, "The town is empty.");
    }

    /// <param name="step">1 for the far sides of the cell, -1 for the near ones.</param>
    private static bool IsBeside(PlaceableMetaObject house, GridCoords cell, int step) =>
        house.ObjectState!.Covers(cell + new GridCoords(step, 0)) || house.ObjectState.Covers(cell + new GridCoords(0, step));
}
