using System.Xml;

namespace Tillory.Core.Controller.State;

/// <summary>Something that the player bought for real money.</summary>
public sealed class PaymentInfo : XmlNodeSerializable<PaymentInfo>
{
    /// <summary>What soft packs were called once.</summary>
    private const string OldSoftPack = "HardPack";

    public PaymentInfo() { }

    public PaymentInfo(string productId, ProductType type, float price, DateTime timestamp, RewardInfo? contents)
    {
        ProductId = productId;
        Type = type;
        Price = price;
        Timestamp = timestamp;
        Contents = contents?.Clone();
        Id = $"{Guid.NewGuid():N}";
    }

    [Saved("product_id")] public string ProductId { get; private set; } = "";
    [Saved("type")] public ProductType Type { get; private set; } = ProductType.Unknown;
    [Saved("price")] public float Price { get; private set; }
    [Saved("timestamp")] public DateTime Timestamp { get; private set; }

    /// <summary>What the player got for it: the shop may not sell it any more, or sell more or less. Null in older saves.</summary>
    [Saved("contents")] public RewardInfo? Contents { get; private set; }

    /// <summary>Tells the payment from all others, on whichever machine it is known. Older games do not know it, and save the payment without.</summary>
    [Saved("id", SkipDefault = true)] private string Id { get; set; } = "";

    public bool IsSame(PaymentInfo other) =>
        Id.Length > 0 && other.Id.Length > 0 ? Id == other.Id : (ProductId, Timestamp) == (other.ProductId, other.Timestamp);

    public void OnLoading(XmlNode node) =>
        node.TryChangeAttr("type", static type => type == OldSoftPack ? ProductType.SoftPack.ConvertToString() : type);
}
