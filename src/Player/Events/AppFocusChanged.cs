namespace Tillory.Events;

/// <summary>The player looks at another window, or at the game again.</summary>
public readonly record struct AppFocusChanged(bool Focus);
