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
        FarmContext.Instance.ConfigsLoader.SetConfigPreprocessor(Change);
        FarmContext.Instance.ConfigsLoader.Unload<FarmsConfig>();
        FarmContext.Instance.ConfigsLoader.Unload<DialogConfig>();
        state.TryRefreshConfigs();
        return state;
    }

    private static bool Change(XmlNode config, string name, string variant)
    {
        if (name == nameof(FarmsConfig)) AddWorkshop(config);
        else if (name == nameof(DialogConfig)) AddFocus(config);
        else return false;
        return true;
    }

    /// <summary>A farm whose machines are not in the game yet.</summary>
    private static void AddWorkshop(XmlNode config)
    {
        XmlElement farm = config.OwnerDocument!.CreateElement("farm");
        farm.SetAttribute("name", "Workshop");
        config["farms"]!.AppendChild(farm);
    }

    /// <summary>In the game no dialog comes out of the dark, and nothing can be shown to those who listen.</summary>
    private static void AddFocus(XmlNode config)
    {
        XmlNodeList steps = config.SelectNodes($"dialogs/dialog[@id='{DialogShow.Dialog}']/step")!;
        foreach ((int step, string target) in new[] { (0, "Roof"), (2, "Kitchen"), (5, "Bench") }) ((XmlElement)steps[step]!).SetAttribute("focus", target);
        ((XmlElement)steps[0]!).SetAttribute("darken", "true");
    }
}
