namespace Quarnel.VentrixAdNetwork.Internal;

/// <summary>Gives the network its frames, whatever the scene. What the network does ends with it.</summary>
internal sealed class AdNetworkHelper : Component, IUpdate
{
    private readonly List<Action> _starts = [];
    private readonly List<Action> _updates = [];
    private AdCommonSettings _common = null!;
    private bool _hasStarted;

    public static AdNetworkHelper Create(AdCommonSettings common)
    {
        AdNetworkHelper helper = new Node("[AdNetworkHelper]").Add<AdNetworkHelper>();
        helper.Node.Keep();
        helper._common = common;
        return helper;
    }

    /// <summary>Once, in the first frame. To be asked for before that.</summary>
    public void ExecuteOnStart(Action callback) => _starts.Add(callback);

    /// <summary>In every frame from the next one on.</summary>
    public void SubscribeForUpdate(Action callback) => _updates.Add(callback);

    public void Update()
    {
        if (!_hasStarted) RunStarts();
        for (int i = 0; i < _updates.Count; i++) Run(_updates[i]);
    }

    private void RunStarts()
    {
        _hasStarted = true;
        foreach (Action start in _starts) Run(start);
        _starts.Clear();
    }

    private void Run(Action callback)
    {
        try
        {
            callback();
        }
        catch (Exception exception)
        {
            _common.LogExceptionCallback(exception);
        }
    }
}
