namespace Tillory.MainMenu;

/// <summary>The player closes a starter pack that will not come back.</summary>
[WindowContent(WindowContentType.StarterPack)]
public sealed class StarterPackWarningWindow : OfferWarningWindow;
