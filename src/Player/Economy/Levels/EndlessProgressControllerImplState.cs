namespace Tillory.Core.Controller.State;

/// <summary>Where the player is in the levels that go on after the last farm.</summary>
public sealed class EndlessProgressControllerImplState : XmlNodeSerializable<EndlessProgressControllerImplState>
{
    /// <summary>The order of the farms follows from it.</summary>
    [Saved("random_seed")] public int FarmsPermutationRandomSeed { get; set; }

    /// <summary>How many times the farms were put into a new order.</summary>
    [Saved("permutation_index")] public int FarmsPermutationIndex { get; set; }

    /// <summary>The current farm's place in that order.</summary>
    [Saved("permutation_farm_index")] public int PermutationFarmIndex { get; set; }

    [Saved("config_farm_name")] public string ConfigFarmName { get; set; } = "";
    [Saved("level_block_index")] public int LevelBlockIndex { get; set; }

    /// <summary>Within the block.</summary>
    [Saved("level_index")] public int LevelIndex { get; set; }

    [Saved("total_farm_index")] public int TotalFarmIndex { get; set; }
    [Saved("total_level_index")] public int TotalLevelIndex { get; set; }
    [Saved("cur_tries")] public int CurLevelTries { get; set; }

    /// <summary>The farms there were when the order was made.</summary>
    [Saved("saved_farms", Item = "saved_farm")] public List<string> SavedFarmNames { get; private set; } = [];

    [Saved("total_tries")] public int TotalLevelTries { get; set; }

    /// <summary>Everything but the tries is to be set up anew, once.</summary>
    [Saved("need_migrate", SkipDefault = true)] public bool NeedMigrate { get; set; }

    public void ResetActive()
    {
        ConfigFarmName = "";
        FarmsPermutationRandomSeed = 0;
        FarmsPermutationIndex = 0;
        PermutationFarmIndex = 0;
        LevelBlockIndex = 0;
        LevelIndex = 0;
        TotalFarmIndex = 0;
        TotalLevelIndex = 0;
        CurLevelTries = 0;
        SavedFarmNames.Clear();
    }
}
