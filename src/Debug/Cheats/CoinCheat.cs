/*
 * On a right press, turns the pointer's position into a point of the world and gives coins to each
 * shop whose active coin sign covers it.
 */
using System.Numerics;

namespace Tillory.Cheats;

/// <summary>Ten coins more for a shop of the town, with a right click on its coins.</summary>
internal sealed class CoinCheat : Component, IUpdate
{
    private const int Coins = 10;

    void IUpdate.Update()
    {
        if (!Pointer.WasPressed(PointerButton.Right) || Camera.Main is not { } camera) return;
        Vector3 place = camera.ToWorld(Pointer.Position);
        foreach (MetaOrderProviderCoinsView coins in Scenes.FindAll<MetaOrderProviderCoinsView>())
            if (Covers(coins.Root.Node, place) && coins.Node.GetAbove<PlaceableMetaObject>()?.ObjectState is IMetaOrderProvider shop)
                shop.OrderLogic?.CheatAddStoredCoins(Coins);
    }

    private static bool Covers(Node sign, Vector3 place)
    {
        Vector3 point = sign.ToLocal(place);
        // Measured in the sign's own space, and without depth. Its rectangle is read only if the
        // sign is active.
        return sign.ActiveInTree && sign.Rect!.Local.Contains(new Vector2(point.X, point.Y));
    }
}
