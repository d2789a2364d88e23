namespace Tillory.Events.Windows;

/// <summary>The player is about to give up a level of the event.</summary>
public sealed class StrikeEventWarningWindow : BaseWindow;
