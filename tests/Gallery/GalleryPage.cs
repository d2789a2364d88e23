using Tillory.Engine;

namespace Tillory.Gallery;

/// <summary>What <c>./play --gallery NAME</c> shows: a scene of the bundle gallery_scenes, or a composed screen.</summary>
public static class GalleryPage
{
    public static void Open(string name)
    {
        if (Assets.LoadBundle("gallery_scenes")?.Load<SceneAsset>(name) != null) Scenes.Load(name);
        else if (!ComposedPage.Open(name)) Report.Error($"The gallery has no page \"{name}\".");
    }
}
