namespace Tillory.MetaView;

public sealed class MetaProgressRewardWindow : BaseWindow;
