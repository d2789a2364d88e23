using QN.Bundles;
using QN.Bundles.AssetBundles;
using QN.Configs;
using Tillory.Ui;

namespace Tillory.Service.Loading;

/// <summary>Takes the game from one scene to the next.</summary>
public sealed class LoadingService(
    IBundlesLoader<BundleTag> bundlesLoader, IBundleInfoProvider<BundleTag> infoProvider, IConfigsLoader configs, DiskSpaceResolver spaceResolver, WindowManager windows)
{
    /// <summary>A change of scene is on its way.</summary>
    public bool IsLoading => false;
}
