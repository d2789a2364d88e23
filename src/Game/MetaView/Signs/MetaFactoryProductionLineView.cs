using System.Numerics;

namespace Tillory.Common.Meta;

/// <summary>A clock over a workshop that has no tools to be seen. It fills while something is made, and whoever makes it comes out.</summary>
public sealed class MetaFactoryProductionLineView : MetaObjectPart<RuntimeMetaPlacedFactoryState>, IUpdate
{
    /// <summary>Seconds.</summary>
    private const float WayOut = .35f;

    private bool _isWorking;
    private Motion? _way;

    public required Node UiRoot { get; init; }
    public required Image ProductionTimerImage { get; init; }

    /// <summary>Holds the animal that is out while there is work. Null where nobody lives.</summary>
    public Node? WorkingView { get; init; }

    /// <summary>The animal. It eats by the clock of its work, so that everybody sees the same.</summary>
    public FigureView? Animal { get; init; }

    private RuntimeMetaFactoryProductionLineState Line => State.ProductionLineStates[0];
    private bool IsWorking => Line.IsProducing && State.IsActive;

    public void Update()
    {
        UiRoot.Active = IsWorking && Town.BuildManager.IsIdle;
        ProductionTimerImage.FillAmount = Line.ProductionProgress;
        if (Animal != null) Animal.TimeScale = MetaController.MetaGameplaySpeed;
        if (WorkingView != null && Changes(ref _isWorking, IsWorking)) Walk(WorkingView);
    }

    protected override void Begin()
    {
        _isWorking = IsWorking;
        if (WorkingView != null) WorkingView.Active = _isWorking;
        Listen(Line.OnIsProducingChanged, _ => Eat());
        Eat();
        Update();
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
