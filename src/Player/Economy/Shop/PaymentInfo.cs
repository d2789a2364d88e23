using System.Xml;

namespace Tillory.Core.Controller.State;

/// <summary>Something that the player bought for real money.</summary>
public sealed class PaymentInfo : XmlNodeSerializable<PaymentInfo>
{
    /// <summary>What soft packs were called once.</summary>
    private const string OldSoftPack = "HardPack";

    public PaymentInfo() { }

    public PaymentInfo(string productId, ProductType type, float price, DateTime timestamp)
    {
        ProductId = productId;
        Type = type;
        Price = price;
        Timestamp = timestamp;
    }

    [Saved("product_id")] public string ProductId { get; private set; } = "";
    [Saved("type")] public ProductType Type { get; private set; } = ProductType.Unknown;
    [Saved("price")] public float Price { get; private set; }
    [Saved("timestamp")] public DateTime Timestamp { get; private set; }

    public void OnLoading(XmlNode node) =>
        node.TryChangeAttr("type", static type => type == OldSoftPack ? ProductType.SoftPack.ConvertToString() : type);
}
