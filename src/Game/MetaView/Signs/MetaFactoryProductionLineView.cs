using System.Numerics;

namespace Tillory.Common.Meta;

/// <summary>
/// Shows how far the work of one line is, at a building in which one sees nobody work: a clock fills, a picture follows the other, and whoever works
/// comes out. A building has as many of them as lines.
/// </summary>
public sealed class MetaFactoryProductionLineView : MetaObjectPart<RuntimeMetaPlacedFactoryState>, IUpdate
{
    /// <summary>Seconds.</summary>
    private const float WayOut = .35f;

    private bool _isWorking;
    private Motion? _way;

    /// <summary>Counted from 0. Of a line that the building does not have, nothing is seen.</summary>
    public int LineIndex { get; init; }

    /// <summary>Holds the clock.</summary>
    public Node? UiRoot { get; init; }

    public Image? ProductionTimerImage { get; init; }

    /// <summary>Shows one of <see cref="BaseProgressAnimationSprites"/> while there is work.</summary>
    public SpriteView? BaseProgressAnimationSpriteRenderer { get; init; }

    /// <summary>From the beginning of the work to its end.</summary>
    public List<Sprite> BaseProgressAnimationSprites { get; init; } = [];

    /// <summary>Holds the animal that is out while there is work. Null where nobody lives.</summary>
    public Node? WorkingView { get; init; }

    /// <summary>The animal. It eats by the clock of its work, so that everybody sees the same.</summary>
    public FigureView? Animal { get; init; }

    private RuntimeMetaFactoryProductionLineState Line => State.ProductionLineStates[LineIndex];
    private bool IsWorking => Line.IsProducing && State.IsActive;

    public void Update()
    {
        if (UiRoot != null) UiRoot.Active = IsWorking && Town.BuildManager.IsIdle;
        if (ProductionTimerImage != null) ProductionTimerImage.FillAmount = Line.ProductionProgress;
        if (BaseProgressAnimationSpriteRenderer != null) BaseProgressAnimationSpriteRenderer.Sprite = FindProgressSprite();
        if (Animal != null) Animal.TimeScale = MetaController.MetaGameplaySpeed;
        if (WorkingView != null && Changes(ref _isWorking, IsWorking)) Walk(WorkingView);
    }

    public override void CheckDescription()
    {
        if (BaseProgressAnimationSpriteRenderer != null && BaseProgressAnimationSprites.Count == 0)
            Log.TraceError(FarmLogTag.Behaviour, this, "There is a place for pictures of the progress, but BaseProgressAnimationSprites has none");
    }

    protected override void Begin()
    {
        if (LineIndex >= State.ProductionLineStates.Count)
        {
            Enabled = Node.Active = false;
            return;
        }
        _isWorking = IsWorking;
        if (WorkingView != null) WorkingView.Active = _isWorking;
        Listen(Line.OnIsProducingChanged, _ => Eat());
        Eat();
        Update();
    }

    private Sprite? FindProgressSprite()
    {
        if (!Line.IsProducing) return null;
        int reached = (int)MathF.Ceiling(Line.ProductionProgress * BaseProgressAnimationSprites.Count) - 1;
        return BaseProgressAnimationSprites[Math.Max(reached, 0)];
    }

    private void Eat()
    {
        if (Animal is not { } animal || !Line.IsProducing) return;
        animal.Player.Play(animal.Animation, loop: true);
        animal.Player.Advance(Line.ProductionTimer);
    }

    private void Walk(Node animal)
    {
        _way?.Kill();
        if (_isWorking && !animal.Active) animal.LocalScale = Vector2.Zero;
        animal.Active = true;
        _way = _isWorking ? animal.ScaleTo(1, WayOut) : animal.ScaleTo(0, WayOut).OnDone(() => animal.Active = false);
    }
}
