namespace Tillory.Core.Controller;

/// <summary>Knows which scenes there are, what kind each is of, and in which bundle it lies.</summary>
public sealed class SceneController(ISavedGame owner, IConfigsLoader configs) : BaseStateController(owner)
{
    private const string EntryPoint = "EntryPoint";
    private const string Start = "Start";

    private Dictionary<string, BundleInfo> _bundles = [];

    public override string Name => "scene";

    public override void Reset() => _bundles = [];

    public override void TryRefreshConfig() => _bundles = BundleController.Read(configs);

    /// <summary>An invalid name for a scene that does not exist. The first two scenes are part of the program.</summary>
    public SceneName GetScene(string name) => name is EntryPoint or Start || IsScenePresentInBundles(name) ? new SceneName(GetSceneType(name), name) : default;

    public bool IsScenePresentInBundles(string name) => FindBundle(name).Length > 0;

    /// <summary>Tells the kind of a scene from its name.</summary>
    public static SceneType GetSceneType(string name) => name switch
    {
        EntryPoint => SceneType.EntryPoint,
        Start => SceneType.Start,
        "MainMenu" or "MainMenu_NoMeta" => SceneType.MainMenu,
        "Event_Strike" => SceneType.StrikeEvent,
        _ when name.StartsWith("Loading_", StringComparison.Ordinal) => SceneType.Loading,
        _ when name.StartsWith("Common_", StringComparison.Ordinal) => SceneType.Common,
        _ when name.StartsWith("Farm_", StringComparison.Ordinal) => SceneType.Farm,
        _ => throw new InvalidOperationException($"Unknown scene: '{name}'"),
    };

    /// <summary>Empty when the scene lies in none.</summary>
    public string GetBundleForScene(SceneName scene) => scene.IsValid ? FindBundle(scene.Value) : "";

    /// <summary>The scene that is shown while this one is loaded.</summary>
    public SceneName GetLoading(SceneName scene) => scene.IsValid ? GetScene("Loading_" + scene.Value) : default;

    /// <summary>The scene that all scenes of this kind share.</summary>
    public SceneName GetCommon(SceneName scene) => scene.IsValid ? GetScene("Common_" + GetSceneType(scene.Value).ConvertToString()) : default;

    private string FindBundle(string scene) => _bundles.FirstOrDefault(entry => entry.Value.Scenes.Contains(scene)).Key ?? "";
}
