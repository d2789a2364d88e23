namespace Tillory.Gallery;

/// <summary>What <c>./play --gallery NAME</c> shows: a scene of the bundle gallery_scenes, or a composed screen.</summary>
public static class GalleryPage
{
    private const string ComposedScene = "Composed";

    public static string Current { get; private set; } = "";

    /// <summary>All pages, scenes first.</summary>
    public static IEnumerable<string> All =>
        Names(Assets.LoadBundle("gallery_scenes"), AssetKind.Scene)
            .Where(static name => name != ComposedScene)
            .Concat(Names(Assets.LoadBundle("gallery"), AssetKind.Text));

    public static void Open(string name)
    {
        Current = name;
        Scenes.Load(Assets.LoadBundle("gallery_scenes")?.Load<SceneAsset>(name) != null ? name : ComposedScene);
    }

    private static IEnumerable<string> Names(Bundle? bundle, AssetKind kind) => bundle?.NamesOf(kind) ?? [];
}
