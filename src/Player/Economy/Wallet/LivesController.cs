namespace Tillory.Core.Controller;

/// <summary>The player's lives. A level costs some, a won one gives them back, and time brings more until the cap is reached.</summary>
public sealed class LivesController(ISavedGame owner, DefsController defs, TimeController time) : RecordController<LivesControllerState>(owner)
{
    public const string NaturalRestoreId = "natural_restore";

    private const string UnlimitedLivesId = "unlimited_lives";

    private bool _levelStartedWithAboveMaxLives;

    public override string Name => "lives";

    public EventBus<LivesAdded> OnLivesAdded { get; } = new();

    /// <summary>Fired with the new number.</summary>
    public EventBus<int> OnLivesChanged { get; } = new();

    public EventBus<UnlimitedLivesAdded> OnUnlimitedLivesAdded { get; } = new();

    /// <summary>Fired when a time of unlimited lives begins, and when it ends.</summary>
    public EventBus<bool> OnUnlimitedLivesChanged { get; } = new();

    /// <summary>Once a second.</summary>
    public EventBus OnLivesTick { get; } = new();

    public int Lives => Saved.Lives;

    /// <summary>The game was closed in the middle of a level, which cost its lives. True until the player has been told, or plays on.</summary>
    public bool HasLeftLevel { get; private set; }

    /// <summary>Only a win gives back what the level that is played has cost.</summary>
    public bool AreLivesAtStake => Saved.IsLevelPaid && !IsUnlimited;

    public int MaxLives => defs.LivesInfo.MaxLives;
    public TimeDelta AddLiveTime => defs.LivesInfo.AddLiveTime;
    public int AddLiveAmount => defs.LivesInfo.AddLiveAmount;
    public int LevelStartCost => defs.LivesInfo.LevelStartCost;
    public int RestoreLivesPrice => defs.LivesInfo.RestoreLivesPrice;
    public int LivesRestoreByAd => defs.LivesInfo.LivesRestoreByAd;

    public bool IsUnlimited => UnlimitedLivesFinishTime != DateTime.MinValue;

    public DateTime UnlimitedLivesFinishTime
    {
        get => Saved.UnlimitedLivesFinishTime;
        private set
        {
            if (value == Saved.UnlimitedLivesFinishTime) return;
            Saved.UnlimitedLivesFinishTime = value;
            Owner.Save();
        }
    }

    public TimeSpan UnlimitedLivesLeft => IsUnlimited ? UnlimitedLivesFinishTime - time.InterpolatedTime : TimeSpan.Zero;

    /// <summary>More lives are on their way.</summary>
    public bool IsLivesDeliveryInProgress => LivesDeliveryFinishTime != DateTime.MinValue;

    /// <summary>When the next lives come.</summary>
    public DateTime LivesDeliveryFinishTime
    {
        get => Saved.LivesDeliveryFinishTime;
        private set
        {
            if (value == Saved.LivesDeliveryFinishTime) return;
            Saved.LivesDeliveryFinishTime = value;
            Owner.Save();
        }
    }

    /// <summary>Less than zero for a moment, until the lives that are due have been counted.</summary>
    public TimeSpan LivesDeliveryTimeLeft => IsLivesDeliveryInProgress ? LivesDeliveryFinishTime - time.InterpolatedTime : TimeSpan.Zero;

    /// <summary>Time brings no more.</summary>
    public bool IsMaxLives => IsUnlimited || Lives >= MaxLives;

    public bool CanStartLevel => IsUnlimited || IsEnoughLives(LevelStartCost);

    public bool IsEnoughLives(int amount) => Lives >= amount;

    public override void Init()
    {
        Listen<LevelStarted>(OnLevelStarted);
        Listen<LevelFinished>(OnLevelFinished);
        Listen(time.OnTimeTold, OnTimeTold);
    }

    public override void PostLoad()
    {
        HasLeftLevel = Saved.IsLevelPaid;
        Saved.IsLevelPaid = false;
        if (Lives >= 0 && Saved.Migrated0200) return;
        if (Lives < 0) Saved.Lives = MaxLives;
        if (!Saved.Migrated0200) ConvertLegacyTimes();
        Saved.Migrated0200 = true;
        Owner.Save();
    }

    public override void Update()
    {
        if (!time.IsNewSecond) return;
        if (IsUnlimited && time.InterpolatedTime >= UnlimitedLivesFinishTime) FinishUnlimitedLives();
        SettleDelivery(NaturalRestoreId);
        OnLivesTick.Fire();
    }

    /// <summary>Costs nothing while lives are unlimited. False when there are not enough.</summary>
    public bool TrySubLives(int amount)
    {
        if (IsUnlimited) return true;
        if (!IsEnoughLives(amount)) return false;
        using (Owner.BeginUnsaveGroup(saveAnyways: false))
        {
            SetLives(Lives - amount);
            SettleDelivery(NaturalRestoreId);
        }
        OnLivesChanged.Fire(Lives);
        return true;
    }

