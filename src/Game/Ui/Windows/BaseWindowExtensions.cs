namespace Tillory.Ui;

public static class BaseWindowExtensions
{
    /// <summary>Ends when the window is hidden, or gone.</summary>
    public static async Task Wait(this BaseWindow window)
    {
        await Frames.Until(() => !window.IsAlive() || !window.Controller.IsAlive() || window.Controller.State == WindowState.Hidden);
        if (!window.IsAlive()) Log.TraceError(FarmLogTag.Window, "Window was destroyed");
        else if (!window.Controller.IsAlive()) Log.TraceErrorFormat(FarmLogTag.Window, "Window controller was destroyed: {0}", window.GetType());
    }
}
