using System.Numerics;

namespace Tillory.Service.Loading;

/// <summary>
/// The loading screen. Animals walk in over the old scene, stay walking while the new one is made ready, and walk out to show it. At the start of the game
/// the whole farm comes, with music; later every level has its own animal, and a figure gives a hint.
/// </summary>
public sealed class LoadingAnimationController : ImmortalSingleton<LoadingAnimationController>
{
    /// <summary>On the motions of this screen, which go on when the old scene ends.</summary>
    public const string TweenIdPrefix = "Loading_";

    private const string LoadingSkinsBundleName = "loading_custom";
    private const string LogoAnimationSkin = "tillory";
    private const float ProgressBarAnimDuration = .5f, StartProgressBarDelay = 2.9f, BaseProgressBarDelay = 1.4f, ProgressTime = .1f, AmbienceFade = 1.5f;
    private const int FirstCustomLoadingLevel = 4;

    private readonly List<LoadingAnimationSetup> _animalsAnimations = [];
    private Motion? _anim, _progressAnim;
    private LoadingAnimationSetup? _previousAnimation;
    private CancellationTokenSource? _entrySounds;
    private PictureSet? _putAway;
    private SoundSource _ambience = null!;
    private string _lastHintSkin = "";
    private bool _isAnimationPlaying, _isAnimationsDownloadInProgress;

    public EventBus OnLoadingAnimationStarted { get; } = new();

    public required Node Root { get; init; }

    /// <summary>All that is painted for this screen alone. Its pictures lie in memory only while it is up.</summary>
    public required Node AnimationsRoot { get; init; }

    /// <summary>Swallows taps while the screen is up.</summary>
    public required Node TapBlockRoot { get; init; }

    public required FigureGraphic AnimalAnimation { get; init; }
    public required FigureGraphic GroundAnimation { get; init; }
    public required FigureGraphic LogoAnimation { get; init; }
    public required FigureGraphic HintAnimation { get; init; }

    [SkinName(nameof(HintFigure))]
    public required List<string> HintSkins { get; init; }

    [AnimationName(nameof(HintFigure))]
    public required string HintStartAnim { get; init; }

    [AnimationName(nameof(HintFigure))]
    public required string HintIdleAnim { get; init; }

    [AnimationName(nameof(HintFigure))]
    public required string HintHideAnim { get; init; }

    public required FigureData HintFigure { get; init; }
    public required LoadingAnimationSetup DefaultAnimalEntryAnimation { get; init; }
    public required LoadingAnimationSetup DefaultGroundEntryAnimation { get; init; }
    public required LoadingAnimationSetup DefaultLogoEntryAnimation { get; init; }
    public required LoadingAnimationSetup DefaultAnimalLoadingAnimation { get; init; }
    public required LoadingAnimationSetup DefaultGroundLoadingAnimation { get; init; }
    public required LoadingAnimationSetup DefaultLogoLoadingAnimation { get; init; }
    public required Slider ProgressBar { get; init; }
    public required Node ProgressBarShowPos { get; init; }
    public required Node ProgressBarHidePos { get; init; }

    public List<LoadingAnimationSoundSequenceStep> EntrySoundSequence { get; init; } = [];
    public required SoundClip EntryAnimMusic { get; init; }
    public float EntryAnimMusicDelay { get; init; }

    /// <summary>Heard once when the game starts, and after it <see cref="AmbienceSoundLoop"/> until the first scene opens.</summary>
    public required SoundClip AmbienceSoundNoLoop { get; init; }

    public required SoundClip AmbienceSoundLoop { get; init; }

    /// <summary>Comes in, and ends when the old scene is covered.</summary>
    /// <param name="isEntry">The game has only just started.</param>
    public async Task PlayShowAnim(bool isEntry)
    {
        if (_isAnimationPlaying) throw new InvalidOperationException("Can't play show anim – another anim is already playing");
        TapBlockRoot.Active = true;
        if (_putAway != null) await _putAway.Prepare();
        Root.Active = true;
        PrepareMainAnims(invert: false, isEntry);
        HintAnimation.Node.Active = !isEntry;
        if (!isEntry) ShowHint();
        else PlayEntrySounds();
        ProgressBar.Value = 0;
        await WaitAnimationEnd();
        EndMoves();
        OnLoadingAnimationStarted.Fire();
    }

    /// <summary>Goes away, and ends when the new scene can be seen and touched.</summary>
    public async Task PlayHideAnim(bool isEntry)
    {
        if (_isAnimationPlaying) throw new InvalidOperationException("Can't play hide anim – another anim is already playing");
        Root.Active = true;
        PrepareMainAnims(invert: true, isEntry);
        if (HintAnimation.Node.Active) HintAnimation.Player.Play(HintHideAnim);
        _lastHintSkin = "";
        await WaitAnimationEnd();
        _entrySounds?.Cancel();
        _ambience.Stop(AmbienceFade);
        EndMoves();
        Root.Active = TapBlockRoot.Active = false;
        _putAway = new PictureSet(AnimationsRoot);
        _putAway.PutAway();
    }

    public async Task WaitAnimationEnd() => await Frames.Until(() => !_isAnimationPlaying);

