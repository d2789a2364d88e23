namespace Tillory.Debug;

/// <summary>The tools for those who make the game. Players' builds never start them.</summary>
public static class DebugTools
{
    /// <summary>To be called before the first scene loads. From then on every scene gets its tools.</summary>
    public static void Start() => Scenes.Loaded += static (scene, _) => Equip(scene);

    private static void Equip(Scene scene)
    {
        // The comic and the loading screen come and go above a scene that keeps its tools.
        if (scene.Find<CommonStarter>() is not { } starter || starter is LoadingStarter) return;
        DebugGuiController.Instance.SetDrawables([new EverywhereDebugDrawable(), .. CreateDrawables(starter)]);
        if (starter is MainMenuStarter) starter.Node.Add(new CoinCheat());
    }

    private static IDebugDrawable[] CreateDrawables(CommonStarter starter) => starter switch
    {
        FarmStarter farm => [new FarmDebugDrawable(farm)],
        MainMenuStarter menu => [new MainMenuDebugDrawable(menu)],
        StrikeEventMetaStarter map => [new StrikeEventMetaDebugDrawable(map)],
        _ => [],
    };
}
