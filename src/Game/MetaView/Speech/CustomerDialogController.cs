/*
 * Picks the lines a walking neighbour may say from what they are doing at the moment. The current
 * state chooses a text prefix, an empty prefix keeps them silent, and a change of mode hides the
 * bubble.
 */
namespace Tillory.Common.Meta;

/// <summary>A neighbour who goes shopping, and talks of that.</summary>
public sealed class CustomerDialogController : BaseMetaDialogController
{
    private const string RandomDialogTextTransferringIdPrefixTemplate = "Meta.Dialogs.Random.Customer.Transferring.Message_",
        RandomDialogTextWaitingInQueueIdPrefixTemplate = "Meta.Dialogs.Random.Customer.WaitingInQueue.Message_",
        RandomDialogTextReturningIdPrefixTemplate = "Meta.Dialogs.Random.Customer.Returning.Message_";

    public required MetaActiveCharacterView CharacterView { get; init; }

    public override bool CanShowRandomDialog => base.CanShowRandomDialog && RandomDialogTextIdPrefix.Length > 0;

    /// <summary>
    /// The first match wins. Somebody returning with a TransferResourceAmount of 0 falls through to
    /// the empty prefix, so CanShowRandomDialog is false and MetaDialogManager passes them over.
    /// </summary>
    protected override string RandomDialogTextIdPrefix => CharacterView.CharacterState switch
    {
        { IsTransferring: true } => RandomDialogTextTransferringIdPrefixTemplate,
        { IsWaitingInQueue: true } => RandomDialogTextWaitingInQueueIdPrefixTemplate,
        { IsReturning: true, TransferResourceAmount: > 0 } => RandomDialogTextReturningIdPrefixTemplate,
        _ => "",
    };

    /// <summary>What they were saying is over as soon as they do something else.</summary>
    public override void Init(MetaCommonComponents town)
    {
        // CharacterState must be set before this runs, since the listener is attached to it.
        Listen(CharacterView.CharacterState!.OnCurModeChanged, _ => MetaDialogView.ForceHide());
        base.Init(town);
    }
}
