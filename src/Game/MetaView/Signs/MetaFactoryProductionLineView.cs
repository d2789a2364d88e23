using System.Numerics;

namespace Tillory.Common.Meta;

/// <summary>
/// Shows how far the work of one line is, at a building in which one sees nobody work: a clock fills, a picture follows the other, and whoever works
/// comes out. It sleeps until its <see cref="MetaFactoryView"/> gives it a line.
/// </summary>
public sealed class MetaFactoryProductionLineView : GameComponent, IUpdate
{
    /// <summary>Seconds.</summary>
    private const float WayOut = .35f;

    private RuntimeMetaFactoryProductionLineState _productionLineState = null!;
    private RuntimeMetaPlacedFactoryState _factory = null!;
    private MetaBuildManager _buildManager = null!;
    private bool _isWorking;
    private Motion? _way;

    public MetaFactoryProductionLineView() => Enabled = false;

    /// <summary>Holds the clock.</summary>
    public Node? UiRoot { get; init; }

    public Image? ProductionTimerImage { get; init; }

    /// <summary>Shows one of <see cref="BaseProgressAnimationSprites"/> while there is work.</summary>
    public SpriteView? BaseProgressAnimationSpriteRenderer { get; init; }

    /// <summary>From the beginning of the work to its end.</summary>
    public List<Sprite> BaseProgressAnimationSprites { get; init; } = [];

    /// <summary>Whoever is out while there is work. Null where nobody lives.</summary>
    public Node? BaseWorkingView { get; init; }

    /// <summary>Seen in their place while there is no work.</summary>
    public Node? BaseIdleView { get; init; }

    /// <summary>The animal. It eats by the clock of its work, so that everybody sees the same.</summary>
    public FigureView? Animal { get; init; }

    private bool IsWorking => _productionLineState.IsProducing && _factory.IsActive;

    public void Init(RuntimeMetaFactoryProductionLineState line, RuntimeMetaPlacedFactoryState factory, MetaBuildManager buildManager)
    {
        _productionLineState = line;
        _factory = factory;
        _buildManager = buildManager;
        Enabled = true;
        _isWorking = IsWorking;
        if (BaseWorkingView != null) BaseWorkingView.Active = _isWorking;
        if (BaseIdleView != null) BaseIdleView.Active = !_isWorking;
        Listen(line.OnIsProducingChanged, _ => Eat());
        Eat();
        Update();
    }

    public void Update()
    {
        if (UiRoot != null) UiRoot.Active = IsWorking && _buildManager.IsIdle;
        if (ProductionTimerImage != null) ProductionTimerImage.FillAmount = _productionLineState.ProductionProgress;
        if (BaseProgressAnimationSpriteRenderer != null) BaseProgressAnimationSpriteRenderer.Sprite = FindProgressSprite();
        if (Animal != null) Animal.TimeScale = MetaController.MetaGameplaySpeed;
        if (Changes(ref _isWorking, IsWorking)) Walk();
    }

    public override void CheckDescription()
    {
        if (BaseProgressAnimationSpriteRenderer != null && BaseProgressAnimationSprites.Count == 0)
            Log.TraceError(FarmLogTag.Behaviour, this, "There is a place for pictures of the progress, but BaseProgressAnimationSprites has none");
    }

    private Sprite? FindProgressSprite()
    {
        if (!_productionLineState.IsProducing) return null;
        int reached = (int)MathF.Ceiling(_productionLineState.ProductionProgress * BaseProgressAnimationSprites.Count) - 1;
        return BaseProgressAnimationSprites[Math.Max(reached, 0)];
    }

    private void Eat()
    {
        if (Animal is not { } animal || !_productionLineState.IsProducing) return;
        animal.Player.Play(animal.Animation, loop: true);
        animal.Player.Advance(_productionLineState.ProductionTimer);
    }

    private void Walk()
    {
        if (BaseIdleView != null) BaseIdleView.Active = !_isWorking;
        if (BaseWorkingView is not { } animal) return;
        _way?.Kill();
        if (_isWorking && !animal.Active) animal.LocalScale = Vector2.Zero;
        animal.Active = true;
        _way = _isWorking ? animal.ScaleTo(1, WayOut) : animal.ScaleTo(0, WayOut).OnDone(() => animal.Active = false);
    }
}
