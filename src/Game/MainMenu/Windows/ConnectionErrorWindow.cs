using Tillory.Ui;

namespace Tillory.MainMenu;

/// <summary>Something could not be loaded; offers another try.</summary>
public sealed class ConnectionErrorWindow : BaseWindow;
