namespace Tillory.MainMenu;

/// <summary>The player closes a sale that will not come back.</summary>
public sealed class SaleWarningWindow : OfferWarningWindow;
