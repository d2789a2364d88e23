using System.Globalization;

namespace Quarnel.AdCommon;

/// <summary>What the player can do with an ad: wait until it can be closed, silence it, or look at what it is for.</summary>
public sealed class AdWindowControls : Component, IUpdate
{
    /// <summary>No film lasts longer. Whatever a server's config says, nobody is kept for more than these seconds.</summary>
    private const float LongestWait = 120;

    private const float DefaultPopupTimer = 5;

    private AdCommonSettings _commonSettings = null!;
    private AdUnit? _adUnit;
    private IAdUnitHandler? _adUnitHandler;
    private AdWindowPopup? _adPopup;
    private LocalizationManager _localization = null!;
    private bool _hasPage;
    private bool _isSeen;
    private bool _isClosableByBackButton;
    private float? _closeAdButtonShowDelay;
    private float _closeAdButtonShowTimer;
    private float _popupShowTimer;
    private int _lastProgress;
    private bool _shouldSkipNextDeltaTime;

    public required Button CloseAdButton { get; init; }

    /// <summary>Covers the ad: a tap opens the page that it is for. Where there is none, it closes what can be closed.</summary>
    public required Button ConsumeAdButton { get; init; }

    public required Button DisableSoundButton { get; init; }
    public required Button EnableSoundButton { get; init; }

    /// <summary>Fills while the ad cannot be closed yet.</summary>
    public required Image ProgressImage { get; init; }

    public required Label ProgressText { get; init; }
    public required AdVideoPlayer AdVideoPlayer { get; init; }
    public required AdWindowPopup LandscaleAdPopup { get; init; }
    public required AdWindowPopup PortraitAdPopup { get; init; }

    /// <summary>A way on that nobody misses. It comes when there is nothing more to see, and for gifts.</summary>
    public AdEnding? Ending { get; init; }

    /// <summary>Nobody is looking. The ad waits.</summary>
    public bool IsPaused
    {
        get;
        set
        {
            field = value;
            // The first frame after a pause may count all of it.
            if (!value) _shouldSkipNextDeltaTime = true;
        }
    }

    public bool Validate(AdCommonSettings settings) =>
        this.ValidateReference(settings, CloseAdButton, nameof(CloseAdButton))
        & this.ValidateReference(settings, ConsumeAdButton, nameof(ConsumeAdButton))
        & this.ValidateReference(settings, DisableSoundButton, nameof(DisableSoundButton))
        & this.ValidateReference(settings, EnableSoundButton, nameof(EnableSoundButton))
        & this.ValidateReference(settings, ProgressImage, nameof(ProgressImage))
        & this.ValidateReference(settings, ProgressText, nameof(ProgressText))
        & this.ValidateReference(settings, AdVideoPlayer, nameof(AdVideoPlayer))
        & this.ValidateReference(settings, LandscaleAdPopup, nameof(LandscaleAdPopup))
        & this.ValidateReference(settings, PortraitAdPopup, nameof(PortraitAdPopup));

    public void Init(AdCommonSettings commonSettings, LocalizationManager localization, AdUnit adUnit, IAdUnitHandler adUnitHandler)
    {
        _commonSettings = commonSettings;
        _localization = localization;
        _adUnit = adUnit;
        _adUnitHandler = adUnitHandler;
        _isClosableByBackButton = adUnitHandler.IsClosableByBackButton(adUnit);
        _hasPage = adUnitHandler.HasAdUrl(adUnit);
        _isSeen = adUnit.VideoAd == null && adUnitHandler.IsRewarded(adUnit);
        Ending?.Hide();
        LandscaleAdPopup.Init(localization, adUnit.AppMetadata, _hasPage);
        PortraitAdPopup.Init(localization, adUnit.AppMetadata, _hasPage);
        _adPopup ??= LandscaleAdPopup;
        ChangeVideoSound(true);
        BeginCountdown(adUnitHandler.GetCloseAdButtonShowTimer(adUnit));
        if (adUnit.VideoAd is { HasFilm: true }) return;
        _popupShowTimer = DefaultPopupTimer;
        // There is nothing to wait for.
        if (_closeAdButtonShowTimer <= 0) ShowCloseButton();
    }

    public void DeInit()
    {
        _adUnit = null;
        _adUnitHandler = null;
        _closeAdButtonShowDelay = null;
        _closeAdButtonShowTimer = _popupShowTimer = 0;
        IsPaused = false;
        _shouldSkipNextDeltaTime = false;
        LandscaleAdPopup.Node.Active = PortraitAdPopup.Node.Active = false;
    }

