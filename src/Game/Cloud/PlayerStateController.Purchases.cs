using System.Xml;

namespace Tillory.Core.Controller;

/// <content>
/// What was paid for on one farm alone comes along to whichever farm stays: the payment, and what it had brought as a reward that waits for the player.
/// </content>
public sealed partial class PlayerStateController
{
    /// <summary>Begins the ids of pending rewards that have come from another farm.</summary>
    public const string PurchasesId = "purchases_";

    private ShopController? _shop;
    private RewardController? _rewards;

    private static IReadOnlyList<PaymentInfo> FindPaidOnly(XmlDocument there, XmlDocument here) =>
        FarmGlance.Read(here) is { } farm && FarmGlance.Read(there) is { } other ? farm.FindLacking(other) : [];

    /// <summary>No two of a farm are the same, for each comes with a further payment.</summary>
    private static string GetPurchasesId(int paymentCount) => PurchasesId + paymentCount;

    /// <summary>What is seen of a farm, with the coins that were paid for on the other one alone.</summary>
    private FarmGlance WithPurchases(FarmGlance farm, FarmGlance other) => farm.WithSoft(_shop!.GetContents(farm.FindLacking(other)).Soft);

    /// <summary>A copy of a farm that is not played now.</summary>
    private XmlDocument WithPurchases(XmlDocument farm, XmlDocument other)
    {
        var result = (XmlDocument)farm.CloneNode(deep: true);
        IReadOnlyList<PaymentInfo> paid = FindPaidOnly(other, farm);
        if (paid.Count == 0) return result;
        XmlElement payments = GetOrAdd(GetOrAdd(result["root"]!, "shop"), "payments");
        foreach (PaymentInfo payment in paid) payments.SaveToNewChild("payment", payment);
        RewardInfo contents = _shop!.GetContents(paid);
        if (contents.IsEmpty) return result;
        GetOrAdd(result["root"]!, "reward").SaveToNewChild("pending_reward",
            new RewardControllerState.PendingRewardInfo { RewardId = GetPurchasesId(payments.ChildNodes.Count), RewardInfo = contents });
        return result;

        static XmlElement GetOrAdd(XmlElement parent, string name) => parent[name] ?? parent.AddChild(name);
    }

    /// <summary>The same for the farm that is played now.</summary>
    private void TakePurchases(XmlDocument other)
    {
        IReadOnlyList<PaymentInfo> paid = FindPaidOnly(other, Owner.Describe());
        if (paid.Count > 0) _rewards!.Owe(GetPurchasesId(_shop!.PurchaseCount + paid.Count), _shop.GetContents(paid), () => _shop.Note(paid));
    }
}
