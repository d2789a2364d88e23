using Tillory.Ui;

namespace Tillory.Behaviour.Gameplay.Windows;

public sealed class PauseWindow : BaseWindow;
