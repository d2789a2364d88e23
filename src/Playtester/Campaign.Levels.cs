namespace Tillory.Playtester;

/// <content>How they play one level.</content>
public sealed partial class Campaign
{
    private const float LongestLevel = 400, TimeToGiveUp = 4;

    /// <summary>Plays any level, with the machines that the game recommends for it. The same seed gives the same guests and the same form.</summary>
    /// <param name="without">An upgrade that was never bought.</param>
    /// <param name="serving">The only thing that anybody gets. Empty for everything.</param>
    public Play PlayOnce(LevelId id, int seed, string without = "", string serving = "")
    {
        Begin(seed);
        State.ProgressController.CheatSetNextLevel(id);
        UpgradesController upgrades = State.UpgradesController;
        upgrades.CheatResetUpgrades();
        foreach (string name in upgrades.GetUpgradableUpgradeNames(id.FarmName))
            for (int level = upgrades.GetRecommendedUpgradeLevel(name, id); name != without && level > 0; level--) upgrades.TryUpgrade(id.FarmName, name);
        DecideAboutCat();
        _clock.Now += UntilNextSession;
        Step();
        Open(id);
        return PlayLevel(_last = WaitForLevel(_last), serving);
    }

    private Play PlayLevel(Level level, string serving = "")
    {
        LevelId id = level.CurLevelInfoProvider.LevelId;
        int before = State.BalanceController.Soft;
        LevelFinished? finished = null;
        Action<LevelFinished> onFinished = result => finished = result;
        EventManager.Subscribe(this, onFinished);
        for (int taps = 0; Scenes.FindAll("HideButton").Count > 0; taps++)
        {
            if (taps > MostWindows) throw new TimeoutException($"The goals of {id} cannot be closed.");
            _game.Tap("HideButton");
        }
        var cook = new Cook(_game, level, _habits, _chance, serving);
        bool isOver = false;
        level.FarmManager.OnPreLevelLost.Subscribe(this, () => isOver = true);
        double start = Time.Now, lost = 0;
        while (finished == null && Time.Now - start < LongestLevel)
        {
            cook.Play();
            Step();
            if (level.FarmManager.IsLevelActive) lost = 0;
            else if (lost == 0) lost = Time.Now;
            else if (finished == null && Time.Now - lost > TimeToGiveUp) level.FarmManager.LoseLevel(LevelLimitType.None, preemptively: false);
        }
        EventManager.Unsubscribe(onFinished);
        float seconds = (float)(Time.Now - start) - (lost > 0 ? (float)(Time.Now - lost) : 0);
        bool isWon = finished is { LevelWon: true };
        if (isWon)
        {
            level.FarmManager.LevelReward!.Pay();
            level.FarmManager.FarmReward!.Pay();
            if (LovesFilms && TryWatchFilm()) level.FarmManager.LevelReward.Double();
        }
        LastPay = State.BalanceController.Soft - before;
        return new Play(id.FarmName, id.LevelIndex, isWon, finished?.LevelTries ?? 0, seconds, level.FarmManager.CurLevelTargetProgress,
            level.FarmManager.TotalVisitorServed, State.BalanceController.Soft, !isWon && !isOver);
    }

    /// <summary>Somebody who needs no more lessons, in the form of another day.</summary>
    private void Begin(int seed)
    {
        if (_last == null)
        {
            PlayLevel(_last = WaitForLevel(null));
            State.DefsController.SetFeatureOverride(FeatureNames.Tutorials, false);
            EventManager.Fire(new TutorialCacheUpdated());
        }
        _chance = new Chance((ulong)seed);
        Chance.Game = _gameChance = new Chance((ulong)seed);
    }

    private void Open(LevelId id)
    {
        MainThread.Post(() =>
        {
            State.LevelController.StartLevel(id, Array.Empty<ActiveLevelBooster>(), false);
            FarmContext.Instance.LoadingService.LoadFarm(id.FarmName);
        });
        Step();
    }

    private Level WaitForLevel(Level? last)
    {
        for (long end = Environment.TickCount64 + 60_000; Environment.TickCount64 < end; Thread.Yield())
        {
            StepLoading();
            if (Scenes.FindAll("Skip").Count > 0) _game.Tap("Skip");
            if (!FarmContext.Instance.LoadingService.IsActive && Scenes.Find<FarmStarter>()?.Level is { } level
                && level != last && Scenes.FindAll("HideButton").Count > 0)
            {
                return level;
            }
        }
        throw new TimeoutException("The kitchen did not open. " + string.Join('\n', _errors));
    }

    /// <summary>Anew, for the end of the level before has decided it already.</summary>
    private static void DecideAboutCat()
    {
        State.FarmCatController.Reset();
        State.FarmCatController.Init();
        State.FarmCatController.PostLoad();
    }
}
