namespace Tillory.Common.Meta;

/// <summary>
/// Gives everybody who sets out a figure, and has it back when they have left. The looks take turns, and those that fewest have who go to the same place
/// come first, so that nobody stands behind their own copy. Of those who look the same, whoever has rested longest goes next.
/// </summary>
public sealed class MetaCharacterPool : BaseTownComponent
{
    private readonly Dictionary<MetaActiveCharacterView, Look> _looks = [];
    private List<Look> _couriers = [], _customers = [];

    /// <summary>So many are ready before they are needed.</summary>
    public int InitialCourierPoolSize { get; init; } = 10;

    /// <inheritdoc cref="InitialCourierPoolSize"/>
    public int InitialCustomerPoolSize { get; init; } = 10;

    /// <summary>Somebody can be seen from now on.</summary>
    public EventBus<MetaActiveCharacterView> OnMetaActiveCharacterViewCreated { get; } = new();

    public MetaActiveCharacterView Take(RuntimeMetaActiveCharacterState character, MetaCommonComponents town)
    {
        Look look = TakeTurn(character.IsDelivering, town, character.DestinationId);
        if (!look.Resting.TryDequeue(out MetaActiveCharacterView? view)) view = Create(look, town);
        view.Node.Active = true;
        view.Init(character, town);
        OnMetaActiveCharacterViewCreated.Fire(view);
        return view;
    }

    public void Return(MetaActiveCharacterView view)
    {
        // A guest may have sat in a café that is gone with all its seats.
        if (view.IsDestroyed) return;
        view.Deinit();
        Rest(view);
    }

    protected override void InitInternal(MetaCommonComponents town)
    {
        for (int i = 0; i < InitialCourierPoolSize; i++) Rest(Create(TakeTurn(isCourier: true, town), town));
        for (int i = 0; i < InitialCustomerPoolSize; i++) Rest(Create(TakeTurn(isCourier: false, town), town));
    }

    private Look TakeTurn(bool isCourier, MetaCommonComponents town, string destination = "")
    {
        ref List<Look> looks = ref isCourier ? ref _couriers : ref _customers;
        if (looks.Count == 0)
            looks = [.. (isCourier ? town.Templates.MetaCourierTemplates : town.Templates.MetaCustomerTemplates).Select(static look => new Look(look))];
        Look next = looks.MinBy(look => CountOnTheWay(look, destination))!;
        looks.Remove(next);
        looks.Add(next);
        return next;
    }

    private int CountOnTheWay(Look look, string destination) =>
        _looks.Count(other => other.Value == look && other.Key.CharacterState?.DestinationId == destination);

    private void Rest(MetaActiveCharacterView view)
    {
        view.Node.Active = false;
        _looks[view].Resting.Enqueue(view);
    }

    private MetaActiveCharacterView Create(Look look, MetaCommonComponents town)
    {
        MetaActiveCharacterView view = look.Template.Create<MetaActiveCharacterView>(town.NpcParent)!;
        _looks[view] = look;
        return view;
    }

    private sealed record Look(Template Template)
    {
        public Queue<MetaActiveCharacterView> Resting { get; } = [];
    }
}
