namespace Tillory.MetaView;

public sealed class MetaRegionUnlockWindow : BaseWindow;
