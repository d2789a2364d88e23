namespace Tillory.Core.Config;

/// <summary>Something that is sold for real money.</summary>
public interface IProductInfo
{
    /// <summary>Names the product in stores, texts and the history of payments.</summary>
    string ProductId { get; }

    /// <summary>The content on Steam that stands for the product; 0 for none.</summary>
    uint SteamDlcId { get; }

    /// <summary>In US dollars. What the player pays is up to the store.</summary>
    float Price { get; }

    ProductType Type { get; }
}
