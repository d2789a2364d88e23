using System.Numerics;

namespace Tillory.MainMenu;

/// <summary>
/// Somebody who lives on the farm, or in the town: does one thing after the other, takes a few steps now and then, and answers who taps them.
/// </summary>
public sealed class FarmDweller : GameComponent, IClicked
{
    private const float WalkChance = .3f, HopTime = .4f;
    private static readonly Vector2 Hop = new(.04f, .12f);

    private Motion? _walk, _hop;
    private float _home;

    public required IFigure Figure { get; init; }

    [NotNullOrEmptyCollection]
    [AnimationName(nameof(Figure))]
    public required List<string> Pastimes { get; init; }

    [AnimationName(nameof(Figure))]
    public string WalkAnimation { get; init; } = "";

    /// <summary>How far they go to either side; 0 for anyone who stays.</summary>
    public float WalkWidth { get; init; }

    /// <summary>Units a second.</summary>
    public float WalkSpeed { get; init; } = 50;

    /// <summary>What a tap brings, besides a hop.</summary>
    [AnimationName(nameof(Figure))]
    public string AnswerAnimation { get; init; } = "";

    public SoundClip? Voice { get; init; }

    /// <summary>For a player who comes from a won level.</summary>
    [AnimationName(nameof(Figure))]
    public string JoyAnimation { get; init; } = "";

    public void OnClicked(Touch touch)
    {
        if (Voice != null) SoundHelper.PlayUi(Voice);
        _walk?.Kill();
        _hop?.CompleteSilently();
        _hop = Figure.Node.PunchScale(Hop * Figure.Node.LocalScale, HopTime, 4);
        if (AnswerAnimation.Length > 0) Do(AnswerAnimation);
        else GoOn();
    }

    protected override void OnStarted()
    {
        _home = Node.LocalPosition.X;
        bool isJoyful = JoyAnimation.Length > 0 && FarmContext.Instance.LoadingService.Payload is AfterLevelLoadingPayload { LevelResult: true };
        Do(isJoyful ? JoyAnimation : Pastimes[0]);
    }

    private void Do(string animation) => Figure.Player.Play(animation).Completed += GoOn;

    private void GoOn()
    {
        if (WalkWidth > 0 && Chance.Looks.Between(0, 1) < WalkChance) Walk();
        else Do(Pastimes[Chance.Looks.Next(Pastimes.Count)]);
    }

    private void Walk()
    {
        float way = _home + Chance.Looks.Between(-WalkWidth, WalkWidth) - Node.LocalPosition.X;
        Node.LocalScale = new Vector2(MathF.CopySign(Node.LocalScale.X, way), Node.LocalScale.Y);
        Figure.Player.Play(WalkAnimation, loop: true);
        _walk = Node.MoveLocallyTo(new Vector2(Node.LocalPosition.X + way, Node.LocalPosition.Y), MathF.Abs(way) / WalkSpeed).Eased(Ease.Linear).OnDone(GoOn);
    }
}
