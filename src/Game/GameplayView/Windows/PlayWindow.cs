using Tillory.Ui;

namespace Tillory.Behaviour.Gameplay.Windows;

/// <summary>Shows what a level asks for, and starts it.</summary>
public sealed class PlayWindow : BaseWindow;
