namespace Tillory.MainMenu;

/// <summary>Lets the cards of the shop come one after the other.</summary>
public sealed class ShopAppearAnim : GameComponent
{
    private const float CardTime = .1f, CardDelay = .05f, StartScale = .8f;

    private Motion? _motion;

    /// <summary>Whose children are the cards.</summary>
    public required List<Node> Rows { get; init; }

    public void Play()
    {
        if (_motion is { IsPlaying: true }) return;
        _motion = Motion.Sequence(this);
        float start = 0;
        foreach (CanvasGroup card in Rows.SelectMany(static row => row.Children)
            .Where(static card => card.Active)
            .Select(static card => card.Get<CanvasGroup>())
            .OfType<CanvasGroup>())
        {
            card.Alpha = 0;
            card.Node.LocalScale = new System.Numerics.Vector2(StartScale);
            _motion.At(start, card.FadeTo(1, CardTime)).At(start, card.Node.ScaleTo(1, CardTime));
            start += CardDelay;
        }
    }

    protected override void OnDisabled() => _motion?.CompleteSilently();
}
