using System.Globalization;
using System.Xml.Linq;

namespace Tillory.ContentBuilder.Configs;

/// <summary>Finds offers that promise more than they keep. What they sell must be as much cheaper than in the shop as they say.</summary>
internal sealed class PromiseChecker(Dictionary<string, ConfigFile> configs, Problems problems)
{
    private readonly PriceList _prices = new(configs);

    public void Check()
    {
        if (!configs.ContainsKey(nameof(DefsConfig))) return;
        (double Worth, double Price)[] shop = [.. Find(nameof(ShopConfig), "bundle", "soft_pack")
            .Select(pack => (Worth: _prices.WorthOf(pack), Price: PriceOf(pack)))
            .Where(static pack => pack is { Worth: > 0, Price: > 0 }).OrderBy(static pack => pack.Worth)];
        foreach (XElement sale in Find(nameof(SalesConfig), "sale"))
        {
            bool isMore = ValueOf(sale, "discount_type") == nameof(SaleDiscountType.BiggerReward);
            if (NumberOf(sale, "price_soft") is > 0 and var coins) CheckCoins(sale, coins, isMore);
            else CheckDollars(nameof(SalesConfig), sale, ValueOf(sale, "name"), _prices.WorthOf(sale), isMore, shop);
        }
        foreach (XElement bundle in Find(nameof(StarterPackConfig), "bundle"))
            CheckDollars(nameof(StarterPackConfig), bundle, ValueOf(bundle, "product_id"), _prices.WorthOf(bundle.Element("reward")!),
                ValueOf(bundle, "discount_label") == nameof(SaleDiscountType.BiggerReward), shop);
        foreach (XElement calm in Find(nameof(ShopConfig), "no_ads_offer").Where(static calm => NumberOf(calm, "discount") > 0))
            Tell(nameof(ShopConfig), calm,
                $"\"{ValueOf(calm, "product_id")}\" is sold nowhere else, so it cannot be cheaper than anywhere: take out its discount");
    }

    private static double PriceOf(XElement pack) => double.TryParse(ValueOf(pack, "price"), CultureInfo.InvariantCulture, out double price) ? price : 0;

    /// <summary>The most that it may cost for the promise to be true.</summary>
    private static double Keep(XElement offer, double worth, bool isMore)
    {
        double discount = NumberOf(offer, "discount") / 100.0;
        return isMore ? worth / (1 + discount) : worth * (1 - discount);
    }

    private void CheckCoins(XElement sale, int price, bool isMore)
    {
        double worth = _prices.WorthOf(sale);
        if ((int)Keep(sale, worth, isMore) is var most && price > most)
            Tell(nameof(SalesConfig), sale,
                $"\"{ValueOf(sale, "name")}\" promises {NumberOf(sale, "discount")} %, but the shop sells the same for {worth:0} coins: "
                    + $"let it cost {most} at most");
    }

    /// <summary>Whoever buys more in the shop gets more for each dollar. Nobody has to buy more than the offer holds to get the same.</summary>
    private void CheckDollars(string config, XElement offer, string name, double worth, bool isMore, (double Worth, double Price)[] shop)
    {
        if (PriceOf(offer) == 0 || NumberOf(offer, "discount") == 0 || shop.Length == 0) return;
        double usual = worth * shop.Where((pack, i) => i == 0 || pack.Worth <= worth).Min(static pack => pack.Price / pack.Worth);
        if (Math.Floor(Keep(offer, usual, isMore) * 100) / 100 is var most && PriceOf(offer) > most)
            Tell(config, offer, string.Create(CultureInfo.InvariantCulture,
                $"\"{name}\" promises {NumberOf(offer, "discount")} %, but the shop sells the same for {usual:0.00} dollars: let it cost {most:0.00} at most"));
    }

    private IEnumerable<XElement> Find(string config, params string[] names) =>
        configs.GetValueOrDefault(config)?.Root.Descendants().Where(item => names.Contains(item.Name.LocalName)) ?? [];

    private void Tell(string config, XElement item, string text) => problems.Add(configs[config].Path, configs[config].LineOf(item), text);
}
