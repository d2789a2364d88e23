namespace Tillory.MetaView;

/// <summary>Shows what the next step of a restoration costs.</summary>
public sealed class MetaRestorationWindow : BaseWindow;