    /// <param name="ignoreCap">The player may end up with more lives than time brings by itself.</param>
    public void AddLives(int amount, string source, bool ignoreCap)
    {
        int lives = int.CreateSaturating((long)Lives + amount);
        if (!ignoreCap && lives > MaxLives) lives = Math.Max(Lives, MaxLives);
        if (lives == Lives) return;
        using (Owner.BeginUnsaveGroup(saveAnyways: false))
        {
            SetLives(lives);
            if (source != NaturalRestoreId) SettleDelivery(NaturalRestoreId);
        }
        OnLivesChanged.Fire(Lives);
        OnLivesAdded.Fire(new LivesAdded(amount, source));
    }

    public void RestoreLives(string source)
    {
        if (Lives < MaxLives) AddLives(MaxLives - Lives, source, ignoreCap: false);
    }

    public void RestoreLivesByAd() => AddLives(LivesRestoreByAd, "restore_ad", ignoreCap: false);

    public void AddUnlimitedLives(TimeDelta duration, string source)
    {
        if (duration.IsZero) return;
        using UnsaveGroup group = Owner.BeginUnsaveGroup(saveAnyways: false);
        time.NoteBegin(UnlimitedLivesId);
        if (IsUnlimited)
        {
            UnlimitedLivesFinishTime += duration.Span;
        }
        else
        {
            RestoreLives("unlimited_lives_added");
            UnlimitedLivesFinishTime = time.InterpolatedTime + duration.Span;
            OnUnlimitedLivesChanged.Fire(true);
        }
        OnUnlimitedLivesAdded.Fire(new UnlimitedLivesAdded(duration, source));
    }

    public void ForgetLeftLevel()
    {
        HasLeftLevel = false;
        Owner.Save();
    }

    /// <summary>Gives back what the level has cost in whose middle the game was closed.</summary>
    public void ForgiveLeftLevel()
    {
        if (!HasLeftLevel) return;
        AddLives(LevelStartCost, "first_level", ignoreCap: false);
        ForgetLeftLevel();
    }

    private void OnTimeTold(Func<string, TimeSpan> delayOf)
    {
        if (IsUnlimited) UnlimitedLivesFinishTime += delayOf(UnlimitedLivesId);
        if (IsLivesDeliveryInProgress) LivesDeliveryFinishTime += delayOf(NaturalRestoreId);
    }

    private void SetLives(int lives)
    {
        Saved.Lives = lives;
        Owner.Save();
    }

    internal void FinishUnlimitedLives()
    {
        UnlimitedLivesFinishTime = DateTime.MinValue;
        OnUnlimitedLivesChanged.Fire(false);
    }

    /// <summary>Below the cap lives are always on their way. Counts those that have arrived, however long the player was away.</summary>
    private void SettleDelivery(string source)
    {
        DateTime now = time.InterpolatedTime;
        if (IsMaxLives)
        {
            LivesDeliveryFinishTime = DateTime.MinValue;
        }
        else if (AddLiveTime <= TimeDelta.Zero)
        {
            LivesDeliveryFinishTime = DateTime.MinValue;
            RestoreLives(source);
        }
        else if (!IsLivesDeliveryInProgress || (time.IsAvailable && LivesDeliveryFinishTime - now > AddLiveTime.Span))
        {
            // It is also too far away when the player has set the clock back.
            time.NoteBegin(NaturalRestoreId);
            LivesDeliveryFinishTime = now + AddLiveTime.Span;
        }
        else if (now >= LivesDeliveryFinishTime)
        {
            FinishDelivery(now, source);
        }
    }

    private void FinishDelivery(DateTime now, string source)
    {
        using UnsaveGroup group = Owner.BeginUnsaveGroup(saveAnyways: false);
        long stepTicks = AddLiveTime.Span.Ticks;
        long steps = (now - LivesDeliveryFinishTime).Ticks / stepTicks + 1;
        LivesDeliveryFinishTime = LivesDeliveryFinishTime.AddTicks(steps * stepTicks);
        AddLives((int)Math.Min(steps * AddLiveAmount, int.MaxValue - Lives), source, ignoreCap: false);
        if (IsMaxLives) LivesDeliveryFinishTime = DateTime.MinValue;
    }

    /// <summary>Old saves know when the waiting began, not when it ends.</summary>
    private void ConvertLegacyTimes()
    {
        DateTime unlimitedUntil = Saved.LegacyUnlimitedStartTime + Saved.LegacyUnlimitedLivesDuration.Span;
        if (unlimitedUntil > time.InterpolatedTime) UnlimitedLivesFinishTime = unlimitedUntil;
        else LivesDeliveryFinishTime = Saved.LegacyLastTimerStart + AddLiveTime.Span;
        SettleDelivery("migrate0200");
    }

    private void OnLevelStarted(LevelStarted started)
    {
        if (!CostsLives(started.CurLevelId)) return;
        _levelStartedWithAboveMaxLives = !IsUnlimited && Lives > MaxLives;
        HasLeftLevel = false;
        Saved.IsLevelPaid = !IsUnlimited;
        TrySubLives(LevelStartCost);
    }

    private void OnLevelFinished(LevelFinished finished)
    {
        Saved.IsLevelPaid = false;
        Owner.Save();
        if (finished.LevelWon && CostsLives(finished.LevelId)) AddLives(LevelStartCost, "level_win", _levelStartedWithAboveMaxLives);
    }

    private static bool CostsLives(LevelId levelId) => levelId.IsRegular || levelId.IsEndless;
}
