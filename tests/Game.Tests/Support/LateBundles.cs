using System.Reflection;

namespace Tillory.Tests;

/// <summary>Brings each bundle when the test says so.</summary>
public class LateBundles : DispatchProxy
{
    /// <summary>One for each time that somebody has asked.</summary>
    public List<(string Bundle, Promise<IBundleWrapper> Arrival)> Requests { get; } = [];

    /// <summary>What <see cref="IBundlesLoader{TBundleTag}.IsBundleDownloaded"/> says of all bundles, and its neighbour of all tags.</summary>
    public bool AreOnDevice { get; set; }

    /// <summary>What <see cref="IBundlesLoader{TBundleTag}.IsTagCurrentDownloading"/> says: others may need the same.</summary>
    public bool AreLoading { get; set; }

    public static (IBundlesLoader<BundleTag> Loader, LateBundles Bundles) Create()
    {
        IBundlesLoader<BundleTag> loader = Create<IBundlesLoader<BundleTag>, LateBundles>();
        return (loader, (LateBundles)(object)loader);
    }

    public Promise<IBundleWrapper> Request(string bundle) => Requests.Find(request => request.Bundle == bundle).Arrival;

    protected override object? Invoke(MethodInfo? method, object?[]? arguments)
    {
        switch (method!.Name)
        {
            case nameof(IBundlesLoader<BundleTag>.IsBundleDownloaded):
            case nameof(IBundlesLoader<BundleTag>.IsTagDownloaded):
                return AreOnDevice;
            case nameof(IBundlesLoader<BundleTag>.IsTagCurrentDownloading):
                return AreLoading;
            case nameof(IBundlesLoader<BundleTag>.DownloadTag):
                return Promise.Resolved();
            case nameof(IBundlesLoader<BundleTag>.GetBundlesSize):
                return (ulong)((IReadOnlyCollection<string>)arguments![0]!).Count;
            case nameof(IBundlesLoader<BundleTag>.DownloadBundle):
                var arrival = new Promise<IBundleWrapper>();
                Requests.Add(((string)arguments![0]!, arrival));
                return arrival;
            default:
                throw new NotSupportedException(method.Name);
        }
    }
}
