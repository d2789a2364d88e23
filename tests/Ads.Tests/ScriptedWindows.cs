namespace Tillory.Tests;

/// <summary>A window that nobody sees: the test says how each ad ends.</summary>
internal sealed class ScriptedWindows : IAdWindowManager, IAdWindow
{
    private IAdUnitHandler? _handler;

    public LocalizationManager Localization { get; } = new(new AdCommonSettings());

    /// <summary>The template is missing.</summary>
    public bool IsBroken { get; set; }

    public bool IsDestroyed { get; set; }

    /// <summary>What goes wrong when the window is asked for, or closed.</summary>
    public Exception? Fault { get; set; }

    public AdUnit? Shown { get; private set; }

    public bool IsShowing => Shown != null;

    public float? CloseTimer => _handler!.GetCloseAdButtonShowTimer(Shown!);

    public bool IsClosableByBackButton => _handler!.IsClosableByBackButton(Shown!);

    public IAdWindow? LoadAdWindow() => Fault != null ? throw Fault : IsBroken ? null : this;

    public void Close(CloseReason reason) => _handler!.OnClose(Shown!, reason);

    /// <summary>From now on the player could close the ad.</summary>
    public void See() => _handler!.OnSeen(Shown!);

    public void Tap() => _handler!.OpenAdUrl(Shown!);

    public void Init(AdUnit adUnit, IAdUnitHandler adUnitHandler, Action<float>? onVideoPlayerPrepared = null) => (Shown, _handler) = (adUnit, adUnitHandler);

    public void DeInit()
    {
        _handler?.Release();
        (Shown, _handler) = (null, null);
    }

    public void ReleaseAdWindow()
    {
        DeInit();
        if (Fault != null) throw Fault;
    }

    public void TryReleaseAdWindow() => DeInit();

    public void DestroyAllWindows() => DeInit();

    public bool TakesBackKey() => IsShowing;

    public bool Validate() => true;

    public void InitLoader() { }

    public void SetUp(AdCommonSettings commonSettings, AdWindowSettings windowSettings, LocalizationManager localization) { }
}
