namespace Tillory.Core.Controller;

/// <summary>
/// The player's way through the levels of the farms, one farm after the other. Behind the last level that was won comes the next one.
/// An update may take that away: then the player wins the one before it again, and goes on with what lies behind that. Where nothing does,
/// all is won, until an update brings the next one back, or a new one.
/// </summary>
public sealed class RegularProgressControllerImpl(ISavedGame owner, FarmController farm)
{
    private RegularProgressControllerImplState _state = new();

    /// <summary>
    /// Is played in place of a saved level that this game does not have. That one stays saved until the next win: an update may bring it back.
    /// </summary>
    private LevelId? _standIn;

    /// <summary>Stays on the last level when that is won. Not valid when the game has no farms.</summary>
    public LevelId NextLevelId => _standIn ?? _state.NextLevel ?? new LevelId();

    public bool IsLastLevelWon => _state.IsLastLevelWon;

    public long TotalLevelTries => _state.LevelStates.Values.Sum(static level => (long)level.Tries);

    public void Use(RegularProgressControllerImplState saved)
    {
        _state = saved;
        _standIn = null;
    }

    public void PostLoad()
    {
        _state.RepairNextLevel(farm.FirstLevel);
        TryRefreshConfigs();
        // An update has brought levels after what was the last one.
        if (!IsLastLevelWon || farm.FindNextLevel(NextLevelId) is not { } newLevel) return;
        _state.IsLastLevelWon = false;
        SetNextLevel(newLevel);
    }

    /// <summary>New configs may take the player's level away, or bring it back.</summary>
    public void TryRefreshConfigs()
    {
        _standIn = null;
        // A new player has none before everything is loaded.
        if (NextLevelId.IsValid && !farm.IsValidLevelId(NextLevelId)) _standIn = FindLastPlayedLevel();
    }

    public int GetLevelTries(LevelId levelId) => _state.LevelStates.GetValueOrDefault(levelId.ToString())?.Tries ?? 0;

    public void StartLevel(LevelId levelId)
    {
        CheckIsNext(levelId, nameof(StartLevel));
        if (GetOrCreateLevelState(levelId) is not { } level) return;
        level.Score = -1;
        level.Tries++;
        owner.Save();
    }

    public void FinishLevel(LevelId levelId, int score, bool win)
    {
        CheckIsNext(levelId, nameof(FinishLevel));
        if (GetOrCreateLevelState(levelId) is not { } level) return;
        level.Score = score;
        if (win && farm.IsLastLevel(NextLevelId)) WaitForMore();
        else if (win) SetNextLevel(farm.FindNextLevel(levelId) ?? levelId);
        owner.Save();
    }

    /// <summary>Nothing lies ahead today. The last level that was won stays saved; one that was taken away is still to be won.</summary>
    private void WaitForMore()
    {
        _state.IsLastLevelWon = true;
        if (_standIn != null) _state.NextLevel = new LevelId(_state.LevelStates.Values.Last(level => level.LevelId != _state.NextLevel).LevelId);
    }

    private void SetNextLevel(LevelId levelId)
    {
        _state.NextLevel = new LevelId(levelId);
        _standIn = null;
    }

    /// <summary>The furthest that the player has come on the farms of today. Some had more levels once.</summary>
    private LevelId FindLastPlayedLevel()
    {
        LevelId? last = _state.LevelStates.Values.Select(static level => level.LevelId)
            .Append(NextLevelId)
            .Where(level => farm.GetFarmOrder(level.FarmName) >= 0)
            .MaxBy(level => (farm.GetFarmOrder(level.FarmName), level.LevelIndex));
        return last == null ? farm.FirstLevel : new LevelId(last.FarmName, Math.Min(last.LevelIndex, farm.GetTotalFarmLevels(last.FarmName) - 1));
    }

    private void CheckIsNext(LevelId levelId, string caller)
    {
        if (levelId == NextLevelId) return;
        Log.TraceErrorFormat(FarmLogTag.State, "ProgressController.{0}: {1} is different from next level id {2}", caller, levelId, NextLevelId);
    }

    private LevelState? GetOrCreateLevelState(LevelId levelId)
    {
        if (levelId is not { IsValid: true, IsRegular: true })
        {
            Log.TraceErrorFormat(FarmLogTag.State, "Can't get level state for level id {0}: level id is invalid", levelId);
            return null;
        }
        if (farm.GetLevelInfoById(levelId) == null) return null;
        string key = levelId.ToString();
        if (!_state.LevelStates.TryGetValue(key, out LevelState? level)) _state.LevelStates[key] = level = new LevelState(new LevelId(levelId));
        return level;
    }
}
