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
        ConditionType.CheckParentStateId => Thing?.Id == CheckId,
        ConditionType.CheckParentMarketStateHasStoredCoins => Thing is RuntimeMetaPlacedMarketState { OrderLogic.StoredCoins: > 0 },
        _ => true,
    };

    private BaseRuntimeMetaPlacedObjectState? Thing => Node.GetAbove<PlaceableMetaObject>()?.ObjectState;

    public static MetaTutorialCameraPosition? Find(string id) => Instances.Find(place => place.Id == id && place.CanUseForTutorial);

    protected override void OnEnabled() => Instances.Add(this);

    protected override void OnDisabled() => Instances.Remove(this);
}
