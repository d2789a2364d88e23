namespace Tillory.MetaView;

[WindowContent(WindowContentType.Meta)]
public sealed class MetaBuildingSkipConfirmationWindow : BaseWindow;
