namespace Tillory.MainMenu;

/// <summary>Gives rewards for watching ads.</summary>
[WindowContent(WindowContentType.MainMenu)]
public sealed class MainMenuAdWindow : BaseWindow;
