namespace Tillory.Core.Controller;

/// <summary>
/// The levels after the last farm. The farms come round again and again, each time in another order, which is the player's own.
/// On each farm chance picks one of its blocks of levels.
/// </summary>
public sealed class EndlessProgressControllerImpl(ISavedGame owner, RegularProgressControllerImpl regular, IConfigsLoader configs, FarmController kitchens)
{
    /// <summary>By farm, in the order of the config.</summary>
    private readonly OrderedDictionary<string, EndlessFarmConfig> _farmConfigs = [];
    private EndlessProgressControllerImplState _state = new();

    /// <summary>Null when there are no endless levels.</summary>
    public LevelId? NextLevelId => CurEndlessFarmConfig is { } farm ? new LevelId(farm.CommonInfo.FarmName, LevelIndex, LevelIdType.Endless) : null;

    /// <inheritdoc cref="NextLevelId"/>
    public LevelInfo? NextLevelInfo => CurBlock?.LevelInfos.ElementAtOrDefault(LevelIndex);

    public EndlessFarmConfig? CurEndlessFarmConfig => _farmConfigs.GetValueOrDefault(_state.ConfigFarmName);

    /// <summary>Within the block.</summary>
    public int LevelIndex => _state.LevelIndex;

    public int LevelBlockIndex => _state.LevelBlockIndex;

    /// <summary>How many farms are completed.</summary>
    public int TotalFarmIndex => _state.TotalFarmIndex;

    /// <summary>How many levels are won.</summary>
    public int TotalLevelIndex => _state.TotalLevelIndex;

    public int TotalLevelTries => _state.TotalLevelTries;

    private EndlessFarmLevelBlockInfo? CurBlock => CurEndlessFarmConfig?.LevelBlockInfos.ElementAtOrDefault(LevelBlockIndex);

    public void Use(EndlessProgressControllerImplState saved) => _state = saved;

    public void PostLoad()
    {
        if (!regular.IsLastLevelWon) _state.ResetActive();
        else if (_state.NeedMigrate) Begin();
        _state.NeedMigrate = false;
    }

    /// <summary>A farm whose kitchen or levels cannot be had is left out: it would hold the player up.</summary>
    public void TryRefreshConfigs()
    {
        _farmConfigs.Clear();
        foreach (string name in configs.GetLatest<EndlessConfig>()?.FarmNames ?? [])
        {
            if (kitchens.GetFarmOrder(name) < 0) Log.TraceErrorFormat(FarmLogTag.Endless, "There is no farm '{0}' for endless levels", name);
            else if (configs.GetLatest<EndlessFarmConfig>(name) is { LevelBlockInfos.Count: > 0 } farm) _farmConfigs[name] = farm;
            else Log.TraceErrorFormat(FarmLogTag.Endless, "No loaded EndlessFarmConfig for farm '{0}'", name);
        }
        if (!regular.IsLastLevelWon || _state.NeedMigrate || _farmConfigs.Count == 0) return;
        if (!_farmConfigs.Keys.SequenceEqual(_state.SavedFarmNames)) OrderFarmsAnew();
        // The block that the player was in has changed.
        if (CurEndlessFarmConfig != null && NextLevelInfo == null) EnterFarm(_state.ConfigFarmName);
    }

    /// <summary>-1 for any other than the next level.</summary>
    public int GetLevelTries(LevelId levelId)
    {
        if (levelId == NextLevelId) return _state.CurLevelTries;
        Log.TraceErrorFormat(FarmLogTag.Endless, "EndlessProgressControllerImpl.GetLevelTries: levelId '{0}' does not correspond to saved parameters '{1},{2}'",
            levelId, _state.ConfigFarmName, LevelIndex);
        return -1;
    }

    public void StartLevel(LevelId levelId)
    {
        if (levelId != NextLevelId)
        {
            Log.TraceErrorFormat(FarmLogTag.Endless, "StartLevel level id '{0}' must be equal to NextLevelId '{1}'", levelId, NextLevelId);
            return;
        }
        _state.TotalLevelTries++;
        _state.CurLevelTries++;
        owner.Save();
    }

    /// <summary>Losing changes nothing. After the last level of a block comes the next farm.</summary>
    public void FinishLevel(LevelId levelId, bool won)
    {
        if (!won) return;
        if (levelId != NextLevelId)
            Log.TraceErrorFormat(FarmLogTag.Endless, "FinishLevel level id '{0}' must be equal to NextLevelId '{1}'", levelId, NextLevelId);
        _state.TotalLevelIndex++;
        _state.LevelIndex++;
        _state.CurLevelTries = 0;
        if (NextLevelInfo == null)
        {
            _state.TotalFarmIndex++;
            EnterNextFarm();
        }
        owner.Save();
    }

    public void OnLastRegularLevelWon()
    {
        _state.ResetActive();
        Begin();
    }

    /// <summary>The order of the farms when they come round for this time, counted from 0. It is never saved: the same seed gives the same orders.</summary>
    internal string[] GetFarmsPermutation(int index)
    {
        string[] farms = [.. _farmConfigs.Keys];
        var random = new Random(_state.FarmsPermutationRandomSeed);
        string last = "";
        for (int i = 0; i <= index; i++)
        {
            // Nobody likes the same farm twice in a row.
            do Shuffle(farms, random);
            while (farms.Length > 1 && farms[0] == last);
            last = farms.LastOrDefault("");
        }
        return farms;
    }

    private static void Shuffle(string[] farms, Random random)
    {
        for (int i = farms.Length - 1; i > 0; i--)
        {
            int other = random.Next(i + 1);
            (farms[i], farms[other]) = (farms[other], farms[i]);
        }
    }

    /// <summary>A player from an older version stays on their farm.</summary>
    private void Begin()
    {
        _state.FarmsPermutationRandomSeed = (int)HashUtils.Crc32String(SystemInfo.DeviceId);
        OrderFarmsAnew();
        EnterFarm(_state.ConfigFarmName);
    }

    /// <summary>The player stays on their farm if it is still there.</summary>
    private void OrderFarmsAnew()
    {
        _state.SavedFarmNames.Clear();
        _state.SavedFarmNames.AddRange(_farmConfigs.Keys);
        _state.FarmsPermutationIndex = 0;
        _state.PermutationFarmIndex = Array.IndexOf(GetFarmsPermutation(0), _state.ConfigFarmName);
        if (_state.PermutationFarmIndex < 0) EnterNextFarm();
        owner.Save();
    }

    internal void EnterNextFarm()
    {
        if (_farmConfigs.Count == 0) return;
        if (++_state.PermutationFarmIndex >= _farmConfigs.Count)
        {
            _state.PermutationFarmIndex = 0;
            _state.FarmsPermutationIndex++;
        }
        EnterFarm(GetFarmsPermutation(_state.FarmsPermutationIndex)[_state.PermutationFarmIndex]);
    }

    private void EnterFarm(string name)
    {
        _state.ConfigFarmName = name;
        _state.LevelBlockIndex = Chance.Game.Next(CurEndlessFarmConfig?.LevelBlockInfos.Count ?? 0);
        _state.LevelIndex = _state.CurLevelTries = 0;
        owner.Save();
    }
}
