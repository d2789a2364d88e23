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
                GridCoords cell = IsoGrid.CartToGrid(new Vector2(person.Node.Position.X, person.Node.Position.Y));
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
        GalleryPage.Open("Town");
        for (int i = 0; i < 100 && GameState.SafeInstance?.MetaController.RuntimeMetaGridState == null; i++) Game.Step();
        Game.Tap("Fast");
        int met = 0;
        for (int i = 0; i < 60; i++)
        {
            Game.Step(30);
            Dictionary<MetaActiveCharacterView, Vector3> places = Scenes.FindAll<MetaActiveCharacterView>()
                .Where(static person => person.CharacterState is { IsMoving: false, IsBeingInCafe: false }).ToDictionary(static person => person, static person => person.Node.Position);
            Game.Step();
            // Some still walk to their place.
            Vector3[] standing = [.. places.Where(static one => Vector3.Distance(one.Key.Node.Position with { Z = one.Value.Z }, one.Value) < .1f).Select(static one => one.Value)];
            for (int a = 0; a < standing.Length; a++)
                for (int b = 0; b < a; b++, met++)
                    Assert.True(Math.Abs(standing[a].X - standing[b].X) > 40 || Math.Abs(standing[a].Y - standing[b].Y) > 80, $"{standing[a]} {standing[b]}");
        }
        Assert.True(met > 50, $"{met}");
    }

    /// <param name="step">1 for the far sides of the cell, -1 for the near ones.</param>
    private static bool IsBeside(PlaceableMetaObject house, GridCoords cell, int step) =>
        house.ObjectState!.Covers(cell + new GridCoords(step, 0)) || house.ObjectState.Covers(cell + new GridCoords(0, step));
}
