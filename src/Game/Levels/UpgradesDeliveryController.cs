namespace Tillory.Core.Controller;

/// <summary>
/// Upgrades on their way to the kitchen: bought now, there later, or sooner for coins and ads. One that has arrived waits until somebody calls
/// <see cref="CompleteFinishedDeliveries"/>, so that the player sees it.
/// </summary>
public sealed class UpgradesDeliveryController(
    ISavedGame owner, DefsController defs, ProgressController progress, UpgradesController upgrades, TimeController time,
    AnalyticsController analytics)
    : RecordController<UpgradesDeliveryControllerState>(owner)
{
    public override string Name => "delivery";

    public EventBus<UpgradeDeliveryStarted> OnDeliveryStarted { get; } = new();

    /// <summary>Fired with the machines that have become better.</summary>
    public EventBus<IReadOnlyList<string>> OnFinishedDeliveries { get; } = new();

    /// <summary>A delivery arrives sooner.</summary>
    public EventBus OnDeliverySkipped { get; } = new();

    public bool CanFinishAnyDelivery => Saved.Deliveries.Exists(CanFinishDelivery);

    private UpgradesDeliveryAdvertisementInfo Ads => defs.UpgradesDeliveryInfo.UpgradesDeliveryAdvertisementInfo;

    public override void Init() => Listen(time.OnTimeTold, delayOf =>
    {
        foreach (UpgradeDeliveryState delivery in Saved.Deliveries) delivery.DeliveryTime += delayOf(IdOf(delivery.FarmName, delivery.UpgradeName));
        LimitWaits();
    });

    public override void TryRefreshConfig() => CancelObsoleteDeliveries();

    public override void PostLoad()
    {
        if (time.IsAvailable) LimitWaits();
    }

    public bool IsDeliveryInProgress(string farmName, string upgradeName) => FindDelivery(farmName, upgradeName) != null;

    /// <param name="level">The machine's next level.</param>
    /// <param name="price">What the player pays for it; 0 for an ad.</param>
    public bool TryStartDelivery(string farmName, string upgradeName, int level, int price)
    {
        if (!upgrades.CanUpgrade(farmName, upgradeName) || IsDeliveryInProgress(farmName, upgradeName)) return false;
        time.NoteBegin(IdOf(farmName, upgradeName));
        Saved.Deliveries.Add(new UpgradeDeliveryState
        {
            FarmName = farmName,
            UpgradeName = upgradeName,
            UpgradeLevel = level,
            DeliveryTime = time.InterpolatedTime + GetDeliveryTime(farmName, upgradeName).Span,
            PriceSoft = price,
        });
        Owner.Save();
        var started = new UpgradeDeliveryStarted(farmName, upgradeName);
        OnDeliveryStarted.Fire(started);
        EventManager.Fire(started);
        return true;
    }

    /// <summary>How long the machine's next level takes.</summary>
    public TimeDelta GetDeliveryTime(string farmName, string upgradeName) =>
        upgrades.GetUpgradeLevelInfo(farmName, upgradeName, upgrades.GetCurUpgradeLevel(farmName, upgradeName) + 1)?.UpgradeDeliveryTime ?? TimeDelta.Zero;

    public TimeDelta GetDeliveryTimeLeft(string farmName, string upgradeName)
    {
        if (FindDelivery(farmName, upgradeName) is { } delivery) return GetTimeLeft(delivery);
        Log.TraceErrorFormat(FarmLogTag.UpgradesDelivery, "UpgradesDeliveryController.GetDelivery: no active delivery ('{0}','{1}')", farmName, upgradeName);
        return TimeDelta.Zero;
    }

    public int GetDeliveryProgressPercent(string farmName, string upgradeName)
    {
        TimeDelta whole = GetDeliveryTime(farmName, upgradeName);
        return whole.IsZero ? 0 : (int)MathF.Floor(100 - 100 * GetDeliveryTimeLeft(farmName, upgradeName).Sec / whole.Sec);
    }

    /// <summary>What it costs to have a delivery at once. The price falls in steps.</summary>
    public int GetDeliverySkipPriceSoft(TimeDelta timeLeft)
    {
        if (timeLeft.IsZero) return 0;
        UpgradesDeliveryInfo info = defs.UpgradesDeliveryInfo;
        return info.StepInfos.Find(step => step.Time > timeLeft)?.Price ?? info.LastStepInfo.Price;
    }

    /// <summary>Lets the delivery arrive now. Whoever calls this takes the money, with <see cref="BalanceController.TryBuy"/>.</summary>
    /// <param name="isTutorial">It costs nothing, so it may have arrived: the lesson goes on all the same.</param>
    /// <returns>False when there is no delivery, or nothing left to pay for.</returns>
    public bool SoftSkipDelivery(string farmName, string upgradeName, bool isTutorial)
    {
        if (FindDelivery(farmName, upgradeName) is not { } delivery || !isTutorial && GetTimeLeft(delivery).IsZero) return false;
        int price = isTutorial ? 0 : GetDeliverySkipPriceSoft(GetTimeLeft(delivery));
        int percent = GetDeliveryProgressPercent(farmName, upgradeName);
        delivery.SoftSkippedPrice = price;
        delivery.DeliveryTime = time.InterpolatedTime;
        Owner.Save();
        analytics.OnSoftSkipDelivery(price, upgrades.GetCurUpgradeLevel(farmName, upgradeName) + 1, upgradeName, percent);
        OnDeliverySkipped.Fire();
        EventManager.Fire(new UpgradeDeliverySoftSkipped(upgradeName));
        return true;
    }

    public bool CanAdSkipDelivery(string farmName, string upgradeName) => FindDelivery(farmName, upgradeName) is { } delivery && CanAdSkipDelivery(delivery);

    /// <summary>The player has watched an ad: the delivery arrives sooner.</summary>
    public void AdSkipDelivery(string farmName, string upgradeName)
    {
        if (FindDelivery(farmName, upgradeName) is not { } delivery || !CanAdSkipDelivery(delivery))
        {
            Log.TraceErrorFormat(FarmLogTag.UpgradesDelivery,
                "UpgradesDeliveryController.AdSkipDelivery: can't ad skip delivery ('{0}','{1}'). Is the delivery already finished?", farmName, upgradeName);
            return;
        }
        delivery.DeliveryTime -= Ads.TimeSkip.Span;
        delivery.AdSkipCount++;
        Owner.Save();
        OnDeliverySkipped.Fire();
    }

    /// <summary>Puts what has arrived into the kitchen. Gives the machines that have become better, the latest purchase first.</summary>
    public IReadOnlyList<string> CompleteFinishedDeliveries()
    {
        using UnsaveGroup group = Owner.BeginUnsaveGroup(saveAnyways: false);
        List<string> finished = [];
        foreach (UpgradeDeliveryState delivery in Saved.Deliveries.FindAll(CanFinishDelivery))
            if (TryFinishDelivery(delivery)) finished.Add(delivery.UpgradeName);
        finished.Reverse();
        if (finished.Count > 0) OnFinishedDeliveries.Fire(finished);
        return finished;
    }

    private static string IdOf(string farmName, string upgradeName) => $"{farmName}_{upgradeName}";

    /// <summary>Whoever has set the clock back does not wait longer than for a new delivery.</summary>
    private void LimitWaits()
    {
        foreach (UpgradeDeliveryState delivery in Saved.Deliveries)
        {
            if (!upgrades.TryGetUpgradeLevelInfo(delivery.FarmName, delivery.UpgradeName, delivery.UpgradeLevel, out UpgradeLevelInfo? level)) continue;
            DateTime latest = time.InterpolatedTime + level.UpgradeDeliveryTime.Span;
            if (delivery.DeliveryTime > latest) delivery.DeliveryTime = latest;
        }
    }

    private UpgradeDeliveryState? FindDelivery(string farmName, string upgradeName) =>
        Saved.Deliveries.Find(delivery => delivery.FarmName == farmName && delivery.UpgradeName == upgradeName);

    private TimeDelta GetTimeLeft(UpgradeDeliveryState delivery) =>
        delivery.DeliveryTime > time.InterpolatedTime ? TimeDelta.FromSpan(delivery.DeliveryTime - time.InterpolatedTime) : TimeDelta.Zero;

    private bool CanAdSkipDelivery(UpgradeDeliveryState delivery) => !GetTimeLeft(delivery).IsZero && delivery.AdSkipCount < Ads.MaxAdsPerDelivery;

    private bool CanFinishDelivery(UpgradeDeliveryState delivery) =>
        delivery.DeliveryTime <= time.InterpolatedTime && upgrades.CanGetBetter(delivery.FarmName, delivery.UpgradeName);

    private bool TryFinishDelivery(UpgradeDeliveryState delivery)
    {
        Saved.Deliveries.Remove(delivery);
        Owner.Save();
        if (upgrades.TryHandOver(delivery.FarmName, delivery.UpgradeName)) return true;
        ReportLost(delivery);
        Log.TraceErrorFormat(FarmLogTag.UpgradesDelivery, "Couldn't upgrade '{0}' for farm '{1}' on delivery finish.", delivery.UpgradeName, delivery.FarmName);
        return false;
    }

    /// <summary>The player has left their farm. What new configs do not know is paid for, and waits until they do.</summary>
    private void CancelObsoleteDeliveries()
    {
        // While a kitchen's config cannot be had, nobody knows whether its deliveries are of use.
        foreach (UpgradeDeliveryState delivery in Saved.Deliveries.FindAll(delivery => upgrades.GetUpgradableUpgradeNames(delivery.FarmName).Count > 0))
        {
            if (!progress.IsLastRegularLevelWon && delivery.FarmName == progress.NextRegularLevelId.FarmName) continue;
            Saved.Deliveries.Remove(delivery);
            Owner.Save();
            ReportLost(delivery);
        }
    }

    private void ReportLost(UpgradeDeliveryState delivery)
    {
        int level = upgrades.GetCurUpgradeLevel(delivery.FarmName, delivery.UpgradeName) + 1;
        int price = delivery.PriceSoft != 0 ? delivery.PriceSoft : upgrades.GetUpgradeLevelPrice(delivery.FarmName, delivery.UpgradeName, level);
        analytics.OnDeliveryLost(price, level, delivery.UpgradeName);
    }
}
