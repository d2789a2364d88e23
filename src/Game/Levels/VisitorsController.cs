namespace Tillory.Core.Controller;

/// <summary>Brings the looks of the customers that the next level needs, each from a bundle of its own.</summary>
public sealed class VisitorsController(ISavedGame owner, FarmController farm, LevelController level, StrikeEventController strikeEvent)
    : BaseStateController(owner)
{
    private const string BundleNameTemplate = "visitor_{0}";
    private const string OrderViewBundleName = "visitor_orderview";
    private const string OrderViewAssetName = "OrderView";

    private readonly Dictionary<string, Template> _visitors = [];

    /// <summary>A template can be used for as long as its bundle is there, and that is as long as somebody keeps it.</summary>
    private readonly List<IBundleWrapper> _bundles = [];

    private Template? _orderView;

    public override string Name => "visitors";

    public override void Reset()
    {
        _visitors.Clear();
        _bundles.Clear();
        _orderView = null;
    }

    public Template? GetVisitorFromCache(string id) => _visitors.GetValueOrDefault(id);

    /// <summary>What shows the orders of a customer.</summary>
    public Template? GetOrderViewFromCache() => _orderView;

    public override Promise OnSceneLoad(SceneName sceneName, IBundlesLoader<BundleTag> bundlesLoader)
    {
        Reset();
        if (sceneName.Type != SceneType.Farm) return Promise.Resolved();
        IReadOnlyList<string> ids = GetVisitorIds(level.CurLevelId);
        if (ids.Count == 0) return Promise.Rejected(new ArgumentException($"Can't get visitor ids for level '{level.CurLevelId}'"));
        return Promise.All([.. ids.Distinct().Select(id => Download(id, bundlesLoader)), DownloadOrderView(bundlesLoader)]);
    }

    private IReadOnlyList<string> GetVisitorIds(LevelId? levelId) => levelId switch
    {
        { IsStrikeEvent: true } => strikeEvent.GetActiveEventVisitors(),
        { IsRegular: true } or { IsEndless: true } => farm.GetVisitors(levelId.FarmName) ?? [],
        _ => [],
    };

    private async Promise Download(string id, IBundlesLoader<BundleTag> bundlesLoader) =>
        _visitors[id] = await Load(string.Format(null, BundleNameTemplate, id), id, id, bundlesLoader);

    private async Promise DownloadOrderView(IBundlesLoader<BundleTag> bundlesLoader) =>
        _orderView = await Load(OrderViewBundleName, OrderViewAssetName, OrderViewBundleName, bundlesLoader);

    private async Promise<Template> Load(string bundleName, string assetName, string id, IBundlesLoader<BundleTag> bundlesLoader)
    {
        string failure = "VisitorsController: Download failed " + id;
        try
        {
            IBundleWrapper bundle = await bundlesLoader.DownloadBundle(bundleName);
            _bundles.Add(bundle);
            failure = "VisitorsController: Load Asset failed " + assetName;
            return await bundle.LoadAssetAsync<Template>(assetName);
        }
        catch (Exception exception)
        {
            Log.TraceException(exception, important: true);
            Log.TraceError(LogTag.Bundles, failure);
            throw;
        }
    }
}
