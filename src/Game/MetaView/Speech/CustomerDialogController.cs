namespace Tillory.Common.Meta;

/// <summary>A neighbour who goes shopping, and talks of that.</summary>
public sealed class CustomerDialogController : BaseMetaDialogController
{
    private RuntimeMetaActiveCharacterState? _character;

    public override bool CanShowRandomDialog => base.CanShowRandomDialog && FirstLine.Length > 0;

    protected override string FirstLine => _character switch
    {
        { IsTransferring: true } => "Meta.Dialogs.Random.Customer.Transferring.Message_0",
        { IsWaitingInQueue: true } => "Meta.Dialogs.Random.Customer.WaitingInQueue.Message_0",
        { IsReturning: true, TransferResourceAmount: > 0 } => "Meta.Dialogs.Random.Customer.Returning.Message_0",
        _ => "",
    };

    /// <summary>What they were saying is over as soon as they do something else.</summary>
    public void Init(RuntimeMetaActiveCharacterState character, MetaCommonComponents town)
    {
        _character = character;
        Listen(character.OnCurModeChanged, _ => MetaDialogView.ForceHide());
        Init(town);
    }
}
