namespace Tillory.Events.Windows;

/// <summary>Tells of the event, from its start to its end.</summary>
[WindowContent(WindowContentType.StrikeMeta)]
public sealed class StrikeEventWindow : BaseWindow;
