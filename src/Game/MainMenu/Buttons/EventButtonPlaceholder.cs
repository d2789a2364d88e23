namespace Tillory.MainMenu;

/// <summary>Makes room in the menu for the button of an event, and loads it only when the event is on.</summary>
public abstract class EventButtonPlaceholder<T> : BaseTemplatePlaceholder<T>, IUpdate where T : MainMenuEventButton
{
    private readonly CancellationTokenSource _leaving = new();
    private bool _isLoading;

    /// <summary>The room of a button that shows.</summary>
    public float ActiveHeight { get; init; } = 280;

    /// <summary>The event is on.</summary>
    protected abstract bool NeedShow { get; }

    public void Update()
    {
        if (Asset != null) UpdateActive();
        // What is still on its way comes as soon as it is there.
        else if (!_isLoading && NeedShow && FarmContext.Instance.BundlesLoader.IsBundleDownloaded(AssetBundleName)) LoadButton().Forget(this);
    }

    protected override void OnStarted() => UpdateActive();

    protected override void OnDisabled() => _leaving.Cancel();

    private async Task LoadButton()
    {
        _isLoading = true;
        if (await EnsureAsset(_leaving.Token) != null) UpdateActive();
    }

    private void UpdateActive()
    {
        bool isActive = Asset is { Button.Node.Active: true };
        Node.AddRect().Height = isActive ? ActiveHeight : 0;
        Node.Get<LayoutElement>()!.Ignored = !isActive;
    }
}
