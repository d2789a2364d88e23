namespace Tillory.MetaView;

public sealed class MetaBuildingSkipConfirmationWindow : BaseWindow;
