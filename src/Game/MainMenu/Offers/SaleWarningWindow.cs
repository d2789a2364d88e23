namespace Tillory.MainMenu;

/// <summary>The player closes a sale that will not come back.</summary>
[WindowContent(WindowContentType.Sale)]
public sealed class SaleWarningWindow : OfferWarningWindow;
