using System.Numerics;

namespace Quarnel.AdCommon;

/// <summary>
/// Shows one ad after the other over the whole game, a picture or a film. It knows no rules: whoever opens it decides how it can be closed,
/// and hears how it was.
/// </summary>
public sealed class AdWindow : Component, IAdWindow
{
    private AdCommonSettings _commonSettings = null!;
    private AdWindowSettings _windowSettings = null!;
    private LocalizationManager _localization = null!;
    private bool _isPortrait;
    private bool _isShowing;
    private AdUnit? _adUnit;
    private IAdUnitHandler? _adUnitHandler;
    private Action<float>? _onVideoPlayerPrepared;

    public required Image StaticImage { get; init; }
    public required AdVideoPlayer VideoPlayer { get; init; }
    public required AdWindowControls Controls { get; init; }
    public required AdLoader Loader { get; init; }

    /// <summary>Opens when the film begins, and closes behind it.</summary>
    public AdCurtain? Curtain { get; init; }

    /// <summary>Are turned with the window.</summary>
    public AspectFitter[] OrientationRelatedFitters { get; init; } = [];

    public bool AdjustCanvasOrientation { get; init; } = true;

    public void SetUp(AdCommonSettings commonSettings, AdWindowSettings windowSettings, LocalizationManager localization)
    {
        _commonSettings = commonSettings;
        _windowSettings = windowSettings;
        _localization = localization;
    }

    // All are asked, so that one report tells of everything that is missing.
    public bool Validate() =>
        this.ValidateReference(_commonSettings, StaticImage, nameof(StaticImage))
        & this.ValidateReference(_commonSettings, Loader, nameof(Loader))
        & (this.ValidateReference(_commonSettings, VideoPlayer, nameof(VideoPlayer)) && VideoPlayer.Validate(_commonSettings))
        & (this.ValidateReference(_commonSettings, Controls, nameof(Controls)) && Controls.Validate(_commonSettings));

    public void InitLoader()
    {
        _commonSettings.Info("Quarnel.AdWindow.InitLoader: started");
        Node.Active = Validate();
        if (!Node.Active)
        {
            _commonSettings.Warning("Quarnel.AdWindow.InitLoader: finished with error");
            return;
        }
        Controls.Node.Active = false;
        Curtain?.CloseAtOnce();
        Loader.Show(_localization);
        _commonSettings.Info("Quarnel.AdWindow.InitLoader: finished");
    }

    public void Init(AdUnit adUnit, IAdUnitHandler adUnitHandler, Action<float>? onVideoPlayerPrepared = null)
    {
        _commonSettings.Info("Quarnel.AdWindow.Init: started");
        _adUnit = adUnit;
        _adUnitHandler = adUnitHandler;
        _onVideoPlayerPrepared = onVideoPlayerPrepared;
        if (!Validate())
        {
            Node.Active = false;
            Close(CloseReason.Error_InvalidTemplate);
            _commonSettings.Warning("Quarnel.AdWindow.Init: finished with error");
            return;
        }
        _isShowing = true;
        Node.Active = Controls.Node.Active = true;
        FitOrientation();
        Controls.Init(_commonSettings, _localization, adUnit, adUnitHandler);
        if (adUnit.VideoAd is { } film) ShowFilm(film);
        else ShowPicture(adUnit.StaticAd);
        _commonSettings.Info("Quarnel.AdWindow.Init: finished");
    }

    public void DeInit()
    {
        Node.Active = false;
        IAdUnitHandler? handler = _adUnitHandler;
        _adUnit = null;
        _adUnitHandler = null;
        _onVideoPlayerPrepared = null;
        handler?.Release();
        if (!_isShowing) return;
        _isShowing = false;
        StaticImage.Sprite = null;
        VideoPlayer.OnError -= OnVideoError;
        VideoPlayer.OnPrepared -= OnVideoPrepared;
        VideoPlayer.OnVideoFinished -= OnVideoFinished;
        VideoPlayer.DeInit();
        Controls.DeInit();
        _commonSettings.BackgroundMuteCallback?.Invoke(false);
    }

    protected override void OnEnabled()
    {
        App.FocusChanged += OnAttentionChanged;
        App.Paused += OnAttentionChanged;
        Screen.Resized += FitOrientation;
    }

    protected override void OnDisabled()
    {
        App.FocusChanged -= OnAttentionChanged;
        App.Paused -= OnAttentionChanged;
        Screen.Resized -= FitOrientation;
    }

    private void ShowPicture(StaticAdUnit? picture)
    {
        Loader.Hide();
        Curtain?.Open();
        StaticImage.Sprite = picture?.Sprite;
        StaticImage.Node.Active = true;
    }

    private void ShowFilm(VideoAdUnit film)
    {
        StaticImage.Node.Active = false;
        Curtain?.CloseAtOnce();
        Loader.Show(_localization);
        VideoPlayer.OnError += OnVideoError;
        VideoPlayer.OnPrepared += OnVideoPrepared;
        VideoPlayer.OnVideoFinished += OnVideoFinished;
        VideoPlayer.Init(_commonSettings, _windowSettings, Loader, film);
    }

    private void Close(CloseReason reason)
    {
        _commonSettings.Info("Quarnel.AdWindow.OnClose: reason = {0}", reason);
        _adUnitHandler?.OnClose(_adUnit!, reason);
    }

    private void OnVideoError(string error, bool isTimeout)
    {
        _commonSettings.Error("Quarnel.AdWindow.OnVideoErrorReceived: error = '{0}', isTimeoutError = {1}", error, isTimeout);
        Close(isTimeout ? CloseReason.Error_VideoTimeout : CloseReason.Error_VideoError);
    }

    private void OnVideoPrepared(VideoPlayer player, float seconds)
    {
        Curtain?.Open();
        Controls.OnVideoPlayerPrepared(player.Length);
        _onVideoPlayerPrepared?.Invoke(seconds);
    }

    private void OnVideoFinished(VideoPlayer player)
    {
        _commonSettings.Info("Quarnel.AdWindow.TryShowEndCard");
        Sprite? card = _adUnit?.EndCard?.Sprite;
        Controls.OnVideoFinished(hasEndCard: card != null);
        if (card == null)
        {
            Curtain?.Close();
            return;
        }
        StaticImage.Sprite = card;
        StaticImage.Node.Active = true;
    }

    private void OnAttentionChanged(bool _) => TryPause(App.IsPaused || !App.HasFocus);

    private void TryPause(bool shouldBePaused)
    {
        _commonSettings.Info("Quarnel.AdWindow.TryPause: shouldBePaused = {0}, hasAdUnit = {1}, isVideo = {2}",
            shouldBePaused, _adUnit != null, _adUnit?.VideoAd != null);
        if (_adUnit == null) return;
        Controls.IsPaused = shouldBePaused;
        if (_adUnit.VideoAd != null) VideoPlayer.IsPaused = shouldBePaused;
    }

    /// <summary>The template is laid out for a wide picture. An upright one turns it, once.</summary>
    private void FitOrientation()
    {
        Vector2 seen = Camera.Main?.Pixels.Size ?? Screen.Size;
        bool isPortrait = seen.Y > seen.X;
        if (!AdjustCanvasOrientation || isPortrait == _isPortrait) return;
        _isPortrait = isPortrait;
        if (Get<Canvas>() is { } canvas) canvas.Reference = new Vector2(canvas.Reference.Y, canvas.Reference.X);
        foreach (AspectFitter fitter in OrientationRelatedFitters) fitter.Ratio = 1 / fitter.Ratio;
        Controls.SetupPopupForDifferentOrientation(isPortrait);
    }
}
