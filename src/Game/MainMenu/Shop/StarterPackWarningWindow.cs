using Tillory.Ui;

namespace Tillory.MainMenu;

/// <summary>The player closes an offer that will not come back.</summary>
public sealed class StarterPackWarningWindow : BaseWindow;
