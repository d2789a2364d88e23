using QN.Bundles;
using QN.Utils.Logger;
using Tillory.Common.SpriteSetups;
using Tillory.Engine;

namespace Tillory.Core.Controller;

/// <summary>Brings the tables of pictures that the next scene needs, and keeps those that all scenes share.</summary>
public sealed class SpriteSetupController(GameState owner, DefsController defs, FarmController farm, ProgressController progress, DialogController dialog)
    : BaseStateController(owner)
{
    public override string Name => "sprites";

    /// <summary>Null until the first change of scene.</summary>
    public SharedSpriteSetup? SharedSpriteSetup { get; private set; }

    public override void Reset() => SharedSpriteSetup = null;

    public override Promise OnSceneLoad(SceneName sceneName, IBundlesLoader<BundleTag> bundlesLoader) =>
        GetCommonSpriteSetup(SharedSpriteSetup, "sharedspritesetup", nameof(SharedSpriteSetup), bundlesLoader, table => SharedSpriteSetup = table);

    /// <summary>A table that is there already is kept.</summary>
    private static Promise GetCommonSpriteSetup<T>(T? known, string bundleName, string setupName, IBundlesLoader<BundleTag> bundlesLoader, Action<T> keep) where T : Record =>
        known != null ? Promise.Resolved() : GetSpriteSetup<T>(bundleName, setupName, bundlesLoader).Then(keep);

    private static async Promise<T> GetSpriteSetup<T>(string bundleName, string setupName, IBundlesLoader<BundleTag> bundlesLoader) where T : Record
    {
        string failure = "SpriteSetupController: Download failed " + bundleName;
        try
        {
            IBundleWrapper bundle = await bundlesLoader.DownloadBundle(bundleName);
            failure = $"SpriteSetupController: Load {setupName} failed";
            return await bundle.LoadAssetAsync<T>(setupName);
        }
        catch (Exception exception)
        {
            Log.TraceException(exception);
            Log.TraceError(LogTag.Bundles, failure);
            throw;
        }
    }
}
