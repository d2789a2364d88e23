namespace Tillory.MainMenu;

/// <summary>Gives rewards for watching ads.</summary>
public sealed class MainMenuAdWindow : BaseWindow;
