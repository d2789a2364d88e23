/*
 * Stands in for the town's windows where none may open: every request is swallowed without an
 * error, and HasWindows tells callers that there are none. GalleryTown hands an instance to the
 * town when it opens it.
 */
using System.Numerics;

namespace Tillory.Gallery;

/// <summary>On a page of the gallery the town opens nothing.</summary>
public sealed class ClosedWindows : ITownWindows
{
    public bool HasWindows => false;

    public void TryShowMetaRestorationWindow(string objectName) { }

    public void TryShowMetaProgressRewardWindow() { }

    public void TryShowMetaRegionUnlockWindow(string regionId) { }

    public void TryShowMetaBuildingsSkipConfirmationWindow(string metaObjectId) { }

    public void TryShowMetaShopWindow() { }

    public void TryShowMainMenuAdWindow() { }

    public void TryShowConnectionErrorWindow() { }

    public void ShowCoinsFly(int coins, Vector2 place) { }
}
