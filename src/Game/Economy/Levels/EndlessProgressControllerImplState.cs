using System.Xml;

namespace Tillory.Core.Controller.State;

/// <summary>Where the player is in the levels that go on after the last farm.</summary>
public sealed class EndlessProgressControllerImplState : XmlNodeSerializable<EndlessProgressControllerImplState>
{
    /// <summary>The order of the farms follows from it.</summary>
    public int FarmsPermutationRandomSeed { get; set; }

    /// <summary>How many times the farms were put into a new order.</summary>
    public int FarmsPermutationIndex { get; set; }

    /// <summary>The current farm's place in that order.</summary>
    public int PermutationFarmIndex { get; set; }

    public string ConfigFarmName { get; set; } = "";
    public int LevelBlockIndex { get; set; }

    /// <summary>Within the block.</summary>
    public int LevelIndex { get; set; }

    public int TotalFarmIndex { get; set; }
    public int TotalLevelIndex { get; set; }
    public int CurLevelTries { get; set; }

    /// <summary>The farms there were when the order was made.</summary>
    public List<string> SavedFarmNames { get; private set; } = [];

    public int TotalLevelTries { get; set; }

    /// <summary>Everything but the tries is to be set up anew, once.</summary>
    public bool NeedMigrate { get; set; }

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

    public EndlessProgressControllerImplState Load(XmlNode node)
    {
        FarmsPermutationRandomSeed = node.GetAttrValue("random_seed", 0);
        FarmsPermutationIndex = node.GetAttrValue("permutation_index", 0);
        PermutationFarmIndex = node.GetAttrValue("permutation_farm_index", 0);
        ConfigFarmName = node.GetAttrValue("config_farm_name", "");
        LevelBlockIndex = node.GetAttrValue("level_block_index", 0);
        LevelIndex = node.GetAttrValue("level_index", 0);
        TotalFarmIndex = node.GetAttrValue("total_farm_index", 0);
        TotalLevelIndex = node.GetAttrValue("total_level_index", 0);
        CurLevelTries = node.GetAttrValue("cur_tries", 0);
        SavedFarmNames = node.LoadNodeList("saved_farms", "saved_farm");
        TotalLevelTries = node.GetAttrValue("total_tries", 0);
        NeedMigrate = node.GetAttrValue("need_migrate", false);
        return this;
    }

    public void Save(XmlElement element)
    {
        element.AddAttrValue("random_seed", FarmsPermutationRandomSeed);
        element.AddAttrValue("permutation_index", FarmsPermutationIndex);
        element.AddAttrValue("permutation_farm_index", PermutationFarmIndex);
        element.AddAttrValue("config_farm_name", ConfigFarmName);
        element.AddAttrValue("level_block_index", LevelBlockIndex);
        element.AddAttrValue("level_index", LevelIndex);
        element.AddAttrValue("total_farm_index", TotalFarmIndex);
        element.AddAttrValue("total_level_index", TotalLevelIndex);
        element.AddAttrValue("cur_tries", CurLevelTries);
        element.SaveNodeList("saved_farms", "saved_farm", SavedFarmNames);
        element.AddAttrValue("total_tries", TotalLevelTries);
        element.AddNonDefaultValue("need_migrate", NeedMigrate, false);
    }
}
