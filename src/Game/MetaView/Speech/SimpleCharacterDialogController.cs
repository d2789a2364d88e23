namespace Tillory.Common.Meta;

/// <summary>Says the same things at any time.</summary>
public class SimpleCharacterDialogController : BaseMetaDialogController, IMetaObjectPart
{
    /// <summary>The id of the first line: "Meta.Dialogs.Random.Courier.Message_0".</summary>
    [TextId] public required string Lines { get; init; }

    protected sealed override string FirstLine => Lines;

    /// <summary>For who lives at a building.</summary>
    public virtual void Init(PlaceableMetaObject thing, MetaCommonComponents town) => Init(town);
}
