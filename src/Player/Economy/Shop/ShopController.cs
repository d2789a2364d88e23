namespace Tillory.Core.Controller;

/// <summary>What can be bought for real money, and what the player has bought.</summary>
/// <param name="registerPayment">Tells whoever shows ads how many dollars were paid.</param>
public sealed class ShopController(
    ISavedGame owner, IConfigsLoader configs, LocaleController locale, TimeController time, IRewardProcessor rewards, Action<double> registerPayment)
    : RecordController<ShopControllerState>(owner)
{
    private static readonly TimeSpan Month = TimeSpan.FromDays(30);

    private readonly Dictionary<string, IProductInfo> _idToProduct = [];
    private readonly InternalPurchaseProcessor _purchaseProcessor = new(rewards);
    private ShopConfig _config = new();
    private bool _isBuying;

    public override string Name => "shop";

    /// <summary>Takes the money.</summary>
    public IStore Store { get; set; } = Configs.IsProd ? new LocalStore() : new FreeStore();

    /// <summary>The player has paid for the first time.</summary>
    public EventBus OnIsPayerChanged { get; } = new();

    /// <summary>The player has paid, here or on another machine.</summary>
    public EventBus OnPaid { get; } = new();

    public EventBus<PurchaseFinished> OnPurchaseFinished { get; } = new();

    public ShopCommonInfo CommonInfo => _config.CommonInfo;
    public IReadOnlyList<ShopBundleInfo> Bundles => _config.Bundles;
    public IReadOnlyList<ShopSoftPackInfo> SoftPacks => _config.SoftPacks;

    /// <summary>The smallest basket, which is on the house once a day where nobody can pay. Null where they can.</summary>
    public ShopBundleInfo? GiftBundle => Store.HasCashDesk ? null : Bundles.FirstOrDefault();

    /// <summary>Null when there is no such offer.</summary>
    public ShopNoAdsOfferInfo? NoAdsOfferInfo => _config.NoAdsOfferInfo;

    /// <summary>The player has bought something for real money.</summary>
    public bool IsPayer => Saved.IsPayer;

    public int PurchaseCount => Saved.Payments.Count;

    /// <summary>What the player gets for the money. Null for the bundles of starter packs, which have a reward of their own.</summary>
    public static RewardInfo? ConvertProductInfoToRewardInfo(IProductInfo product) => product switch
    {
        ShopSoftPackInfo pack => new RewardInfo { Soft = pack.Soft },
        BaseBundleInfo bundle => bundle.RewardInfo.Clone(),
        _ => null,
    };

    public override void PostLoad() => UpdateAnalyticsProps();

    public override void TryRefreshConfig()
    {
        _config = configs.GetLatest<ShopConfig>() ?? _config;
        _idToProduct.Clear();
        AddProducts(_config.Bundles);
        AddProducts(_config.SoftPacks);
        if (NoAdsOfferInfo != null) AddProducts([NoAdsOfferInfo]);
        AddProducts(configs.GetLatest<SalesConfig>()?.SaleInfos ?? []);
        foreach (StarterPackInfo pack in configs.GetLatest<StarterPackConfig>()?.StarterPackInfos ?? [])
            foreach (StarterPackBundleInfo bundle in pack.BundleInfos) _idToProduct[bundle.ProductId] = bundle;
    }

    /// <summary>Null for an unknown id.</summary>
    public IProductInfo? GetProductInfo(string productId) => _idToProduct.GetOrDefault(productId);

    /// <summary>What the product costs, to be read by the player. For a gift that is to come again, how long that takes.</summary>
    public string GetPriceText(IProductInfo product)
    {
        if (IsGift(product)) return locale.Trans("Common.Free");
        if (GetWaitForGift(product) is { } wait) return wait.GetUnformattedPrettyTimeText(locale);
        if (Store.GetPriceText(product) is { Length: > 0 } text) return text;
        int cents = (int)MathF.Round(product.Price * 100);
        return locale.TransFormat("Common.Price", cents / 100, cents % 100);
    }

    /// <summary>The player gets it now, and pays nothing.</summary>
    public bool IsGift(IProductInfo product) => product == GiftBundle && Saved.LastGift.Date != time.InterpolatedTime.Date;

    /// <summary>How long it takes until the product is a gift again. Null for one that is a gift now, and for those that never are.</summary>
    public TimeDelta? GetWaitForGift(IProductInfo product) =>
        product == GiftBundle && !IsGift(product) ? TimeDelta.FromSpan(time.InterpolatedTime.Date.AddDays(1) - time.InterpolatedTime) : null;

    /// <summary>The sale may show itself: it costs coins, or there is somebody who takes the money.</summary>
    public bool CanOffer(SaleInfo sale) => sale.PriceSoft > 0 || Store.HasCashDesk;

    public float GetTotalSpent() => Saved.Payments.Sum(static payment => payment.Price);

    public float GetTotalSpentLastMonth()
    {
        DateTime start = time.InterpolatedTime - Month;
        return Saved.Payments.Where(payment => payment.Timestamp >= start).Sum(static payment => payment.Price);
    }

    /// <summary>0 for anyone who has never paid.</summary>
    public float GetFirstPaymentPrice() => Saved.Payments.MinBy(static payment => payment.Timestamp)?.Price ?? 0;

    /// <inheritdoc cref="GetFirstPaymentPrice"/>
    public float GetBiggestPaymentPrice() => Saved.Payments.Select(static payment => payment.Price).Append(0).Max();

    /// <summary>The earliest date there is for anyone who has never paid.</summary>
    public DateTime GetLastPurchaseTime() => Saved.Payments.MaxBy(static payment => payment.Timestamp)?.Timestamp ?? DateTime.MinValue;

    public bool TryGetMostExpensiveBoughtItemPrice(out float price) => (price = GetBiggestPaymentPrice()) > 0;

    public bool IsBought(string productId) => Saved.Payments.Any(payment => payment.ProductId == productId);

    /// <summary>
    /// Lets the player pay. Everybody else hears of the end by <see cref="OnPurchaseFinished"/>.
    /// One purchase at a time: a second tap on the button buys nothing.
    /// </summary>
    /// <param name="deliver">Hands over what was bought, and is saved together with the payment. Without it the player finds everything in the stock.</param>
    /// <param name="contents">What was bought, where that is not what the shop says of the product.</param>
    public async Task<PurchaseFailReason> Buy(IProductInfo product, Action? deliver = null, RewardInfo? contents = null)
    {
        if (_isBuying) return PurchaseFailReason.Cancelled;
        PurchaseFailReason failReason;
        _isBuying = true;
        try
        {
            failReason = IsGift(product) ? PurchaseFailReason.None : await Store.Buy(product);
        }
        finally
        {
            _isBuying = false;
        }
        if (failReason == PurchaseFailReason.None)
        {
            FinishPurchase(product, contents ?? GetContents(product), deliver ?? (() => _purchaseProcessor.ProcessPurchase(product)));
            Owner.UploadSoon();
        }
        OnPurchaseFinished.Fire(new PurchaseFinished(product, failReason));
        return failReason;
    }

    /// <summary>The player has paid, here or on another machine. Hands nothing over.</summary>
    public void Note(IReadOnlyList<PaymentInfo> payments)
    {
        bool wasPayer = IsPayer;
        Saved.AddPayments(payments);
        UpdateAnalyticsProps();
        if (!wasPayer) OnIsPayerChanged.Fire();
        OnPaid.Fire();
    }

    /// <summary>What the player has got for the payments.</summary>
    public RewardInfo GetContents(IEnumerable<PaymentInfo> payments)
    {
        var sum = new RewardInfo();
        foreach (PaymentInfo payment in payments)
        {
            if ((payment.Contents ?? GetContents(GetProductInfo(payment.ProductId))) is { } contents) sum += contents;
            else Log.TraceErrorFormat(LogTag.IAP, "Nobody knows any more what the product '{0}' was", payment.ProductId);
        }
        return sum;
    }

    private static RewardInfo? GetContents(IProductInfo? product) => product switch
    {
        null => null,
        StarterPackBundleInfo bundle => bundle.RewardInfo,
        _ => ConvertProductInfoToRewardInfo(product),
    };

    private void AddProducts(IEnumerable<IProductInfo> products)
    {
        foreach (IProductInfo product in products)
            if (!_idToProduct.TryAdd(product.ProductId, product)) Log.TraceErrorFormat(LogTag.IAP, "Product id '{0}' occurs twice", product.ProductId);
    }

    private void FinishPurchase(IProductInfo product, RewardInfo? contents, Action deliver)
    {
        using UnsaveGroup group = Owner.BeginUnsaveGroup(saveAnyways: true);
        if (IsGift(product)) Saved.LastGift = time.InterpolatedTime;
        else AddPayment(product, contents);
        deliver();
    }

    private void AddPayment(IProductInfo product, RewardInfo? contents)
    {
        Note([new PaymentInfo(product.ProductId, product.Type, product.Price, time.InterpolatedTime, contents)]);
        EventManager.Fire<IAnalyticsEvent>(new InAppPurchaseEvent(product.ProductId, product.Price, source: $"{product.Type}", reason: "purchase"));
        SafeCallWrapper.Call(() => registerPayment(Math.Round(product.Price, 2)), nameof(registerPayment));
    }

    private void UpdateAnalyticsProps()
    {
        UserProperty.Tell("paying", IsPayer);
        UserProperty.Tell("purchases", PurchaseCount);
        UserProperty.Tell("life_time_iap_revenue", Math.Round(GetTotalSpent(), 2));
    }
}
