namespace Tillory.Ui;

/// <summary>Opens and closes the game's windows.</summary>
public sealed class WindowManager(WindowContentSetup setup)
{
    /// <summary>The windows that it can open.</summary>
    public WindowContentSetup Setup => setup;

    public bool HasWindows => false;
}
