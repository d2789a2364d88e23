namespace Tillory.Common.Meta;

/// <summary>Gives everybody who sets out a figure, and has it back when they have left. Whoever has rested longest goes next.</summary>
public sealed class MetaCharacterPool : BaseTownComponent
{
    /// <summary>So many couriers, and as many customers, are ready before they are needed.</summary>
    private const int InitialPoolSize = 10;

    private readonly Queue<MetaActiveCharacterView> _couriers = new(), _customers = new();

    /// <summary>Somebody can be seen from now on.</summary>
    public EventBus<MetaActiveCharacterView> OnMetaActiveCharacterViewCreated { get; } = new();

    public MetaActiveCharacterView Take(RuntimeMetaActiveCharacterState character, MetaCommonComponents town)
    {
        if (!GetPool(character.IsDelivering).TryDequeue(out MetaActiveCharacterView? view)) view = Create(character.IsDelivering, town);
        view.Node.Active = true;
        view.Init(character, town);
        OnMetaActiveCharacterViewCreated.Fire(view);
        return view;
    }

    public void Return(MetaActiveCharacterView view)
    {
        // A guest may have sat in a café that is gone with all its seats.
        if (view.IsDestroyed) return;
        bool isCourier = view.CharacterState is { IsDelivering: true };
        view.Deinit();
        Rest(view, isCourier);
    }

    protected override void InitInternal(MetaCommonComponents town)
    {
        foreach (bool isCourier in new[] { true, false })
            while (GetPool(isCourier).Count < InitialPoolSize) Rest(Create(isCourier, town), isCourier);
    }

    private Queue<MetaActiveCharacterView> GetPool(bool isCourier) => isCourier ? _couriers : _customers;

    private void Rest(MetaActiveCharacterView view, bool isCourier)
    {
        view.Node.Active = false;
        GetPool(isCourier).Enqueue(view);
    }

    private static MetaActiveCharacterView Create(bool isCourier, MetaCommonComponents town)
    {
        Node node = isCourier ? town.Templates.GetMetaCourierInstance()! : town.Templates.GetMetaCustomerInstance();
        node.SetParent(town.NpcParent);
        return node.Get<MetaActiveCharacterView>()!;
    }
}
