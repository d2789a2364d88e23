using Tillory.Ui;

namespace Tillory.Behaviour.Gameplay.Windows;

/// <summary>Shows the goals when a level starts.</summary>
public sealed class FarmRibbonWindow : BaseWindow;
