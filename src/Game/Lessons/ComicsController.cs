namespace Tillory.Core.Controller;

/// <summary>Remembers whether the opening comic was shown.</summary>
public sealed class ComicsController(ISavedGame owner, DefsController defs) : RecordController<ComicsControllerState>(owner)
{
    public override string Name => "comics";

    public bool IsComicsShown
    {
        get => Saved.IsComicsShown;
        set
        {
            if (value == Saved.IsComicsShown) return;
            Saved.IsComicsShown = value;
            Owner.Save();
        }
    }

    public bool NeedShowComics => defs.GetFeature(FeatureNames.Comics) && !IsComicsShown;

    public void SetComicShown() => IsComicsShown = true;

    public override Promise OnSceneLoad(SceneName sceneName, IBundlesLoader<BundleTag> bundlesLoader) =>
        sceneName.Type == SceneType.MainMenu && NeedShowComics ? DownloadComicsBundles(bundlesLoader).Then(static _ => { }) : Promise.Resolved();

    /// <summary>Whoever plays the comic keeps the bundle until then.</summary>
    public static Promise<IBundleWrapper> DownloadComicsBundles(IBundlesLoader<BundleTag> bundlesLoader) => bundlesLoader.DownloadBundle("scene_comics");
}
