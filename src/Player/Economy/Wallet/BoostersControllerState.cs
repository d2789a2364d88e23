namespace Tillory.Core.Controller.State;

/// <summary>The player's boosters. Of several records of one booster the first counts.</summary>
public sealed class BoostersControllerState : XmlNodeSerializable<BoostersControllerState>
{
    /// <summary>A tutorial wants this one to be chosen.</summary>
    [Saved("tutorial_booster", IsOptional = true)] public BoosterType ForceActiveTutorialBoosterType { get; set; } = BoosterType.Unknown;

    /// <summary>Set in an old save, until the menu has seen to it.</summary>
    [Saved("migrate_0280", SkipDefault = true)] public bool NeedMigrate0280 { get; set; }

    public IReadOnlyList<UnlimitedBoosterState> UnlimitedBoosters => Unlimited;

    [Saved("booster", In = "boosters", InPieces = true)] private List<BoosterState> Boosters { get; set; } = [];
    [Saved("unlimited_booster", In = "unlimited_boosters", InPieces = true)] private List<UnlimitedBoosterState> Unlimited { get; set; } = [];

    [Saved("delayed_unlimited_booster", In = "delayed_unlimited_boosters", InPieces = true)]
    private List<DelayedUnlimitedBoosterState> Delayed { get; set; } = [];

    public BoosterState GetOrCreateBoosterState(BoosterType type)
    {
        if (Boosters.Find(booster => booster.BoosterType == type) is { } known) return known;
        var created = new BoosterState { BoosterType = type };
        Boosters.Add(created);
        return created;
    }

    public int GetBoosterAmount(BoosterType type) => GetOrCreateBoosterState(type).BoosterAmount;

    public void SetBoosterAmount(BoosterType type, int amount) => GetOrCreateBoosterState(type).BoosterAmount = amount;

    public bool IsBoosterUnlocked(BoosterType type) => GetOrCreateBoosterState(type).IsUnlocked;

    public void SetBoosterUnlocked(BoosterType type, bool value) => GetOrCreateBoosterState(type).IsUnlocked = value;

    public bool IsBoosterShownInMenu(BoosterType type) => GetOrCreateBoosterState(type).IsShownInMenu;

    public void SetBoosterShownInMenu(BoosterType type, bool value) => GetOrCreateBoosterState(type).IsShownInMenu = value;

    public UnlimitedBoosterState? GetUnlimitedBoosterState(BoosterType type) => Unlimited.Find(booster => booster.BoosterType == type);

    public DateTime GetUnlimitedBoosterTime(BoosterType type) => GetUnlimitedBoosterState(type)?.Time ?? DateTime.MinValue;

    public void SetUnlimitedBoosterTime(BoosterType type, DateTime time)
    {
        if (GetUnlimitedBoosterState(type) is { } known) known.Time = time;
        else Unlimited.Add(new UnlimitedBoosterState { BoosterType = type, Time = time });
    }

    /// <summary>Also when its time is over, until somebody has finished it.</summary>
    public bool IsUnlimitedBoosterActive(BoosterType type) => GetUnlimitedBoosterState(type) != null;

    public bool TryFinishUnlimitedBooster(BoosterType type) => GetUnlimitedBoosterState(type) is { } known && Unlimited.Remove(known);

    public void AddDelayedUnlimitedBooster(BoosterType type, TimeDelta time, string source) =>
        Delayed.Add(new DelayedUnlimitedBoosterState { BoosterType = type, Time = time, Source = source });

    public DelayedUnlimitedBoosterState? GetDelayedUnlimitedBoosterState(BoosterType type) => Delayed.Find(booster => booster.BoosterType == type);

    public bool TryGetDelayedUnlimitedBoosterTime(BoosterType type, out TimeDelta time, out string source)
    {
        DelayedUnlimitedBoosterState? known = GetDelayedUnlimitedBoosterState(type);
        time = known?.Time ?? TimeDelta.Zero;
        source = known?.Source ?? "";
        return known != null;
    }

    public void RemoveDelayedUnlimitedBoosterState(BoosterType type)
    {
        if (GetDelayedUnlimitedBoosterState(type) is { } known) Delayed.Remove(known);
    }
}
