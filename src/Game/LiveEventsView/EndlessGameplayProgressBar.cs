using System.Numerics;

namespace Tillory.Events.Windows;

/// <summary>How far suns have filled the chest, with a gift at each stage on the way.</summary>
public sealed class EndlessGameplayProgressBar : WindowPart
{
    private const string SunsCounterTextFormat = "{0}<size=80%>/</size>{1}";

    private EndlessGameplayController _endless = null!;

    public required Slider ProgressBar { get; init; }
    public required Label SunsCounterText { get; init; }

    /// <summary>One for each stage but the last, which is the chest.</summary>
    public required List<Image> GiftIcons { get; init; }

    public required FigureGraphic ChestFront { get; init; }
    public required FigureGraphic ChestBack { get; init; }

    /// <summary>The chest's looks, one for each stage.</summary>
    public required List<string> IntermediateSkins { get; init; }

    [AnimationName(nameof(ChestFront))] public required string IntermediateIdleAnimationName { get; init; }
    [AnimationName(nameof(ChestFront))] public required string IntermediateChangeAnimationName { get; init; }
    [AnimationName(nameof(ChestFront))] public required string FinalWorkAnimationName { get; init; }

    /// <summary>Sparks and little suns that fly out of the chest.</summary>
    public required ParticleSystem IntermediateShineFx { get; init; }

    /// <summary>One for each of <see cref="IntermediateSkins"/>. They mix with golden ones.</summary>
    public required List<Sprite> Sparks { get; init; }

    public required ChestGlow IntermediateGlowFx { get; init; }

    /// <summary>Seconds.</summary>
    public float GiftIconFadeDuration { get; init; } = 1;

    /// <summary>Seconds after the chest has begun to swell.</summary>
    public float IntermediateShineStart { get; init; } = .5f;

    /// <inheritdoc cref="IntermediateShineStart"/>
    public float IntermediateGlowStart { get; init; } = .5f;

    public void Init(EndlessGameplayController endless)
    {
        _endless = endless;
        IntermediateShineFx.Clear();
        IntermediateGlowFx.Clear();
        Listen(endless.OnSunsChanged, Show);
        Show();
    }

    /// <summary>The chest gives what this stage has filled it with.</summary>
    public async Task PlayAdvanceAnim(CancellationToken cancel)
    {
        string animation = _endless.IsLastStage ? FinalWorkAnimationName : IntermediateChangeAnimationName;
        if (!_endless.IsLastStage && _endless.CurStageIndex < GiftIcons.Count) GiftIcons[_endless.CurStageIndex].FadeTo(0, GiftIconFadeDuration);
        ChestFront.Player.Play(animation);
        ChestBack.Player.Play(animation);
        IntermediateShineFx.Sprites = [Sparks[0], Sparks[Math.Min(_endless.CurStageIndex, Sparks.Count - 1)]];
        Motion.Sequence(this).Wait(IntermediateShineStart).Then(IntermediateShineFx.Play);
        IntermediateGlowFx.Play(IntermediateGlowStart);
        await Frames.Delay(ChestFront.Figure?.FindAnimation(animation)?.Duration ?? 0, cancel);
    }

    private void Show()
    {
        int[] stages = _endless.CurPumpkinStagesSuns;
        int total = _endless.CurPumpkinTotalSuns;
        ProgressBar.Value = total > 0 ? Math.Clamp(_endless.Suns / (float)total, 0, 1) : 0;
        SunsCounterText.Text = string.Format(null, SunsCounterTextFormat, _endless.Suns, total);
        if (GiftIcons.Count < stages.Length - 1)
            Log.TraceErrorFormat(FarmLogTag.Behaviour, this, "EndlessGameplayProgressBar.UpdateView: not enough gift icons. Need {0}, have {1}",
                stages.Length - 1, GiftIcons.Count);
        foreach ((int index, Image icon) in GiftIcons.Index())
        {
            icon.Node.Active = index >= _endless.CurStageIndex && index < stages.Length - 1;
            if (!icon.Node.Active) continue;
            icon.Alpha = 1;
            UiRect rect = icon.Node.AddRect();
            rect.AnchorMin = rect.AnchorMax = new Vector2(stages[index] / (float)total, .5f);
        }
        ChestFront.Player.Skin = ChestBack.Player.Skin = IntermediateSkins[Math.Min(_endless.CurStageIndex, IntermediateSkins.Count - 1)];
        ChestFront.Player.Play(IntermediateIdleAnimationName, loop: true);
        ChestBack.Player.Play(IntermediateIdleAnimationName, loop: true);
    }
}
