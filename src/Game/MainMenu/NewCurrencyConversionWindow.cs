using System.Numerics;

namespace Tillory.MainMenu;

/// <summary>For players from the time of two currencies: what they had turns into coins before their eyes.</summary>
[WindowContent(WindowContentType.CurrencyConversion)]
public sealed class NewCurrencyConversionWindow : BaseWindow
{
    private const float FadeIn = .25f, FadeOut = .5f, OldComes = 1, NewComes = 2.5f, OldGoes = 3;
    private const float LightShrinkTime = 5, LightFadeTime = 4, SmallLight = .8f;

    private Motion? _numbers, _lightSize, _light;
    private OwedReward? _owed;

    public required FigureGraphic Animation { get; init; }

    /// <summary>The rays behind it. It has the same animations.</summary>
    public required FigureGraphic BackAnimation { get; init; }

    [AnimationName(nameof(Animation))]
    public required string InAnimation { get; init; }

    [AnimationName(nameof(Animation))]
    public required string IdleAnimation { get; init; }

    [AnimationName(nameof(Animation))]
    public required string OutAnimation { get; init; }

    public required Label SoftAmountText { get; init; }
    public required Label HardAmountText { get; init; }
    public required Label NewCurrencyAmountText { get; init; }
    public required CanvasGroup TitleContainerCanvasGroup { get; init; }

    /// <summary>Light behind the title. It breathes.</summary>
    public required CanvasGroup TitleBackCanvasGroup { get; init; }

    public required CanvasGroup TapToContinueTextCanvasGroup { get; init; }

    /// <summary>As large as the screen.</summary>
    public required Button ContinueButton { get; init; }

    public void Init(NewCurrencyConversionInfo conversion, OwedReward owed)
    {
        _owed = owed;
        SoftAmountText.Text = $"{conversion.OldSoftAmount}";
        HardAmountText.Text = $"{conversion.OldHardAmount}";
        NewCurrencyAmountText.Text = $"{conversion.NewCurrencyAmount}";
        Controller.Show();
        PlayIn();
    }

    public override void Deinit()
    {
        _numbers?.Kill();
        _lightSize?.Kill();
        _light?.Kill();
        _owed = null;
        Animation.Player.Clear();
        BackAnimation.Player.Clear();
    }

    private void PlayIn()
    {
        SoftAmountText.Alpha = HardAmountText.Alpha = NewCurrencyAmountText.Alpha = TitleContainerCanvasGroup.Alpha = TapToContinueTextCanvasGroup.Alpha = 0;
        _numbers = Motion.Sequence(this)
            .At(0, TitleContainerCanvasGroup.FadeTo(1, FadeIn))
            .At(OldComes, SoftAmountText.FadeTo(1, FadeIn)).At(OldComes, HardAmountText.FadeTo(1, FadeIn))
            .At(NewComes, NewCurrencyAmountText.FadeTo(1, FadeIn))
            .At(OldGoes, SoftAmountText.FadeTo(0, FadeIn)).At(OldGoes, HardAmountText.FadeTo(0, FadeIn));
        PlayLight();
        BackAnimation.Player.Play(InAnimation);
        Animation.Player.Play(InAnimation).Completed += () =>
        {
            Animation.Player.Play(IdleAnimation, loop: true);
            BackAnimation.Player.Play(IdleAnimation, loop: true);
            TapToContinueTextCanvasGroup.FadeTo(1, FadeIn);
            Listen(ContinueButton, PlayOut);
        };
    }

    private void PlayLight()
    {
        TitleBackCanvasGroup.Alpha = 1;
        TitleBackCanvasGroup.Node.LocalScale = Vector2.One;
        _lightSize = Motion.Sequence(this)
            .Then(TitleBackCanvasGroup.Node.ScaleTo(SmallLight, LightShrinkTime).Eased(Ease.InOutSine))
            .Then(TitleBackCanvasGroup.Node.ScaleTo(1, LightShrinkTime).Eased(Ease.InOutSine)).Looped();
        _light = Motion.Sequence(this)
            .Then(TitleBackCanvasGroup.FadeTo(0, LightFadeTime).Eased(Ease.InOutSine))
            .Then(TitleBackCanvasGroup.FadeTo(1, LightFadeTime).Eased(Ease.InOutSine)).Looped();
    }

    private void PlayOut()
    {
        StopListening();
        NewCurrencyAmountText.FadeTo(0, FadeOut);
        TapToContinueTextCanvasGroup.FadeTo(0, FadeOut);
        TitleContainerCanvasGroup.FadeTo(0, FadeOut);
        BackAnimation.Player.Play(OutAnimation);
        Animation.Player.Play(OutAnimation).Completed += () =>
        {
            _owed?.Pay();
            OnHide();
        };
    }
}
