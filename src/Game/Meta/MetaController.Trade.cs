namespace Tillory.Core.Controller;

/// <content>What the town's people want and pay.</content>
public sealed partial class MetaController
{
    /// <summary>All coins that were ever collected in the town.</summary>
    public EventBus<int> OnMetaOrderSoftReceived { get; } = new();

    /// <summary>For testers: what every house wants. Empty for whatever they like.</summary>
    public static string MetaCheatHouseQuestOverride { get; set; } = "";

    public int TotalOrderSoftReceived => Saved.TotalOrderSoftReceived;

    /// <summary>The player has collected coins. Whoever calls pays them out, which saves.</summary>
    public void OnOrderSoftReceived(int coins)
    {
        Saved.TotalOrderSoftReceived += coins;
        OnMetaOrderSoftReceived.Fire(TotalOrderSoftReceived);
    }
}
