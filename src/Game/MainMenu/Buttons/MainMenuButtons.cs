namespace Tillory.MainMenu;

/// <summary>All buttons of the menu. Like the bar above them they make room while the player rebuilds the town.</summary>
public sealed class MainMenuButtons : BaseGameComponent<MainMenuStarter>
{
    public required List<BaseUiComponent> Panels { get; init; }

    /// <summary>Stands where the window of repairs comes, which darkens nothing.</summary>
    public required BaseUiComponent PanelUnderRepairs { get; init; }

    protected override void InitInternal(MainMenuStarter starter)
    {
        Listen<WindowStateChanged>(OnWindowStateChanged);
        if (starter.Town is { } town) Listen(town.BuildManager.OnCurModeChanged, mode => OnBuildModeChanged(mode, starter.WindowsHelper.CommonUi));
    }

    private void OnWindowStateChanged(WindowStateChanged change)
    {
        if (change.Window.Window is not MetaRestorationWindow) return;
        if (change.State == WindowState.Appear) PanelUnderRepairs.Hide();
        else if (change.State == WindowState.Hidden) PanelUnderRepairs.Show();
    }

    private void OnBuildModeChanged(MetaBuildManager.Mode mode, CommonUi? bar)
    {
        if (mode == MetaBuildManager.Mode.Idle)
        {
            foreach (BaseUiComponent panel in Panels) panel.Show();
            bar?.Show();
        }
        else
        {
            foreach (BaseUiComponent panel in Panels) panel.Hide();
            bar?.Hide();
        }
    }
}
