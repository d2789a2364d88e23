using System.Numerics;

namespace Tillory.Common.Meta;

/// <summary>The windows that the town opens.</summary>
public interface ITownWindows
{
    /// <summary>One is open, waiting or on its way.</summary>
    bool HasWindows { get; }

    /// <summary>Tells what the next repair costs, and begins it.</summary>
    /// <param name="objectName">Of what is to be repaired.</param>
    void TryShowMetaRestorationWindow(string objectName);

    /// <summary>Shows how far the town has grown, and hands over what it gives for that.</summary>
    void TryShowMetaProgressRewardWindow();

    /// <summary>Tells what opens a closed part of the land.</summary>
    void TryShowMetaRegionUnlockWindow(string regionId);

    /// <summary>Sells a new building sooner.</summary>
    /// <param name="metaObjectId">Of the building.</param>
    void TryShowMetaBuildingsSkipConfirmationWindow(string metaObjectId);

    void TryShowMetaShopWindow();

    /// <summary>Offers a reward for a clip.</summary>
    void TryShowMainMenuAdWindow();

    void TryShowConnectionErrorWindow();

    /// <summary>Coins that the player has been given fly up to the others.</summary>
    /// <param name="place">Where they lay in the world.</param>
    void ShowCoinsFly(int coins, Vector2 place);
}
