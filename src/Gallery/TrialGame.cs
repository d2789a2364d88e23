using System.Xml;

namespace Tillory.Gallery;

/// <summary>The game behind the pages on which one can play. All of them share it.</summary>
public static class TrialGame
{
    /// <summary>What the visitor does must never reach the player's own game.</summary>
    public static GameState Open()
    {
        if (GameState.SafeInstance is { } open) return open;
        GameState state = FarmContext.OpenSavedGame();
        state.BeginUnsaveGroup(saveAnyways: false);
        FarmContext.Instance.ConfigsLoader.SetConfigPreprocessor(AddWorkshop);
        FarmContext.Instance.ConfigsLoader.Unload<FarmsConfig>();
        state.TryRefreshConfigs();
        return state;
    }

    /// <summary>A farm whose machines are not in the game yet.</summary>
    private static bool AddWorkshop(XmlNode config, string name, string variant)
    {
        if (name != nameof(FarmsConfig)) return false;
        XmlElement farm = config.OwnerDocument!.CreateElement("farm");
        farm.SetAttribute("name", "Workshop");
        config["farms"]!.AppendChild(farm);
        return true;
    }
}
