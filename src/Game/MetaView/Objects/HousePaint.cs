namespace Tillory.Common.Meta;

/// <summary>Neighbours paint their houses differently. Each keeps its colours as long as it stands, in every later game too.</summary>
public sealed class HousePaint : MetaObjectPart<BaseRuntimeMetaPlacedObjectState>
{
    public required SpriteView Picture { get; init; }
    [NotNullOrEmptyCollection] public required List<Sprite> Looks { get; init; }

    protected override void Begin() => Picture.Sprite = Looks[State.Id[^1] % Looks.Count];
}
