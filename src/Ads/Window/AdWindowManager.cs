namespace Quarnel.AdCommon;

public sealed class AdWindowManager : IAdWindowManager
{
    private readonly AdCommonSettings _commonSettings;
    private readonly AdWindowSettings _windowSettings;
    private Node? _adWindow;
    private int _lastFrameOfBackKey = -1;

    public AdWindowManager(AdCommonSettings commonSettings, AdWindowSettings windowSettings)
    {
        _commonSettings = commonSettings;
        _windowSettings = windowSettings;
        Localization = new LocalizationManager(commonSettings);
        if (!windowSettings.PreloadWindows) return;
        commonSettings.Info("Quarnel.AdWindowManager.TryPreloadWindows: called");
        LoadAdWindow();
    }

    public LocalizationManager Localization { get; }

    public bool IsShowing => _adWindow.Alive() is { Active: true };

    public IAdWindow? LoadAdWindow()
    {
        if (_adWindow.Alive() is { } known) return known.Get<IAdWindow>();
        if (Assets.Resource<Template>(_windowSettings.AdWindowTemplatePath) is not { } template)
        {
            _commonSettings.Error("Quarnel.AdWindowManager.LoadWindowFromResources: there is no template '{0}'", _windowSettings.AdWindowTemplatePath);
            return null;
        }
        return Make(template);
    }

    public void ReleaseAdWindow()
    {
        if (_adWindow.Alive() is not { } window)
        {
            _commonSettings.Error("Quarnel.AdWindowManager.ReleaseWindow: no window assigned");
            return;
        }
        _commonSettings.Info("Quarnel.AdWindowManager.ReleaseWindow");
        if (window.Active) _lastFrameOfBackKey = Keys.IsHeld(Key.Escape) ? int.MaxValue : Time.Frame;
        window.Get<IAdWindow>()!.DeInit();
        if (!_windowSettings.CacheWindows) DestroyAllWindows();
    }

    public void TryReleaseAdWindow()
    {
        if (_adWindow.IsAlive()) ReleaseAdWindow();
    }

    public void DestroyAllWindows()
    {
        if (_adWindow.Alive() is not { } window) return;
        // It takes along neither the game's sounds nor who waits for the end of an ad.
        window.Get<IAdWindow>()!.DeInit();
        window.Destroy();
        _adWindow = null;
    }

    public bool TakesBackKey()
    {
        if (IsShowing) return true;
        bool takes = Time.Frame <= _lastFrameOfBackKey;
        _lastFrameOfBackKey = -1;
        return takes;
    }

    private IAdWindow? Make(Template template)
    {
        Node made = template.Create();
        if (made.Get<IAdWindow>() is not { } window)
        {
            _commonSettings.Error("Quarnel.AdWindowManager.LoadWindowFromResources: '{0}' is no ad window", _windowSettings.AdWindowTemplatePath);
            made.Destroy();
            return null;
        }
        made.Keep();
        _adWindow = made;
        window.SetUp(_commonSettings, _windowSettings, Localization);
        if (!window.Validate())
            _commonSettings.Error("Quarnel.AdWindowManager.LoadWindowFromResources: validation failed at '{0}'", _windowSettings.AdWindowTemplatePath);
        window.DeInit();
        return window;
    }
}
