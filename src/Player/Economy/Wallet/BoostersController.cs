namespace Tillory.Core.Controller;

/// <summary>The player's boosters: how many there are, which are unlocked, and until when one may be used without end.</summary>
public sealed partial class BoostersController(
    ISavedGame owner, TimeController time, DefsController defs, FarmController farm, ProgressController progress, UpgradesController upgrades)
    : RecordController<BoostersControllerState>(owner)
{
    /// <summary>The texts that name and describe a booster. {0} is its type.</summary>
    public const string BoosterNameIdTemplate = "Common.Boosters.{0}.Title";

    /// <inheritdoc cref="BoosterNameIdTemplate"/>
    public const string BoosterDescIdTemplate = "Common.Boosters.{0}.Desc";

    public override string Name => "boosters";

    public EventBus<BoosterAdded> OnBoosterAdded { get; } = new();

    public EventBus<UnlimitedBoosterAdded> OnUnlimitedBoosterAdded { get; } = new();

    public override void Init() => Listen(time.OnTimeTold, delayOf =>
    {
        foreach (UnlimitedBoosterState booster in Saved.UnlimitedBoosters) booster.Time += delayOf(IdOf(booster.BoosterType));
    });

    public override void Update()
    {
        if (time.IsNewSecond) FinishUnlimitedBoosters();
    }

    public IReadOnlyList<BoosterInfo> GetBoosterInfos() => defs.GetBoosterInfos();

    public IEnumerable<BoosterType> GetPreGameBoosters() => GetBoosterInfos().Select(static info => info.BoosterType).Where(IsBoosterTypePreGameBooster);

    public int GetBoosterAmount(BoosterType type) => Saved.GetBoosterAmount(type);

    public bool HasBooster(BoosterType type) => GetBoosterAmount(type) > 0;

    public void AddBooster(BoosterType type, int amount, string source)
    {
        if (amount < 0)
        {
            Log.TraceErrorFormat(FarmLogTag.State, "Invalid 'addBooster' value '{0}'", amount);
            return;
        }
        SetBoosterAmount(type, (int)Math.Min(int.MaxValue, (long)GetBoosterAmount(type) + amount));
        OnBoosterAdded.Fire(new BoosterAdded(type, amount, source));
    }

    /// <summary>False when there are not enough.</summary>
    public bool TrySubBooster(BoosterType type, int amount)
    {
        if (amount < 0) Log.TraceErrorFormat(FarmLogTag.State, "Invalid 'subBooster' value '{0}'", amount);
        if (amount < 0 || GetBoosterAmount(type) < amount) return false;
        SetBoosterAmount(type, GetBoosterAmount(type) - amount);
        return true;
    }

    public bool IsUnlimitedBoosterActive(BoosterType type) => Saved.IsUnlimitedBoosterActive(type);

    public bool IsAnyUnlimitedBoosterActive => Saved.UnlimitedBoosters.Count > 0;

    public TimeDelta GetUnlimitedBoosterTimeLeft(BoosterType type) =>
        IsUnlimitedBoosterActive(type) ? TimeDelta.FromSpan(Saved.GetUnlimitedBoosterTime(type) - time.InterpolatedTime) : TimeDelta.Zero;

    /// <summary>For a booster that is still locked, the time begins when it unlocks.</summary>
    public void AddUnlimitedBooster(BoosterType type, TimeDelta duration, string source)
    {
        if (!IsBoosterUnlocked(type))
        {
            Saved.AddDelayedUnlimitedBooster(type, duration, source);
            Owner.Save();
            return;
        }
        DateTime begin = IsUnlimitedBoosterActive(type) ? Saved.GetUnlimitedBoosterTime(type) : time.InterpolatedTime;
        time.NoteBegin(IdOf(type));
        Saved.SetUnlimitedBoosterTime(type, begin + duration.Span);
        Owner.Save();
        EventManager.Fire(new UnlimitedBoosterActiveChanged(type, IsActive: true));
        OnUnlimitedBoosterAdded.Fire(new UnlimitedBoosterAdded(type, (int)duration.Minutes, source));
    }

    /// <summary>What the player has of a booster from an old version is still to be exchanged.</summary>
    public bool NeedMigrate0280 => Saved.NeedMigrate0280;

    public void ResetNeedMigrate0280()
    {
        Saved.NeedMigrate0280 = false;
        Owner.Save();
    }

    private static string IdOf(BoosterType type) => $"unlimited_{type}";

    private void FinishUnlimitedBoosters()
    {
        bool isAnyFinished = false;
        for (int i = Saved.UnlimitedBoosters.Count - 1; i >= 0; i--)
        {
            UnlimitedBoosterState booster = Saved.UnlimitedBoosters[i];
            if (booster.Time >= time.InterpolatedTime) continue;
            isAnyFinished = Saved.TryFinishUnlimitedBooster(booster.BoosterType);
            EventManager.Fire(new UnlimitedBoosterActiveChanged(booster.BoosterType, IsActive: false));
        }
        if (isAnyFinished) Owner.Save();
    }

    private void SetBoosterAmount(BoosterType type, int amount)
    {
        Saved.SetBoosterAmount(type, amount);
        Owner.Save();
        EventManager.Fire(new BoosterAmountChanged(type, amount));
    }
}
