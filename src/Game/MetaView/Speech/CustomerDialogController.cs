namespace Tillory.Common.Meta;

/// <summary>A neighbour who goes shopping, and talks of that.</summary>
public sealed class CustomerDialogController : BaseMetaDialogController
{
    public required MetaActiveCharacterView CharacterView { get; init; }

    public override bool CanShowRandomDialog => base.CanShowRandomDialog && FirstLine.Length > 0;

    protected override string FirstLine => CharacterView.CharacterState switch
    {
        { IsTransferring: true } => "Meta.Dialogs.Random.Customer.Transferring.Message_0",
        { IsWaitingInQueue: true } => "Meta.Dialogs.Random.Customer.WaitingInQueue.Message_0",
        { IsReturning: true, TransferResourceAmount: > 0 } => "Meta.Dialogs.Random.Customer.Returning.Message_0",
        _ => "",
    };

    /// <summary>What they were saying is over as soon as they do something else.</summary>
    public override void Init(MetaCommonComponents town)
    {
        Listen(CharacterView.CharacterState!.OnCurModeChanged, _ => MetaDialogView.ForceHide());
        base.Init(town);
    }
}
