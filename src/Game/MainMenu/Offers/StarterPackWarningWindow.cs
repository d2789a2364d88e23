namespace Tillory.MainMenu;

/// <summary>The player closes a starter pack that will not come back.</summary>
public sealed class StarterPackWarningWindow : OfferWarningWindow;
