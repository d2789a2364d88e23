namespace Tillory.Events.Windows;

public sealed class EndlessGameplayEventWindow : BaseWindow;
