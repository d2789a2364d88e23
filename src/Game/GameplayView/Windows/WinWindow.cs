using Tillory.Ui;

namespace Tillory.Behaviour.Gameplay.Windows;

/// <summary>Ends a level that was won.</summary>
public sealed class WinWindow : BaseWindow;
