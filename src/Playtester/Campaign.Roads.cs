namespace Tillory.Playtester;

public sealed partial class Campaign
{
    /// <summary>
    /// Walks a road until its gift, or until so many levels are played. Each time that begins at the first level counts as a try, and the money is
    /// what the level has paid.
    /// </summary>
    /// <param name="road">Roads are counted from 0, as they open.</param>
    public IEnumerable<Play> Walk(int road, int seed, int mostLevels)
    {
        Begin(seed);
        OpenRoad(road);
        StrikeEventController roads = State.StrikeEventController;
        int tries = 0;
        for (int played = 0; played < mostLevels && roads.ActiveEventCurLevelId is { } level; played++)
        {
            if (level.LevelIndex == 0) tries++;
            Open(level);
            yield return PlayLevel(_last = WaitForLevel(_last)) with { Tries = tries, Soft = LastPay };
            _clock.Now += TimeSpan.FromSeconds(Pause);
        }
    }

    /// <summary>Plays one level of a road, whatever lies before it.</summary>
    public Play PlayRoadLevel(int road, int level, int seed)
    {
        Begin(seed);
        OpenRoad(road);
        State.StrikeEventController.CheatSetWins(level);
        Open(State.StrikeEventController.ActiveEventCurLevelId!);
        return PlayLevel(_last = WaitForLevel(_last)) with { Tries = 1, Soft = LastPay };
    }

    /// <summary>The player is there on the morning of the day.</summary>
    private void OpenRoad(int road)
    {
        StrikeEventController roads = State.StrikeEventController;
        StrikeEventCommonInfo info = roads.EventInfos[^(road + 1)].CommonInfo;
        State.ProgressController.NextRegularLevelId.FarmId = info.UnlockLevel!.FarmId;
        State.ProgressController.NextRegularLevelId.LevelIndex = info.UnlockLevel.LevelIndex;
        roads.CheatResetCompletedIds();
        _clock.Now = new DateTimeOffset(info.StartTime, TimeSpan.Zero).AddHours(9);
        Step();
        roads.TryStartDownloadBundles(new SceneName(SceneType.MainMenu, "MainMenu"), FarmContext.Instance.BundlesLoader);
        for (long end = Environment.TickCount64 + 20_000; !roads.HasActiveEvent && Environment.TickCount64 < end; Thread.Yield()) Step();
        if (roads.ActiveEventId != info.Id) throw new InvalidOperationException($"{info.Id} did not open. " + string.Join('\n', _errors));
    }
}
