namespace Tillory.Common.Meta;

/// <summary>Keeps the dust and the hammers that cover a house while it becomes another one. There is enough for a few of them at a time.</summary>
public sealed class MetaBuildingAnimationControllerPool : GameComponent
{
    private readonly Stack<MetaBuildingAnimationController> _unused = new();

    public required Template ControllerTemplate { get; init; }

    /// <summary>A repair may take several at once, while others still cover houses that were finished together.</summary>
    public int Size { get; init; } = 6;

    public bool CanGetMetaBuildingAnimationControllers(int amount) => _unused.Count >= amount;

    /// <summary>Empty, after saying so, when there are too few.</summary>
    public MetaBuildingAnimationController[] GetMetaBuildingAnimationControllers(int amount)
    {
        if (!CanGetMetaBuildingAnimationControllers(amount))
        {
            Log.TraceError(FarmLogTag.Behaviour, this, "Unexpected scenario: not enough unused MetaRestorationAnimationControllers");
            return [];
        }
        var taken = new MetaBuildingAnimationController[amount];
        for (int i = 0; i < amount; i++) taken[i] = _unused.Pop();
        return taken;
    }

    public void ReturnToPool(MetaBuildingAnimationController controller)
    {
        if (_unused.Contains(controller))
        {
            Log.TraceErrorFormat(FarmLogTag.Behaviour, this, "The controller '{0}' is in the pool already", controller.Node.Name);
            return;
        }
        controller.Disable();
        controller.Node.SetParent(Node, keepWorldPlace: false);
        _unused.Push(controller);
    }

    protected override void OnCreated()
    {
        for (int i = 0; i < Size; i++) ReturnToPool(ControllerTemplate.Create(Node).Get<MetaBuildingAnimationController>()!);
    }
}
