namespace Tillory.Common.Meta;

/// <summary>A house, a workshop or a market: what lives while it is whole and joined to the main road.</summary>
public interface IMetaProduction
{
    string Id { get; }
    string Type { get; }

    /// <summary>False while the player holds it in the hand.</summary>
    bool IsConnectedToGrid { get; }

    bool IsConnectedToMainRoad { get; }
    bool IsBuildingComplete { get; }

    /// <summary>True for all that was never a ruin.</summary>
    bool IsRestorationComplete { get; }

    /// <summary>It can work as soon as a road leads there.</summary>
    bool IsReady { get; }

    EventBus<bool> OnIsConnectedToGridChanged { get; }

    /// <summary>The player has lifted it: everything under way in it ends.</summary>
    void TryResetProduction();
}
