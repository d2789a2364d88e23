using System.Numerics;

namespace Tillory.Tutorial;

/// <summary>A place of the town that lessons show. Several may have the same name: then it depends on the thing that a place belongs to.</summary>
public sealed class MetaTutorialCameraPosition : GameComponent
{
    private static readonly List<MetaTutorialCameraPosition> Instances = [];

    public enum ConditionType
    {
        None,

        /// <summary>It belongs to the thing that is called <see cref="CheckId"/>.</summary>
        CheckParentStateId,

        /// <summary>It belongs to a market where coins wait.</summary>
        CheckParentMarketStateHasStoredCoins,
    }

    public required string Id { get; init; }
    public ConditionType Condition { get; init; }
    public string CheckId { get; init; } = "";

    /// <summary>From this object to the middle of what is to be seen.</summary>
    public Vector2 Offset { get; init; }

    /// <summary>How much of the town around that is to be seen whole, clear of the menu and of whoever speaks.</summary>
    public Vector2 Size { get; init; }

    public Rect Area => new(Node.Position.X + Offset.X - Size.X / 2, Node.Position.Y + Offset.Y - Size.Y / 2, Size.X, Size.Y);

    private bool CanUseForTutorial => Condition switch
    {
        ConditionType.CheckParentStateId => FindThing()?.Id == CheckId,
        ConditionType.CheckParentMarketStateHasStoredCoins => FindThing() is { } thing && HasCoins(thing),
        _ => true,
    };

    public static MetaTutorialCameraPosition? Find(string id) => Instances.Find(place => place.Id == id && place.CanUseForTutorial);

    protected override void OnEnabled() => Instances.Add(this);

    protected override void OnDisabled() => Instances.Remove(this);

    private static bool HasCoins(BaseRuntimeMetaPlacedObjectState thing)
    {
        if (thing is RuntimeMetaPlacedMarketState market) return market is { CanAcceptOrders: true, OrderLogic.StoredCoins: > 0 };
        // A café has the same sign over its coins, and no lesson about it.
        if (thing is not RuntimeMetaPlacedFactoryState) Log.TraceErrorFormat(FarmLogTag.Tutorial, "Parent state '{0}' is not market", thing.Type);
        return false;
    }

    private BaseRuntimeMetaPlacedObjectState? FindThing()
    {
        var thing = Node.GetAbove<PlaceableMetaObject>();
        if (thing == null) Log.TraceErrorFormat(FarmLogTag.Tutorial, "No parent PlaceableMetaObject, CheckId '{0}'", CheckId);
        else if (thing.ObjectState == null) Log.TraceErrorFormat(FarmLogTag.Tutorial, "Parent PlaceableMetaObject.ObjectState is null, CheckId '{0}'", CheckId);
        return thing?.ObjectState;
    }
}
