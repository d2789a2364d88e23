namespace Tillory.MainMenu;

/// <summary>
/// All buttons of the menu. Like the bar above them they make room while the player rebuilds the town. They are away, too, while nobody could tap them:
/// the window of repairs darkens nothing, but takes all taps, and so does the repair itself.
/// </summary>
public sealed class MainMenuButtons : BaseGameComponent<MainMenuStarter>
{
    private bool _isBuilding, _isRepairing, _isChoosingRepair;

    public required List<BaseUiComponent> Panels { get; init; }

    protected override void InitInternal(MainMenuStarter starter)
    {
        Listen<WindowStateChanged>(OnWindowStateChanged);
        Listen<MetaRestorationUnlockAnimationStarted>(_ => MakeRoom(ref _isRepairing, true));
        Listen<MetaRestorationUnlockAnimationFinished>(_ => MakeRoom(ref _isRepairing, false));
        if (starter.Town is { } town) Listen(town.BuildManager.OnCurModeChanged, mode => OnBuildModeChanged(mode, starter.WindowsHelper.CommonUi));
    }

    private void OnWindowStateChanged(WindowStateChanged change)
    {
        if (change.Window.Window is not MetaRestorationWindow) return;
        if (change.State == WindowState.Appear) MakeRoom(ref _isChoosingRepair, true);
        else if (change.State == WindowState.Hidden) MakeRoom(ref _isChoosingRepair, false);
    }

    private void OnBuildModeChanged(MetaBuildManager.Mode mode, CommonUi? bar)
    {
        MakeRoom(ref _isBuilding, mode != MetaBuildManager.Mode.Idle);
        if (_isBuilding) bar?.Hide();
        else bar?.Show();
    }

    private void MakeRoom(ref bool reason, bool holds)
    {
        reason = holds;
        foreach (BaseUiComponent panel in Panels)
        {
            if (_isBuilding || _isRepairing || _isChoosingRepair) panel.Hide();
            else panel.Show();
        }
    }
}
