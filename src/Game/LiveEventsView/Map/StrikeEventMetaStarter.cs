/*
 * Sets up the map scene: the window helper comes first, because the buttons and the manager work
 * through it, and the manager takes over last.
 */
namespace Tillory.Starter;

/// <summary>Begins the map of a road.</summary>
public sealed class StrikeEventMetaStarter : CommonStarter
{
    public required StrikeEventMetaManager Manager { get; init; }

    public CommonWindowHelper WindowsHelper { get; private set; } = null!;

    protected override void Init()
    {
        WindowsHelper = new CommonWindowHelper(FarmContext.Instance.WindowManager);
        if (WindowsHelper.CommonUi is { } bar) bar.IsActiveExt = true;
        InitComponents(this);
        BackButtonListener.Instance.Subscribe(TryLeaveByBackButton);
        Manager.Receive(WindowsHelper);
    }

    protected override void OnDisabled() => BackButtonListener.SafeInstance?.Unsubscribe(TryLeaveByBackButton);

    private bool TryLeaveByBackButton()
    {
        // With a window open or a scene loading, false leaves the press unhandled here, so the map
        // is not left.
        if (WindowsHelper.HasWindows || FarmContext.Instance.LoadingService.IsActive) return false;
        StrikeEventMetaManager.LoadMainMenu();
        return true;
    }
}
