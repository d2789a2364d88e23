namespace Tillory.MetaView;

/// <summary>Sells buildings, roads and decor of the town.</summary>
[WindowContent(WindowContentType.Meta)]
public sealed class MetaShopWindow : BaseWindow;
