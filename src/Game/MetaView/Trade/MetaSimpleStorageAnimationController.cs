namespace Tillory.Common.Meta;

/// <summary>Shows how much of some goods there is: a crate comes for each piece, and goes with it. Its object is called after the goods.</summary>
public sealed class MetaSimpleStorageAnimationController : GameComponent, IMetaObjectPart, IUpdate
{
    private readonly List<FigureView> _animations = [];

    public string EmptyAnimationName { get; init; } = "empty";
    public string IdleAnimationName { get; init; } = "idle";

    /// <summary>Empty for what is simply there.</summary>
    public string AppearAnimationName { get; init; } = "appear";

    /// <summary>Empty for what is simply gone.</summary>
    public string DisappearAnimationName { get; init; } = "disappear";

    /// <summary>For places with a look of their own, from the first place on. The others do as usual.</summary>
    public List<string> ExoticIdleAnimationNames { get; init; } = [];

    /// <inheritdoc cref="ExoticIdleAnimationNames"/>
    public List<string> ExoticAppearAnimationNames { get; init; } = [];

    /// <inheritdoc cref="ExoticIdleAnimationNames"/>
    public List<string> ExoticDisappearAnimationNames { get; init; } = [];

    /// <summary>What the building neither needs, makes nor sells has no place there.</summary>
    public void Init(PlaceableMetaObject thing, MetaCommonComponents town)
    {
        if (FindStorage(thing.ObjectState) is { } storage) Init(storage);
        else Node.Active = false;
    }

    public void Init(RuntimeMetaProductionInternalStorage storage)
    {
        if (_animations.Count == 0) Node.GetAllBelow(_animations, inactiveToo: true);
        for (int i = 0; i < _animations.Count; i++) _animations[i].Player.Play(i < storage.ResourceAmount ? IdleNameOf(i) : EmptyAnimationName, loop: true);
        StopListening();
        Listen(storage.OnResourceAmountChanged, OnResourceAmountChanged);
    }

    public void Update()
    {
        foreach (FigureView place in _animations) place.TimeScale = MetaController.MetaGameplaySpeed;
    }

    public override void CheckDescription()
    {
        if (IdleAnimationName.Length == 0 && ExoticIdleAnimationNames.Count == 0) Log.TraceError(FarmLogTag.Behaviour, this, "No idle animation names");
    }

    private RuntimeMetaProductionInternalStorage? FindStorage(BaseRuntimeMetaPlacedObjectState? building) => building switch
    {
        RuntimeMetaPlacedMarketState market => market.InternalStorages.GetValueOrDefault(Node.Name),
        RuntimeMetaPlacedFactoryState factory when factory.ProducingResourceType == Node.Name => factory.ProductionLineStates[0].OutputInternalStorage,
        RuntimeMetaPlacedFactoryState factory => factory.InputInternalStorages.GetValueOrDefault(Node.Name),
        _ => null,
    };

    private string IdleNameOf(int place) => NameOf(place, ExoticIdleAnimationNames, IdleAnimationName);

    private static string NameOf(int place, List<string> exotic, string usual) => place < exotic.Count ? exotic[place] : usual;

    private void OnResourceAmountChanged((int Before, int Now) amount)
    {
        for (int i = Math.Min(amount.Before, _animations.Count) - 1; i >= amount.Now; i--) Disappear(i);
        for (int i = amount.Before; i < Math.Min(amount.Now, _animations.Count); i++)
            Show(i, NameOf(i, ExoticAppearAnimationNames, AppearAnimationName), IdleNameOf(i));
    }

    /// <summary>What is taken away while it still comes was never there.</summary>
    private void Disappear(int place)
    {
        bool isComing = _animations[place].Player.Current?.Name == NameOf(place, ExoticAppearAnimationNames, AppearAnimationName);
        Show(place, isComing ? "" : NameOf(place, ExoticDisappearAnimationNames, DisappearAnimationName), EmptyAnimationName);
    }

    /// <param name="change">Once, before what follows. Empty for none.</param>
    private void Show(int place, string change, string loop)
    {
        FigurePlayer player = _animations[place].Player;
        if (change.Length == 0)
        {
            player.Play(loop, loop: true);
            return;
        }
        player.Play(change);
        player.Queue(loop, loop: true);
    }
}
