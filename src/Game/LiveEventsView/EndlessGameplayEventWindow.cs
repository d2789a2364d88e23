namespace Tillory.Events.Windows;

[WindowContent(WindowContentType.Endless)]
public sealed class EndlessGameplayEventWindow : BaseWindow;
