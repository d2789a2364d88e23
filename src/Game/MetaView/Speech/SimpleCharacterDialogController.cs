namespace Tillory.Common.Meta;

/// <summary>Says the same things at any time.</summary>
public class SimpleCharacterDialogController : BaseMetaDialogController, IMetaObjectPart
{
    private const string RandomDialogTextIdPrefixTemplate = "Meta.Dialogs.Random.{0}.Message_";

    /// <summary>Whose lines they are.</summary>
    [TextId(RandomDialogTextIdPrefixTemplate + "0")] public required string DialogCharacterType { get; init; }

    protected sealed override string RandomDialogTextIdPrefix => string.Format(null, RandomDialogTextIdPrefixTemplate, DialogCharacterType);

    /// <summary>For who lives at a building.</summary>
    public virtual void Init(PlaceableMetaObject thing, MetaCommonComponents town) => Init(town);
}
