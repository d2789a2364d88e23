/*
 * Takes each sale from the config to running and then to finished, and keeps the last two in the
 * save. TryStartSales starts those that CanStartSale lets through; Update, OnSalePurchased and
 * TryRefreshConfig end them through FinishActiveSale. A sale can come again at a fixed interval:
 * FindWindow works out when the period began, and IsInWindow and IsOver judge by it. Nothing
 * starts before TryRefreshConfig has brought a config and PostLoad has made the picture manager.
 */
namespace Tillory.Core.Controller;

/// <summary>Offers for a limited time. Each starts at its moment of the game, runs for a while, and can be seen a little longer.</summary>
public sealed class SalesController(ISavedGame owner, IConfigsLoader configs, TimeController time, ShopController shop, SegmentationController segmentation)
    : RecordController<SalesControllerState>(owner), ICdnResourcesInfoProvider
{
    private SalesConfig _config = new();

    /// <summary>The pictures that the sales are shown with.</summary>
    private CdnResourcesManager? _pictures;

    public override string Name => "sales";

    /// <summary>Fired with the sale's name.</summary>
    public EventBus<string> OnSaleStarted { get; } = new();

    /// <summary>
    /// Carries the same value, 3, for DisabledInConfig and PurchaseLimitMet, so a handler cannot
    /// tell these two apart.
    /// </summary>
    public EventBus<(string Name, SaleFinishReason Reason)> OnSaleFinished { get; } = new();

    public IReadOnlyDictionary<string, ActiveSaleState> ActiveSaleStates => Saved.ActiveSaleStates;
    public IReadOnlyDictionary<string, FinishedSaleState> FinishedSaleStates => Saved.FinishedSaleStates;

    public override void Reset()
    {
        base.Reset();
        _pictures?.Deinit();
        _pictures = null;
    }

    public override void Init() => Listen(time.OnTimeTold, _ => LimitSales());

    public override void PostLoad()
    {
        // The time may have been told before this save was loaded, and then the listener from Init
        // has not dealt with these sales.
        if (time.IsAvailable) LimitSales();
        _pictures = new CdnResourcesManager(this, new CdnResourcesExternalSettings
        {
            ResourceNames = SaleCdnResourceNames.AllNecessaryResourcesNames,
            OptionalResourceNames = SaleCdnResourceNames.AllOptionalResourcesNames,
            BaseResourcesDownloadUrlGetter = static () => NetUtils.GetConfigsUrl("sales"),
            RemoteResourcePathFormat = "{0}/{1}_{2}.png",
            EmbeddedResourcePathFormat = "Sales/{0}",
            CachedResourcePathFormat = "{0}/Sales/Cached/{1}",
        });
        _pictures.RefreshResourcesDownloads();
    }

    public override void TryRefreshConfig()
    {
        if (configs.GetLatest<SalesConfig>() is not { } config) return;
        _config = config;
        using (Owner.BeginUnsaveGroup(saveAnyways: false))
        {
            // A copy of the names, because FinishActiveSale takes entries out of the dictionary
            // that is walked here.
            foreach (string name in ActiveSaleStates.Keys.ToArray())
            {
                if (GetSaleInfo(name) is not { } info) FinishActiveSale(name, SaleFinishReason.RemovedFromConfig);
                else if (!info.Enabled) FinishActiveSale(name, SaleFinishReason.DisabledInConfig);
            }
        }
        // Null when the config comes before PostLoad, which asks for the downloads itself.
        _pictures?.RefreshResourcesDownloads();
    }

    public override void Update()
    {
        // Without the config nobody knows how long a sale can be seen after its end.
        if (!time.IsNewSecond || _config.SaleInfos.Count == 0 || ActiveSaleStates.Count == 0) return;
        using UnsaveGroup group = Owner.BeginUnsaveGroup(saveAnyways: false);
        foreach (ActiveSaleState sale in ActiveSaleStates.Values.Where(sale => sale.EndTime <= time.InterpolatedTime).ToArray())
            FinishActiveSale(sale.Name, SaleFinishReason.TimeOut);
    }

    public IReadOnlyList<string> GetResourcePackIds() =>
        [.. _config.SaleInfos.Where(static info => info.Enabled).Select(static info => info.ViewId).Distinct()];

    public bool IsSaleActive(string name) => ActiveSaleStates.ContainsKey(name);

    public bool IsSaleFinished(string name) => FinishedSaleStates.ContainsKey(name);

    /// <summary>Null for a sale that is not in the config.</summary>
    public SaleInfo? GetSaleInfo(string name) => _config.SaleInfos.Find(info => info.Name == name);

    /// <summary>The pictures of the sale, by <see cref="SaleCdnResourceNames"/>. Null when they are not there.</summary>
    public ResourcePack? GetSaleResources(string name)
    {
        if (GetSaleInfo(name) is { } info) return _pictures?.GetResourcePack(info.ViewId);
        Log.TraceError(FarmLogTag.Sales, "SalesController.GetSaleResources: Can't find sale info for " + name);
        return null;
    }

    /// <summary>The earliest date there is when the sale does not run.</summary>
    public DateTime GetActiveSaleEndTime(string name) => GetActiveSale(name)?.EndTime ?? DateTime.MinValue;

    public RewardInfo? GetActiveSaleReward(string name) => GetActiveSale(name)?.RewardInfo;

    public RewardInfo? GetFinishedSaleReward(string name) => GetFinishedSale(name)?.RewardInfo;

    public void SetActiveSaleLastShown(string name)
    {
        if (GetActiveSale(name) is not { } sale) return;
        sale.LastShown = time.InterpolatedTime;
        Owner.Save();
    }

    public void SetFinishedSaleShown(string name)
    {
        if (GetFinishedSale(name) is not { } sale) return;
        sale.Shown = true;
        Owner.Save();
    }

    /// <summary>Starts every sale whose moment this is. False when there is none.</summary>
    public bool TryStartSales(SaleTriggerType trigger)
    {
        using UnsaveGroup group = Owner.BeginUnsaveGroup(saveAnyways: false);
        bool hasStarted = false;
        // Goes in config order, and a sale started here already counts for those after it. If A
        // and B share a trigger and B lists A in BlockingSales, only A starts when A comes first;
        // when B comes first, both can.
        foreach (SaleInfo info in _config.SaleInfos)
        {
            if (info.TriggerType != trigger || !CanStartSale(info)) continue;
            StartSale(info);
            hasStarted = true;
        }
        return hasStarted;
    }

    public void OnSalePurchased(string name)
    {
        if (!ActiveSaleStates.TryGetValue(name, out ActiveSaleState? sale)) return;
        using UnsaveGroup group = Owner.BeginUnsaveGroup(saveAnyways: true);
        sale.TimesPurchased++;
        // The purchase is counted already, so with a limit of 2 the second one gives 2 >= 2 and
        // ends the sale. A limit of 0 or less never ends it.
        if (GetSaleInfo(name) is not { } info) Log.TraceErrorFormat(FarmLogTag.Sales, "No sale info for active sale '{0}'", name);
        else if (info.PurchaseLimit > 0 && sale.TimesPurchased >= info.PurchaseLimit) FinishActiveSale(name, SaleFinishReason.PurchaseLimitMet);
    }

    private void LimitSales()
    {
        foreach (ActiveSaleState sale in ActiveSaleStates.Values) sale.StartNoLaterThan(time.InterpolatedTime);
    }

    /// <summary>
    /// PlayerHasSegment works the segments out anew and may save, so it is asked only when the
    /// checks before it have passed. BlockingSales is split at commas without trimming, and a sale
    /// named there blocks while it runs and for as long as its finished record is kept.
    /// </summary>
    private bool CanStartSale(SaleInfo info) =>
        info.Enabled && shop.CanOffer(info) && !IsSaleActive(info.Name) && !IsOver(info)
        && _pictures?.IsResourcePackReady(info.ViewId) == true && IsInWindow(info)
        && (info.Segment.Length == 0 || segmentation.PlayerHasSegment(info.Segment))
        && !info.BlockingSales.Split(',', StringSplitOptions.RemoveEmptyEntries).Any(name => IsSaleActive(name) || IsSaleFinished(name));

    private bool IsInWindow(SaleInfo info)
    {
        DateTime now = time.InterpolatedTime;
        // An EndTime at the earliest date means that the period has no end. Otherwise EndTime -
        // StartTime is the length of each period: from day 0 to day 2, every 7 days, a sale may
        // start on day 15 (15 < 14 + 2) but not on day 16.
        return FindWindow(info, now) is { } start && (info.EndTime == DateTime.MinValue || now < start + (info.EndTime - info.StartTime));
    }

    /// <summary>The sale has run and does not come again, or not yet. One that outlived its own period never does.</summary>
    private bool IsOver(SaleInfo info)
    {
        if (!FinishedSaleStates.TryGetValue(info.Name, out FinishedSaleState? finished)) return false;
        if (info.Interval.IsZero) return true;
        // Before its first days, or in some that are still to come: the clock was wrong.
        if (FindWindow(info, finished.StartTime) is not { } start || start > time.InterpolatedTime) return false;
        // Whose game was closed meanwhile has noticed the end only later.
        DateTime end = finished.StartTime + info.Duration.Span;
        // A sale that ended early, as when its purchase limit was met, counts only up to its real
        // end.
        if (finished.EndTime < end) end = finished.EndTime;
        // Say periods of 2 days begin every 7, and a run of 1 day began on day 14.5. Its period
        // began on day 14 and the run ended on 15.5. As 21 <= 15.5 is false, the second test
        // decides: the sale is over until day 16 and can come again later. A run of 8 days would
        // end on 22.5, and 21 <= 22.5 rules it out for good.
        return start + info.Interval.Span <= end || time.InterpolatedTime < start + (info.EndTime - info.StartTime);
    }

    /// <summary>When the sale's days had last begun at that time. Null when they never had.</summary>
    private static DateTime? FindWindow(SaleInfo info, DateTime moment)
    {
        if (info.Interval < TimeDelta.Zero)
        {
            Log.TraceErrorFormat(FarmLogTag.Sales, "Sale '{0}' has an interval below zero", info.Name);
            return null;
        }
        if (moment < info.StartTime) return null;
        // With a start on day 0 and an interval of 7 days, day 16 leaves 16 % 7 = 2, so the period
        // began on day 14. Zero has to be caught first, as the remainder would divide by it.
        return info.Interval.IsZero ? info.StartTime : moment.AddTicks(-((moment - info.StartTime).Ticks % info.Interval.Span.Ticks));
    }

    private void StartSale(SaleInfo info)
    {
        using UnsaveGroup group = Owner.BeginUnsaveGroup(saveAnyways: false);
        DateTime now = time.InterpolatedTime;
        // Keeps a name from being both running and finished. An old record left here would also
        // win over the new one in AddFinishedSaleState.
        Saved.RemoveFinishedSaleState(info.Name);
        Saved.AddActiveSaleState(info.Name, now, now + info.Duration.Span, ShopController.ConvertProductInfoToRewardInfo(info));
        OnSaleStarted.Fire(info.Name);
        Owner.Save();
    }

    private void FinishActiveSale(string name, SaleFinishReason reason)
    {
        using UnsaveGroup group = Owner.BeginUnsaveGroup(saveAnyways: false);
        DateTime now = time.InterpolatedTime;
        // Throws when the sale does not run, so callers must have found the name among the running
        // ones. Read before the removal, because its start and reward go into the finished record.
        ActiveSaleState sale = ActiveSaleStates[name];
        DateTime maxShowTime = GetSaleInfo(name) is { } info ? now + info.FinishShowPeriod.Span : DateTime.MinValue;
        Saved.RemoveActiveSaleState(name);
        // The end is the moment when it was noticed, which can be long after the sale's EndTime if
        // the game was closed; IsOver allows for that.
        Saved.AddFinishedSaleState(name, sale.StartTime, now, maxShowTime, reason, sale.RewardInfo);
        OnSaleFinished.Fire((name, reason));
        Owner.Save();
    }

    private ActiveSaleState? GetActiveSale(string name)
    {
        if (ActiveSaleStates.TryGetValue(name, out ActiveSaleState? sale)) return sale;
        Log.TraceErrorFormat(FarmLogTag.Sales, "No ActiveSaleState for sale '{0}'", name);
        return null;
    }

    private FinishedSaleState? GetFinishedSale(string name)
    {
        if (FinishedSaleStates.TryGetValue(name, out FinishedSaleState? sale)) return sale;
        Log.TraceErrorFormat(FarmLogTag.Sales, "No FinishedSaleState for sale '{0}'", name);
        return null;
    }
}