    /// <summary>The film begins. It can be closed when it is over, unless whoever opened it has a time of their own, and that is not over.</summary>
    public void OnVideoPlayerPrepared(float length)
    {
        if (_popupShowTimer <= 0) _popupShowTimer = DefaultPopupTimer;
        if (CloseAdButton.Node.Active || _closeAdButtonShowTimer > 0) return;
        float loadingDelay = _adUnitHandler!.GetLoadingDelay(_adUnit!), left = Math.Max(length - loadingDelay, 0);
        _commonSettings.Info("Quarnel.AdWindowControls.SetupCloseAdButtonShowDelay: length = {0}, loadingDelay = {1}, actualLength = {2}",
            length, loadingDelay, left);
        BeginCountdown(MathF.Floor(left));
        if (left < 1) ShowCloseButton();
    }

    /// <summary>What comes now is a card, or the closed curtain.</summary>
    public void OnVideoFinished(bool hasEndCard)
    {
        _isSeen = !hasEndCard || _adUnitHandler!.IsRewarded(_adUnit!);
        TryShowEnding();
    }

    public void SetupPopupForDifferentOrientation(bool isPortrait)
    {
        bool isShowing = _adPopup?.IsShowing == true;
        _adPopup?.Hide();
        _adPopup = isPortrait ? PortraitAdPopup : LandscaleAdPopup;
        if (isShowing) _adPopup.Show();
    }

    public void Update()
    {
        if (_adUnit == null) return;
        ShowProgress();
        CountDown(_shouldSkipNextDeltaTime ? 0 : Time.UnscaledDelta);
        _shouldSkipNextDeltaTime = false;
        if (_popupShowTimer > 0 && (_popupShowTimer -= Time.UnscaledDelta) <= 0 && _adPopup is { IsShowing: false } popup) popup.Show();
        if (!Keys.WasPressed(Key.Escape)) return;
        if (Ending is { Node.Active: true }) Close();
        else if (_isClosableByBackButton) _adUnitHandler!.OnClose(_adUnit, CloseReason.Cancelled);
    }

    protected override void OnCreated()
    {
        CloseAdButton.Clicked += Close;
        DisableSoundButton.Clicked += () => ChangeVideoSound(false);
        EnableSoundButton.Clicked += () => ChangeVideoSound(true);
        if (Ending != null) Ending.Button.Clicked += Close;
        ConsumeAdButton.Clicked += () =>
        {
            if (_hasPage) OpenAdUrl();
            else if (CloseAdButton.Node.Active) Close();
        };
        LandscaleAdPopup.PopupButton.Clicked += OpenAdUrl;
        PortraitAdPopup.PopupButton.Clicked += OpenAdUrl;
    }

    private void Close() => _adUnitHandler?.OnClose(_adUnit!, CloseReason.Completed);

    private void OpenAdUrl() => _adUnitHandler?.OpenAdUrl(_adUnit!);

    private void ChangeVideoSound(bool isEnabled)
    {
        bool hasSound = _adUnit?.VideoAd != null;
        DisableSoundButton.Node.Active = hasSound && isEnabled;
        EnableSoundButton.Node.Active = hasSound && !isEnabled;
        if (!hasSound) return;
        _commonSettings.Info("Quarnel.AdWindowControls.ChangeVideoSound: isEnabled = '{0}'", isEnabled);
        AdVideoPlayer.SetDirectAudioMute(0, !isEnabled);
    }

    private void BeginCountdown(float? seconds)
    {
        if (seconds > LongestWait) seconds = LongestWait;
        _closeAdButtonShowDelay = seconds;
        _closeAdButtonShowTimer = seconds ?? 0;
        _lastProgress = 0;
        CloseAdButton.Node.Active = false;
        ProgressImage.Node.Active = ProgressText.Node.Active = true;
        ProgressImage.FillAmount = 0;
        ProgressText.Text = "";
    }

    private void ShowProgress()
    {
        if (_closeAdButtonShowDelay is not { } delay) return;
        int left = (int)_closeAdButtonShowTimer;
        if (left == _lastProgress) return;
        _lastProgress = left;
        ProgressText.Text = left.ToString(CultureInfo.InvariantCulture);
        ProgressImage.FillAmount = (delay - left) / delay;
    }

    private void CountDown(float seconds)
    {
        if (IsPaused || _closeAdButtonShowTimer <= 0) return;
        _closeAdButtonShowTimer -= seconds;
        if (_closeAdButtonShowTimer <= 0) ShowCloseButton();
    }

    private void ShowCloseButton()
    {
        CloseAdButton.Node.Active = true;
        ProgressImage.Node.Active = ProgressText.Node.Active = false;
        _adUnitHandler!.OnSeen(_adUnit!);
        TryShowEnding();
    }

    private void TryShowEnding()
    {
        if (_isSeen && CloseAdButton.Node.Active) Ending?.Show(_localization, _adUnitHandler!.IsRewarded(_adUnit!));
    }
}
