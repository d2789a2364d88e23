namespace Tillory.Behaviour.Gameplay.Windows;

/// <summary>Shows what the level asks for, on a ribbon that unrolls from the left and rolls up to the right. Each tap hurries it.</summary>
[WindowContent(WindowContentType.Farm)]
public sealed class FarmRibbonWindow : BaseWindow
{
    private const float SlideTime = .5f, FadeTime = .5f, FadeStart = .3f, Overhang = 150;

    private Motion? _spawn, _hide;
    private float _width = -1;

    /// <summary>The ribbon. It is as wide as the window, and a little more on both sides.</summary>
    public required Image Background { get; init; }

    public required Image HeaderImage { get; init; }
    public required CanvasGroup GoalCanvasGroup { get; init; }
    public required CanvasGroup HeaderCanvasGroup { get; init; }

    /// <summary>Covers the whole window.</summary>
    public required Button HideButton { get; init; }

    public required Image LevelTargetIcon { get; init; }
    public required Label LevelTargetText { get; init; }
    public required LocaleTextDynamic LevelTargetDescText { get; init; }
    public required Node LimitRoot { get; init; }
    public required Image LimitIcon { get; init; }
    public required LocaleTextDynamic LimitDescText { get; init; }
    public required Sprite NormalBackground { get; init; }
    public required Sprite HardBackground { get; init; }
    public required Sprite SuperHardBackground { get; init; }
    public Color NormalHeaderColor { get; init; } = Color.White;
    public Color HardHeaderColor { get; init; } = Color.White;
    public Color SuperHardHeaderColor { get; init; } = Color.White;

    private UiRect Ribbon => Background.Node.AddRect();

    public void Init(BaseCurLevelInfoProvider level)
    {
        (Background.Sprite, HeaderImage.Color) = level.DifficultyGrade switch
        {
            LevelDifficultyGrade.Superhard => (SuperHardBackground, SuperHardHeaderColor),
            LevelDifficultyGrade.Hard => (HardBackground, HardHeaderColor),
            _ => (NormalBackground, NormalHeaderColor),
        };
        SetGoal(level, level.SharedSpriteSetup);
        Listen(HideButton, OnHideClick);
        SlideIn();
        Controller.Show();
    }

    public override void Deinit()
    {
        _spawn?.Kill();
        _hide?.Kill();
        _spawn = _hide = null;
    }

    private void SetGoal(BaseCurLevelInfoProvider level, SharedSpriteSetup sprites)
    {
        LevelTargetDescText.SetText("Gameplay.FarmRibbonWindow.TargetDesc." + level.LevelTargetType.ConvertToString());
        LevelTargetIcon.Sprite = sprites.GetLevelTargetFlatSprite(level.LevelTargetType);
        LevelTargetText.Text = level.LevelTargetCount.ToString();
        bool hasLimit = level.LevelLimits.Count > 0;
        LimitRoot.Active = hasLimit;
        if (!hasLimit) return;
        if (level.LevelLimits.Count > 1)
            Log.TraceError(FarmLogTag.Behaviour, this, "FarmRibbonWindow.Init: unsupported scenario, more than one limit on level");
        LimitDescText.SetText("Gameplay.FarmRibbonWindow.LimitDesc." + level.LevelLimits[0].ConvertToString());
        LimitIcon.Sprite = sprites.GetLevelLimitFlatSprite(level.LevelLimits[0]);
    }

    private void SlideIn()
    {
        GoalCanvasGroup.Alpha = HeaderCanvasGroup.Alpha = 0;
        if (_width < 0) _width = Ribbon.Width;
        Ribbon.OffsetMin = Ribbon.OffsetMin with { X = -Overhang };
        Ribbon.OffsetMax = Ribbon.OffsetMax with { X = -Overhang - _width };
        _spawn = Motion.Sequence(this)
            .At(0, Ribbon.OffsetMaxTo(Ribbon.OffsetMax with { X = Overhang }, SlideTime))
            .At(FadeStart, GoalCanvasGroup.FadeTo(1, FadeTime))
            .At(FadeStart, HeaderCanvasGroup.FadeTo(1, FadeTime));
    }

    private void SlideOut() => _hide = Motion.Sequence(this)
        .Then(GoalCanvasGroup.FadeTo(0, FadeTime))
        .At(FadeTime, Ribbon.OffsetMinTo(Ribbon.OffsetMin with { X = _width - Overhang }, SlideTime))
        .At(FadeTime, HeaderCanvasGroup.FadeTo(0, FadeTime))
        .OnDone(OnHide);

    private void OnHideClick()
    {
        if (_spawn is { IsActive: true } spawn) spawn.Complete();
        else if (_hide is { IsActive: true } hide) hide.Complete();
        else SlideOut();
    }
}
