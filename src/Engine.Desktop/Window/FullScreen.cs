namespace Tillory.Engine.Desktop;

/// <summary>F11 or Alt+Enter fill the screen with the game, or give it its window back. The next time it opens as it was left.</summary>
internal sealed class FullScreen
{
    private const string Setting = "full_screen";

    private readonly nint _window;
    private bool _isOn = DeviceStore.Main.GetInt(Setting) != 0;

    public FullScreen(nint window)
    {
        _window = window;
        if (_isOn) NativeWindow.FillScreen(_window, true);
    }

    public void FollowKeys()
    {
        // Quick fingers have let go of Alt by now.
        bool isAltHeld = Keys.IsHeld(Key.Alt) || Keys.WasReleased(Key.Alt);
        if (!Keys.WasPressed(Key.F11) && !(isAltHeld && Keys.WasPressed(Key.Enter))) return;
        _isOn = !_isOn;
        NativeWindow.FillScreen(_window, _isOn);
        DeviceStore.Main.SetInt(Setting, _isOn ? 1 : 0);
    }
}
