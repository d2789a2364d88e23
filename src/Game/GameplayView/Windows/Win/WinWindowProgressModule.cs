using Tillory.Engine;
using Tillory.Ui;

namespace Tillory.Behaviour.Gameplay.Windows;

/// <summary>Presents what the level has brought, on a panel that springs up, and lets it fly to the bar above when the player goes on.</summary>
public sealed class WinWindowProgressModule : GameComponent
{
    private const float SpringTime = .8f, RaysTurnTime = 5, FlyStart = .2f, TitleFadeTime = .25f, FlightTime = 1;

    private static readonly Ease Spring = Ease.Elastic(amplitude: 1.5f);

    private FarmWindowsHelper _windows = null!;
    private OwedReward _reward = null!;
    private Motion? _rays;

    public required Node WindowRoot { get; init; }
    public required LocaleTextDynamic TitleText { get; init; }
    public required CanvasGroup TitleGroup { get; init; }

    /// <summary>Light behind the window's title.</summary>
    public required Node TitleRays { get; init; }

    public required ParticleSystem ParticleSystem { get; init; }
    public required Node SoftRoot { get; init; }
    public required Label SoftText { get; init; }

    public void Init(FarmWindowsHelper windows, OwedReward reward)
    {
        (_windows, _reward) = (windows, reward);
        SetupReward();
        WindowRoot.Active = false;
        TitleRays.LocalScale = System.Numerics.Vector2.One;
        _rays = TitleRays.ScaleTo(.8f, RaysTurnTime).Eased(Ease.InOutSine).BackAndForth().OwnedBy(this);
        windows.ShowBalance(this);
    }

    public void Deinit()
    {
        _windows.HideBalance(this);
        _rays?.Kill();
    }

    public Motion PlayShowAnim()
    {
        WindowRoot.LocalScale = default;
        return Motion.Sequence(this)
            .Then(() =>
            {
                WindowRoot.Active = true;
                ParticleSystem.Play();
            })
            .Then(WindowRoot.ScaleTo(1, SpringTime).Eased(Spring));
    }

    /// <summary>The player has got twice as much.</summary>
    public void ShowDoubled()
    {
        SetupReward();
        PlayShowAnim();
    }

    public Motion PlayHideAnim()
    {
        Motion hide = Motion.Sequence(this);
        if (_reward.Info.IsEmpty) return hide;
        return hide.At(FlyStart, () => _windows.CommonUi?.CollectManager.SpawnSoftAuto(_reward.Info.Soft, new(SoftRoot.Position.X, SoftRoot.Position.Y), false))
            .Wait(FlightTime)
            .Then(TitleGroup.FadeTo(0, TitleFadeTime));
    }

    private void SetupReward()
    {
        TitleGroup.Alpha = 1;
        TitleText.SetText("Gameplay.WinWindow.Progress." + (_reward.Info.IsEmpty ? "GoalsTitle" : "RewardTitle"));
        SoftRoot.Active = _reward.Info.Soft > 0;
        SoftText.Text = SoftCurrencyUtils.GetPrettyString(_reward.Info.Soft);
    }
}
