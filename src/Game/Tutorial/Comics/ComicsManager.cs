namespace Tillory.Tutorial;

/// <summary>Plays the opening comic: its film with music, a caption to each picture, and a button for those who know it.</summary>
public sealed class ComicsManager : GameComponent
{
    private CancellationTokenSource? _playing;

    public required ComicsFilm Film { get; init; }
    public required Node Root { get; init; }
    public required Label Text { get; init; }

    /// <summary>Fades with its caption.</summary>
    public required CanvasGroup TextCanvasGroup { get; init; }

    public required Button SkipButton { get; init; }

    /// <summary>The pictures themselves: a tap turns the page.</summary>
    public required Button PageButton { get; init; }

    public required List<TextStep> TextSteps { get; init; }
    public required SoundClip ComicsMusic { get; init; }

    /// <summary>Ends with the film. Skipping cancels it.</summary>
    /// <param name="canStartCheck">The film waits for this.</param>
    public async Task ShowComics(Func<bool>? canStartCheck)
    {
        if (_playing != null)
        {
            Log.TraceError(FarmLogTag.Comics, "CancellationTokenSource already exists");
            return;
        }
        _playing = new CancellationTokenSource();
        CancellationToken cancel = _playing.Token;
        await Frames.Until(() => canStartCheck?.Invoke() ?? true, cancel);
        Root.Active = true;
        Film.Play();
        SoundHelper.PlayMusic(ComicsMusic);
        ShowCaptions(cancel).Forget(this);
        await Frames.Until(() => !Film.IsPlaying, cancel);
    }

    protected override void OnCreated()
    {
        Root.Active = false;
        SkipButton.Clicked += () => _playing?.Cancel();
        PageButton.Clicked += Film.TurnPage;
    }

    protected override void OnDisabled()
    {
        _playing?.Cancel();
        _playing = null;
    }

    private async Task ShowCaptions(CancellationToken cancel)
    {
        for (int i = 0; i < TextSteps.Count; i++)
        {
            TextStep step = TextSteps[i];
            Text.Text = GameState.SafeInstance?.LocaleController.Trans($"Comics.Step_{i}") ?? $"Comics.Step_{i}";
            TextCanvasGroup.Alpha = 0;
            await Fade(step.StartAppearFrame, step.AppearFrame, static share => share, cancel);
            await Fade(step.StartDisappearFrame, step.DisappearFrame, static share => 1 - share, cancel);
        }
    }

    private async Task Fade(uint start, uint end, Func<float, float> alpha, CancellationToken cancel)
    {
        await Frames.Until(() => Film.Frame >= start, cancel);
        while (Film.Frame <= end)
        {
            TextCanvasGroup.Alpha = alpha(Math.Clamp((Film.Frame - (float)start) / (end - start), 0, 1));
            await Frames.Next(cancel);
        }
        TextCanvasGroup.Alpha = alpha(1);
    }

    /// <summary>Between which frames of the film a caption comes, and between which it goes.</summary>
    public sealed class TextStep
    {
        public uint StartAppearFrame { get; init; }
        public uint AppearFrame { get; init; }
        public uint StartDisappearFrame { get; init; }
        public uint DisappearFrame { get; init; }
    }
}
