namespace Tillory.Ui;

public static class BaseWindowExtensions
{
    /// <summary>Ends when the window is hidden, or gone.</summary>
    public static async Task Wait(this BaseWindow window)
    {
        WindowController controller = window.Controller;
        await Frames.Until(() => !window.IsAlive() || !controller.IsAlive() || controller.State == WindowState.Hidden);
        // Windows are closed before they go with their scene.
        if (controller.State == WindowState.Hidden) return;
        if (!window.IsAlive()) Log.TraceError(FarmLogTag.Window, "Window was destroyed");
        else if (!controller.IsAlive()) Log.TraceErrorFormat(FarmLogTag.Window, "Window controller was destroyed: {0}", window.GetType());
    }
}