    /// <summary>Fetches more animals for later levels.</summary>
    public void TryStartDownloadAdditionalAnimations(IBundlesLoader<BundleTag> bundlesLoader)
    {
        if (_animalsAnimations.Count > 0 || _isAnimationsDownloadInProgress) return;
        _isAnimationsDownloadInProgress = true;
        bundlesLoader.DownloadBundle(LoadingSkinsBundleName)
            .Then(static bundle => bundle.LoadAllAssetAsync<LoadingAnimationSetup>())
            .Then(_animalsAnimations.AddRange)
            .Recover(static exception => Log.TraceException(exception, important: exception is not BundlesInfoXmlException))
            .Then(() => { _isAnimationsDownloadInProgress = false; });
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        if (Instance != this) return;
        Root.Active = TapBlockRoot.Active = false;
        // A source of its own, for the sounds of the old scene end as soon as this screen covers it.
        _ambience = Node.Add(new SoundSource { Group = MixerGroup.Sound });
        Listen<LoadingProgressChanged>(OnLoadingProgressChanged);
    }

    protected override void OnDestroyed() => _entrySounds?.Cancel();

    private void PrepareMainAnims(bool invert, bool isEntry)
    {
        Vector2 shown = ProgressBarShowPos.AddRect().AnchoredPosition, hidden = ProgressBarHidePos.AddRect().AnchoredPosition;
        UiRect bar = ProgressBar.Node.AddRect();
        _anim?.Complete();
        bar.AnchoredPosition = invert ? shown : hidden;
        float delay = isEntry ? StartProgressBarDelay : BaseProgressBarDelay;
        if (invert) delay = 0;
        _anim = Motion.Sequence(Node).At(delay, bar.MoveTo(invert ? hidden : shown, ProgressBarAnimDuration)).Named(TweenIdPrefix + "anim");

        Start(AnimalAnimation, isEntry ? DefaultAnimalEntryAnimation : GetAnimalAnimation(invert), invert);
        Start(GroundAnimation, isEntry ? DefaultGroundEntryAnimation : DefaultGroundLoadingAnimation, invert);
        Start(LogoAnimation, isEntry ? DefaultLogoEntryAnimation : DefaultLogoLoadingAnimation, invert);
        LogoAnimation.Player.Skin = LogoAnimationSkin;
    }

    private void Start(FigureGraphic figure, LoadingAnimationSetup setup, bool invert)
    {
        string[] names = setup.GetSequence(invert);
        figure.Figure = setup.AnimationAsset;
        figure.Player.Skin = setup.Skin;
        FigureEntry first = figure.Player.Play(names[0], loop: !invert && names.Length == 1);
        for (int i = 1; i < names.Length; i++) figure.Player.Queue(names[i], loop: i == names.Length - 1);
        _isAnimationPlaying = true;
        first.Completed += () => _isAnimationPlaying = false;
    }

    private void ShowHint()
    {
        if (_lastHintSkin.Length == 0) _lastHintSkin = HintSkins[Chance.Looks.Next(HintSkins.Count)];
        HintAnimation.Player.Skin = _lastHintSkin;
        HintAnimation.Player.Play(HintStartAnim);
        HintAnimation.Player.Queue(HintIdleAnim, loop: true);
    }

    /// <summary>A level always has the same animal, and the one that came is the one that goes.</summary>
    private LoadingAnimationSetup GetAnimalAnimation(bool getPrevious)
    {
        if (getPrevious && _previousAnimation != null) return _previousAnimation;
        LevelController levels = GameState.Instance.LevelController;
        LevelId? level = levels.CurLevelId ?? levels.PrevLevelId;
        int number = level is { IsRegular: true } ? level.GlobalIndex : level?.LevelIndex ?? 0;
        bool isDefault = level == null || level.IsRegular && number < FirstCustomLoadingLevel;
        int choice = isDefault ? _animalsAnimations.Count : new Chance((ulong)number).Next(_animalsAnimations.Count + 1);
        return _previousAnimation = choice < _animalsAnimations.Count ? _animalsAnimations[choice] : DefaultAnimalLoadingAnimation;
    }

    private void PlayEntrySounds()
    {
        _entrySounds = new CancellationTokenSource();
        _ambience.Play(AmbienceSoundNoLoop);
        _ambience.PlayAfterwards(AmbienceSoundLoop, loop: true);
        foreach (LoadingAnimationSoundSequenceStep step in EntrySoundSequence) PlayLater(step.DelayInSeconds, () => SoundHelper.PlayUi(step.Sound));
        PlayLater(EntryAnimMusicDelay, () =>
        {
            // The comic's music goes on until the kitchen has its own.
            if (!SoundHelper.IsMusicPlaying) SoundHelper.PlayMusic(EntryAnimMusic);
        });
    }

    private void PlayLater(float delay, Action play)
    {
        CancellationToken cancel = _entrySounds!.Token;
        Play().Forget(this);

        async Task Play()
        {
            await Frames.Delay(delay, cancel);
            play();
        }
    }

    private void OnLoadingProgressChanged(LoadingProgressChanged change)
    {
        _progressAnim?.Complete();
        _progressAnim = ProgressBar.SlideTo(change.NormalizedProgress, ProgressTime).Named(TweenIdPrefix + "progressAnim");
    }

    private void EndMoves()
    {
        _anim?.Complete();
        _progressAnim?.Complete();
    }
}
