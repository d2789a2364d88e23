namespace Tillory.MetaView;

/// <summary>Sells buildings, roads and decor of the town.</summary>
public sealed class MetaShopWindow : BaseWindow;
