namespace Tillory.Core.Controller;

/// <summary>The offers for players who have just begun. One runs at a time, and each only once.</summary>
public sealed class StarterPackController(ISavedGame owner, IConfigsLoader configs, ProgressController progress, ShopController shop,
    SegmentationController segmentation, TimeController time)
    : RecordController<StarterPackControllerState>(owner)
{
    /// <summary>A pack is over when so many of its bundles are bought.</summary>
    private const int BundlesToAcquire = 2;

    private StarterPackConfig _config = new();

    public override string Name => "starter_pack";

    /// <summary>Fired with the pack's name.</summary>
    public EventBus<string> OnStarterPackStarted { get; } = new();

    /// <inheritdoc cref="OnStarterPackStarted"/>
    public EventBus<string> OnStarterPackFinished { get; } = new();

    public bool HasActiveStarterPack => ActiveStarterPackState != null;
    public ActiveStarterPackState? ActiveStarterPackState => Saved.ActiveStarterPackState;
    public string? ActiveStarterPackName => ActiveStarterPackState?.Name;

    /// <summary>The earliest date there is when the pack was not shown yet, or none runs.</summary>
    public DateTime ActiveStarterPackLastShowTime => ActiveStarterPackState?.LastShowTime ?? DateTime.MinValue;

    /// <summary>The earliest date there is when no pack runs.</summary>
    public DateTime ActiveStarterPackEndTime =>
        ActiveStarterPackState is { } active && GetStarterPackInfo(active.Name) is { } info ? active.StartTime + info.Duration.Span : DateTime.MinValue;

    /// <summary>In the order in which they ended.</summary>
    public IReadOnlyList<FinishedStarterPackState> FinishedStarterPackStates => Saved.FinishedStarterPackStates;

    /// <summary>Counted from 1 through all farms.</summary>
    private int LevelNumber => progress.NextRegularLevelId.GlobalIndex + 1;

    public override void Init()
    {
        Listen<LevelFinished>(TryFinishActiveStarterPackByProgress);
        Listen(shop.OnPaid, NotePurchases);
        Listen(time.OnTimeTold, _ => ActiveStarterPackState?.StartNoLaterThan(time.InterpolatedTime));
    }

    public override void PostLoad()
    {
        if (time.IsAvailable) ActiveStarterPackState?.StartNoLaterThan(time.InterpolatedTime);
        NotePurchases();
    }

    public override void TryRefreshConfig()
    {
        if (configs.GetLatest<StarterPackConfig>() is not { } config) return;
        _config = config;
        if (ActiveStarterPackState is { } active && TryGetStarterPackInfo(active.Name) is not { Enabled: true })
            FinishActiveStarterPack(active, StarterPackFinishReason.Config);
    }

    /// <summary>Null for an unknown name.</summary>
    public StarterPackInfo? TryGetStarterPackInfo(string name) => _config.StarterPackInfos.Find(info => info.Name == name);

    /// <summary>Null for an unknown name, which is logged.</summary>
    public StarterPackInfo? GetStarterPackInfo(string name)
    {
        StarterPackInfo? info = TryGetStarterPackInfo(name);
        if (info == null) Log.TraceErrorFormat(FarmLogTag.StarterPack, "StarterPackInfo for starter pack '{0}' is null", name);
        return info;
    }

    /// <inheritdoc cref="GetStarterPackInfo"/>
    public FinishedStarterPackState? GetFinishedStarterPackState(string name)
    {
        FinishedStarterPackState? finished = FinishedStarterPackStates.FirstOrDefault(state => state.Name == name);
        if (finished == null)
            Log.TraceErrorFormat(FarmLogTag.StarterPack,
                "StarterPackController.GetFinishedStarterPackState: no finished starter pack state for name '{0}'", name);
        return finished;
    }

    /// <summary>Starts the first pack that fits the player, unless one runs.</summary>
    public bool TryStartStarterPack()
    {
        if (HasActiveStarterPack || _config.StarterPackInfos.Find(CanStartStarterPack) is not { } info) return false;
        using UnsaveGroup group = Owner.BeginUnsaveGroup(saveAnyways: true);
        Saved.CreateActiveStarterPackState(info.Name, time.InterpolatedTime);
        OnStarterPackStarted.Fire(info.Name);
        EventManager.Fire<IAnalyticsEvent>(new StarterPackStarted(info.Name));
        return true;
    }

    public void UpdateActiveStarterPackLastShowTime()
    {
        if (ActiveStarterPackState is not { } active)
        {
            Log.TraceError(FarmLogTag.StarterPack, "StarterPackController.UpdateActiveStarterPackLastShowTime: no active starter pack");
            return;
        }
        active.LastShowTime = time.InterpolatedTime;
        Owner.Save();
    }

    /// <summary>To be called before deciding what to show. True when the pack's time is over.</summary>
    public bool TryFinishActiveStarterPackByTime()
    {
        if (ActiveStarterPackState is not { } active) return false;
        if (GetStarterPackInfo(active.Name) is not { } info)
        {
            FinishActiveStarterPack(active, StarterPackFinishReason.Config);
            return false;
        }
        if (active.StartTime + info.Duration.Span >= time.InterpolatedTime) return false;
        FinishActiveStarterPack(active, StarterPackFinishReason.Time);
        return true;
    }

    /// <summary>True when the player has bought all that one may of the pack.</summary>
    public bool TryFinishActiveStarterPackByAcquire()
    {
        if (ActiveStarterPackState is not { } active)
        {
            Log.TraceError(FarmLogTag.StarterPack, "No active starter pack");
            return false;
        }
        if (active.BoughtProductIds.Count < BundlesToAcquire) return false;
        FinishActiveStarterPack(active, StarterPackFinishReason.Acquired);
        return true;
    }

    public void AddActiveStarterPackBoughtProductId(string productId)
    {
        if (productId.Length == 0) Log.TraceError(FarmLogTag.StarterPack, "Product id is null or empty");
        else if (ActiveStarterPackState is not { } active) Log.TraceError(FarmLogTag.StarterPack, "No active starter pack");
        else AddBoughtProductId(active.BoughtProductIds, productId, "Active starter pack '{0}' already has bought product id '{1}'", active.Name);
    }

    /// <summary>A pack whose time is over is shown once more, and can be bought then.</summary>
    public void AddFinishedStarterPackBoughtProductId(string name, string productId)
    {
        if (GetFinishedStarterPackState(name) is { } finished)
            AddBoughtProductId(finished.BoughtProductIds, productId, "Finished starter pack '{0}' already has bought product id '{1}'", name);
    }

    /// <summary>Each bundle can be bought once, on whichever machine.</summary>
    private void NotePurchases()
    {
        foreach (FinishedStarterPackState finished in FinishedStarterPackStates)
            foreach (string id in FindPaid(finished.Name).Except(finished.BoughtProductIds)) AddFinishedStarterPackBoughtProductId(finished.Name, id);
        if (ActiveStarterPackState is not { } active) return;
        foreach (string id in FindPaid(active.Name).Except(active.BoughtProductIds)) AddActiveStarterPackBoughtProductId(id);
        TryFinishActiveStarterPackByAcquire();
    }

    private string[] FindPaid(string name) =>
        [.. TryGetStarterPackInfo(name)?.BundleInfos.Select(static bundle => bundle.ProductId).Where(shop.IsBought) ?? []];

    private void AddBoughtProductId(List<string> boughtProductIds, string productId, string knownFormat, string name)
    {
        if (boughtProductIds.Contains(productId))
        {
            Log.TraceErrorFormat(FarmLogTag.StarterPack, knownFormat, name, productId);
            return;
        }
        boughtProductIds.Add(productId);
        Owner.Save();
    }

    private bool CanStartStarterPack(StarterPackInfo info) =>
        info.Enabled && !progress.IsLastRegularLevelWon && FinishedStarterPackStates.All(finished => finished.Name != info.Name)
        && FindPaid(info.Name).Length == 0
        && info.MinLevel <= LevelNumber && LevelNumber <= info.MaxLevel
        && (info.Segment.Length == 0 || segmentation.PlayerHasSegment(info.Segment));

    private void TryFinishActiveStarterPackByProgress(LevelFinished finished)
    {
        if (!finished.LevelId.IsRegular || ActiveStarterPackState is not { } active) return;
        if (GetStarterPackInfo(active.Name) is not { } info) FinishActiveStarterPack(active, StarterPackFinishReason.Config);
        else if (progress.IsLastRegularLevelWon || LevelNumber > info.MaxLevel) FinishActiveStarterPack(active, StarterPackFinishReason.Progress);
    }

    private void FinishActiveStarterPack(ActiveStarterPackState active, StarterPackFinishReason reason)
    {
        DateTime now = time.InterpolatedTime;
        TimeDelta showTime = TryGetStarterPackInfo(active.Name)?.MaxShowAfterFinishTime ?? TimeDelta.Zero;
        // Only who was too late may see it once more.
        bool isShown = showTime.IsZero || reason != StarterPackFinishReason.Time;
        using UnsaveGroup group = Owner.BeginUnsaveGroup(saveAnyways: true);
        Saved.FinishActiveStarterPackState(now, reason, isShown, showTime.IsZero ? DateTime.MinValue : now + showTime.Span);
        OnStarterPackFinished.Fire(active.Name);
    }
}
