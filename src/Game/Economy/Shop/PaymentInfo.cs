/*
 * Records one purchase: product, type, price and time. The setters are private, so the values come
 * either from the full constructor or from Load, which needs the empty constructor to start from.
 * Save writes the current type name, so an old name disappears once a loaded payment is saved
 * again.
 */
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

    public string ProductId { get; private set; } = "";
    public ProductType Type { get; private set; } = ProductType.Unknown;
    public float Price { get; private set; }
    public DateTime Timestamp { get; private set; }

    public PaymentInfo Load(XmlNode node)
    {
        ProductId = node.GetAttrValue("product_id", "");
        string type = node.GetAttrValue("type", "");
        // The old name must be checked before parsing: "HardPack" becomes SoftPack, while other
        // text goes to the parser with Unknown as its fallback. A missing attribute arrives there
        // as an empty text.
        Type = type == OldSoftPack ? ProductType.SoftPack : BaseEnumFactory<ProductType>.Parse(type, ProductType.Unknown);
        Price = node.GetAttrValue("price", 0f);
        Timestamp = node.GetAttrValue("timestamp", DateTime.MinValue);
        return this;
    }

    public void Save(XmlElement element)
    {
        element.AddAttrValue("product_id", ProductId);
        element.AddAttrValue("type", Type.ConvertToString());
        element.AddAttrValue("price", Price);
        element.AddAttrValue("timestamp", Timestamp);
    }
}
