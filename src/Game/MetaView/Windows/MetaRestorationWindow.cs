namespace Tillory.MetaView;

/// <summary>Shows what the next step of a restoration costs.</summary>
[WindowContent(WindowContentType.Meta)]
public sealed class MetaRestorationWindow : BaseWindow;
