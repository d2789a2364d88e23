using System.Numerics;
using System.Runtime.CompilerServices;

namespace Tillory.Tests;

/// <summary>The game, opened in a busy town of which only the landmarks are still in ruins.</summary>
internal sealed class TownGame : PlayedGame
{
    public TownGame()
    {
        File.Copy(SaveFile(), Path.Combine(Data, "save.xml"));
        Start();
        Until("PlayButton");
        foreach (string feature in new[] { FeatureNames.Meta, FeatureNames.MetaInteractive, FeatureNames.MetaHouseProductIndicators })
            State.DefsController.SetFeatureOverride(feature, true);
        State.DefsController.SetFeatureOverride(FeatureNames.Tutorials, false);
        Wait(1);
        Windows.HideAllWindows(force: true);
        MainThread.Post(static () => FarmContext.Instance.LoadingService.LoadMainMenu());
        Wait(1);
        Until("PlayButton");
        Town = Scenes.Active.Objects.Select(static node => node.GetBelow<MetaCommonComponents>()).First(static town => town != null)!;
        Wait(1);
        Windows.HideAllWindows(force: true);
        Wait(1);
        // The save is from a farm that there is not any more.
        Errors.Clear();
    }

    public MetaCommonComponents Town { get; }

    public override void Dispose()
    {
        MetaController.MetaGameplaySpeed = 1;
        base.Dispose();
    }

    /// <summary>What the player sees of a building.</summary>
    public PlaceableMetaObject Find(string id) => Town.BuildManager.IdToPlacedObject[id];

    /// <summary>Brings a building to the middle of the window.</summary>
    public void LookAt(string id)
    {
        Vector3 place = Find(id).Node.Position;
        Town.Camera.Size = MetaCommonComponents.DefaultCameraSize;
        Town.Camera.Node.Position = new Vector3(place.X, place.Y + 120, Town.Camera.Node.Position.Z);
        Game.Step();
    }

    /// <summary>Taps the wall of a building.</summary>
    public void TapOn(string id)
    {
        LookAt(id);
        Game.Tap(Screen.Size / 2);
    }

    private static string SaveFile([CallerFilePath] string file = "") =>
        Path.Combine(Path.GetDirectoryName(file)!, "..", "Game.Tests", "State", "LateGame.xml");
}
