/*
 * Carries the config values that products share, while each derived class states its own Type.
 */
namespace Tillory.Core.Config;

public abstract class BaseProductInfo : IProductInfo, IParseableConfig
{
    [ConfigValue("product_id")] public string ProductId { get; private set; } = "";
    /// <summary>
    /// Derived classes may set it, as ShopNoAdsOfferInfo does to clear it after parsing.
    /// </summary>
    [ConfigValue("steam_dlc_id"), Optional] public uint SteamDlcId { get; protected set; }
    [ConfigValue("price"), Optional] public float Price { get; private set; }

    public abstract ProductType Type { get; }

    public override string ToString() => $"{GetType().Name}(ProductId='{ProductId}')";
}
