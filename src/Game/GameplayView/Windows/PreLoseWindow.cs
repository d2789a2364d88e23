using Tillory.Ui;

namespace Tillory.Behaviour.Gameplay.Windows;

/// <summary>The level is about to be lost; offers a way out.</summary>
public sealed class PreLoseWindow : BaseWindow;
