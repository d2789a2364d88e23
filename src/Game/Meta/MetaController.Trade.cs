namespace Tillory.Core.Controller;

/// <content>What the town's people want and pay.</content>
public sealed partial class MetaController
{
    /// <summary>All coins that were ever collected in the town.</summary>
    public EventBus<int> OnMetaOrderSoftReceived { get; } = new();

    /// <summary>What the makers' tools let every house want. Empty for whatever they like.</summary>
    internal static string WishOfAllHouses { get; set; } = "";

    public int TotalOrderSoftReceived => Saved.TotalOrderSoftReceived;

    /// <summary>The player has collected coins. Whoever calls pays them out, which saves.</summary>
    public void OnOrderSoftReceived(int coins)
    {
        Saved.TotalOrderSoftReceived = int.CreateSaturating((long)TotalOrderSoftReceived + coins);
        OnMetaOrderSoftReceived.Fire(TotalOrderSoftReceived);
    }
}
