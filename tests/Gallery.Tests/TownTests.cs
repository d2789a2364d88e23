using System.Numerics;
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
        OpenFastTown();
        int met = 0;
        for (int i = 0; i < 60; i++)
        {
            Game.Step(30);
            foreach (MetaActiveCharacterView person in Scenes.FindAll<MetaActiveCharacterView>())
            {
                if (person.CharacterState is not { IsBeingInCafe: false } state) continue;
                GridCoords cell = IsoGrid.CartToGrid(PlaceOf(person.Node));
                Assert.True(Grid.IsConnectedRoad(cell), $"{cell}");
                if (state.IsMoving) continue;
                foreach (PlaceableMetaObject house in Scenes.FindAll<PlaceableMetaObject>())
                {
                    bool isBefore = IsBeside(house, cell, 1), isBehind = IsBeside(house, cell, -1);
                    if (isBehind == isBefore) continue;
                    met++;
                    Assert.Equal(isBefore, person.Node.Position.Z < house.Node.Position.Z);
                }
            }
        }
        Assert.True(met > 100, "The town is empty.");
    }

    /// <summary>Couriers who find nobody for their goods, and customers before a shop.</summary>
    [Fact]
    public void Whoever_waits_stands_beside_the_others()
    {
        OpenFastTown();
        int met = 0;
        for (int i = 0; i < 60; i++)
        {
            Game.Step(30);
            (Node Node, Vector2 Place)[] waiting = [.. Scenes.FindAll<MetaActiveCharacterView>()
                .Where(static person => person.CharacterState is { IsMoving: false, IsBeingInCafe: false })
                .Select(static person => (person.Node, PlaceOf(person.Node)))];
            Game.Step();
            // Some still walk to their place.
            Vector2[] standing = [.. waiting.Where(static one => Vector2.Distance(PlaceOf(one.Node), one.Place) < .1f).Select(static one => one.Place)];
            for (int a = 0; a < standing.Length; a++)
                for (int b = 0; b < a; b++, met++)
                    Assert.True(Math.Abs(standing[a].X - standing[b].X) > 40 || Math.Abs(standing[a].Y - standing[b].Y) > 80, $"{standing[a]} {standing[b]}");
        }
        Assert.True(met > 50, "Too few people wait.");
    }

    private void OpenFastTown()
    {
        GalleryPage.Open("Town");
        for (int i = 0; i < 100 && GameState.SafeInstance?.MetaController.RuntimeMetaGridState == null; i++) Game.Step();
        Game.Tap("Fast");
    }

    private static Vector2 PlaceOf(Node node) => new(node.Position.X, node.Position.Y);

    /// <param name="step">1 for the far sides of the cell, -1 for the near ones.</param>
    private static bool IsBeside(PlaceableMetaObject house, GridCoords cell, int step) =>
        house.ObjectState!.Covers(cell + new GridCoords(step, 0)) || house.ObjectState.Covers(cell + new GridCoords(0, step));
}
