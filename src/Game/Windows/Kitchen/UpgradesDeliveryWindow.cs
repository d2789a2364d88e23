using System.Numerics;

namespace Tillory.Economy;

/// <summary>
/// Hands over machines: those that were upgraded, or those that are new. The player signs for them, and they fly to where the next level begins.
/// </summary>
[WindowContent(WindowContentType.FarmUpgrades)]
public sealed class UpgradesDeliveryWindow : BaseWindow
{
    private const float ContentHideDelay = .5f, ContentHideTime = .25f;
    private const float GatherTime = .2f, GatherStep = -180;
    private const float BounceStrength = .1f, BounceTime = .7f, BounceElasticity = 5;
    private const int BounceVibrato = 8;

    private Motion? _flights, _bounce;
    private BaseWindowsHelper? _windows;

    /// <summary>Nothing covers the button to which the machines fly.</summary>
    private bool _showFlyAnim;

    public required Button ClaimButton { get; init; }
    public required Node ContentRoot { get; init; }
    public required FigureGraphic PenAnimation { get; init; }

    [AnimationName(nameof(PenAnimation))]
    public required string PenAnimationName { get; init; }

    public required SoundClip SignSound { get; init; }

    /// <summary>Where the cards stand. The first that has a card for every machine is used.</summary>
    public required List<Node> Layouts { get; init; }

    /// <summary>How wide the window is for each of them.</summary>
    public required List<float> ContentWidths { get; init; }

    /// <summary>Where the machines fly, above everything else. Until they have arrived it keeps taps away from the scene.</summary>
    public required Node FlyRoot { get; init; }

    /// <summary>One for each machine that can be shown.</summary>
    public required List<UpgradesDeliveryFlyAnim> FlyAnims { get; init; }

    /// <summary>Its first point goes to where the machines gather, its last one to where they fly.</summary>
    public required BezierCurvePath FlyAnimPath { get; init; }

    /// <summary>Each machine takes off in a shower of them.</summary>
    public required ParticleSystem Sparks { get; init; }

    public void Init(IReadOnlyList<string> upgradeNames, BaseWindowsHelper windows, GameState state)
    {
        _windows = windows;
        _showFlyAnim = windows.ActiveWindowsCount == 0;
        ContentRoot.Active = true;
        ContentRoot.LocalScale = Vector2.One;
        PenAnimation.Player.Play("wait");
        string farmName = state.ProgressController.NextRegularLevelId.FarmName;
        FarmUpgradeSpriteSetup? icons = state.SpriteSetupController.GetFarmSpriteSetup(farmName);
        int fitting = Layouts.FindIndex(layout => layout.Children.Count >= upgradeNames.Count);
        if (fitting < 0)
        {
            Log.TraceErrorFormat(FarmLogTag.Behaviour, this, "Not enough delivery items to show pending deliveries, need {0}", upgradeNames.Count);
            fitting = Layouts.Count - 1;
        }
        Node layout = Layouts[fitting];
        ContentRoot.AddRect().Width = ContentWidths[fitting];
        foreach (Node other in Layouts) other.Active = other == layout;
        for (int i = 0; i < layout.Children.Count; i++)
        {
            var item = layout.Children[i].Get<UpgradesDeliveryWindowItem>()!;
            if (i >= upgradeNames.Count)
            {
                item.Deinit();
                continue;
            }
            item.Init(farmName, upgradeNames[i],
                icons?.GetUpgradeIcon(upgradeNames[i], state.UpgradesController.GetCurUpgradeLevel(farmName, upgradeNames[i]), state.UpgradesController),
                state.UpgradesController);
            if (i < FlyAnims.Count) FlyAnims[i].Init(item);
            else Log.TraceErrorFormat(FarmLogTag.Behaviour, this, "UpgradesDeliveryWindow.InitItemAndFlyAnim: not enough FlyAnims, need '{0}'", i);
        }
        Listen(ClaimButton, OnClaim);
        Controller.Show();
    }

    public override void OnHide()
    {
        if (RunningLesson.Is(ManuallyStartedTutorialNames.FarmUpgradesShop) && _windows is { } windows)
        {
            _windows = null;
            windows.HideAllWindows(false);
        }
        else base.OnHide();
    }

    public override void Deinit()
    {
        _windows = null;
        _flights?.Kill();
        foreach (UpgradesDeliveryFlyAnim anim in FlyAnims) anim.Deinit();
        FlyRoot.Active = false;
        PenAnimation.Player.Clear();
    }

    private void OnClaim()
    {
        StopListening();
        SoundHelper.PlayUi(SignSound);
        PenAnimation.Player.Play(PenAnimationName).Completed += OnSigned;
    }

    private void OnSigned()
    {
        EventManager.Fire(new UpgradeDeliverySigned());
        Node? target = _showFlyAnim ? _windows?.CommonUi?.PlayButtonRoot : null;
        if (target == null)
        {
            OnHide();
            return;
        }
        FlyRoot.Active = true;
        _flights = Motion.Sequence(Node);
        Vector3 gather = Layouts.Find(static layout => layout.Active)!.Children[0].Get<UpgradesDeliveryWindowItem>()!.UpgradeIcon.Node.Position;
        FlyAnimPath.CurvePoints[^1].Node.Position = target.Position;
        foreach ((int index, UpgradesDeliveryFlyAnim anim) in FlyAnims.Where(static anim => anim.IsInit).Index())
        {
            // They gather in a column, and fly off one close behind the other.
            FlyAnimPath.CurvePoints[0].Node.Position = gather + new Vector3(0, index * GatherStep * Node.WorldScale.Y, 0);
            _flights.At(0, anim.PlayFlyAnim(index, FlyAnimPath, GatherTime, TakeOff).Then(() => Bounce(target)));
        }
        _flights.At(GatherTime, _windows!.LiftBackground)
            .At(ContentHideDelay, ContentRoot.ScaleTo(0, ContentHideTime))
            .OnDone(OnHide);
    }

    private void TakeOff(Node icon)
    {
        Sparks.Node.Position = icon.Position;
        Sparks.Play();
    }

    /// <summary>Machines arrive in quick succession. A bounce that began within another would leave the button larger than it was.</summary>
    private void Bounce(Node target)
    {
        _bounce?.CompleteSilently();
        _bounce = target.PunchScale(new Vector2(BounceStrength), BounceTime, BounceVibrato, BounceElasticity);
    }
}
