namespace Quarnel.AdCommon;

/// <summary>Plays an ad's film, with the game's own sounds silent, and tells when it begins, ends or does neither.</summary>
public sealed class AdVideoPlayer : Component, IUpdate
{
    private AdCommonSettings? _commonSettings;
    private float _timeOut;
    private AdLoader? _loader;
    private bool _isVideoFinished;

    /// <summary>The film has yet to show that it moves.</summary>
    private bool _isWatched;

    private float _videoSafeCheckTimer;

    /// <summary>Nothing more comes of the film. True when it took too long to begin.</summary>
    public event Action<string, bool>? OnError;

    /// <summary>With the seconds it took.</summary>
    public event Action<VideoPlayer, float>? OnPrepared;

    public event Action<VideoPlayer>? OnVideoFinished;

    public required VideoPlayer VideoPlayer { get; init; }

    public bool IsPaused
    {
        get => VideoPlayer.IsPaused;
        set
        {
            if (value)
            {
                _commonSettings?.Info("Quarnel.AdVideoPlayer.IsPaused: pause video");
                VideoPlayer.Pause();
            }
            else if (!_isVideoFinished) VideoPlayer.Play();
            else _commonSettings?.Info("Quarnel.AdVideoPlayer.IsPaused: do nothing, video is finished");
        }
    }

    public bool Validate(AdCommonSettings commonSettings) => this.ValidateReference(commonSettings, VideoPlayer, nameof(VideoPlayer));

    public void Init(AdCommonSettings commonSettings, AdWindowSettings windowSettings, AdLoader loader, VideoAdUnit adUnit)
    {
        _commonSettings = commonSettings;
        _timeOut = windowSettings.VideoPrepareTimeOut;
        _loader = loader;
        _videoSafeCheckTimer = 0;
        _isVideoFinished = false;
        commonSettings.Info("Quarnel.AdVideoPlayer.Init");
        VideoPlayer.Node.Active = _isWatched = adUnit.HasFilm;
        if (!adUnit.HasFilm)
        {
            commonSettings.Info("Quarnel.AdVideoPlayer.Init: no video found");
            return;
        }
        commonSettings.BackgroundMuteCallback?.Invoke(true);
        VideoPlayer.PrepareCompleted += OnVideoPrepared;
        VideoPlayer.EndReached += OnVideoFinishedHandler;
        VideoPlayer.ErrorReceived += OnVideoErrorReceived;
        if (adUnit.VideoClip is { } clip) VideoPlayer.Clip = clip;
        else VideoPlayer.Url = adUnit.VideoUrl;
        commonSettings.Info("Quarnel.AdVideoPlayer.Init: prepare video player (clip = '{0}', url = '{1}')", adUnit.VideoClip, adUnit.VideoUrl);
        VideoPlayer.Prepare();
    }

    public void DeInit()
    {
        _commonSettings?.Info("Quarnel.AdVideoPlayer.DeInit");
        _isWatched = _isVideoFinished = false;
        VideoPlayer.PrepareCompleted -= OnVideoPrepared;
        VideoPlayer.EndReached -= OnVideoFinishedHandler;
        VideoPlayer.ErrorReceived -= OnVideoErrorReceived;
        VideoPlayer.Clip = null;
        VideoPlayer.Node.Active = false;
    }

    /// <summary>Films are heard on track 0.</summary>
    public void SetDirectAudioMute(ushort trackIndex, bool mute)
    {
        if (trackIndex == 0) VideoPlayer.IsMuted = mute;
    }

    public void Update()
    {
        // A film that waits for the player to come back is not late.
        if (!_isWatched || VideoPlayer is { IsPrepared: true, IsPaused: true }) return;
        _isWatched = VideoPlayer.Frame <= 0;
        _videoSafeCheckTimer += Time.UnscaledDelta;
        if (_isWatched && _videoSafeCheckTimer >= _timeOut)
            Fail("Quarnel.AdVideoPlayer.TryPerformVideoSafeCheck: failed to start video in safe time interval, force close window", true);
    }

    private void OnVideoPrepared(VideoPlayer player)
    {
        _commonSettings!.Info("Quarnel.AdVideoPlayer.OnVideoPrepared");
        if (!player.IsPaused) player.Play();
        _loader!.Hide();
        OnPrepared?.Invoke(player, _videoSafeCheckTimer);
    }

    private void OnVideoErrorReceived(VideoPlayer player, string error) => Fail(error, false);

    private void OnVideoFinishedHandler(VideoPlayer player)
    {
        _commonSettings!.Info("Quarnel.AdVideoPlayer.OnVideoFinishedHandler");
        _isVideoFinished = true;
        OnVideoFinished?.Invoke(player);
    }

    private void Fail(string error, bool isTimeout)
    {
        _isWatched = false;
        OnError?.Invoke(error, isTimeout);
    }
}
