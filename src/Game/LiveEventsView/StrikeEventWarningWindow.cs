namespace Tillory.Events.Windows;

/// <summary>The player is about to give up a level of the event.</summary>
[WindowContent(WindowContentType.StrikeFarm)]
public sealed class StrikeEventWarningWindow : BaseWindow;
