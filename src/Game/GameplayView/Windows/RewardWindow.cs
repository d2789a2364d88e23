using Tillory.Ui;

namespace Tillory.Behaviour.Gameplay.Windows;

/// <summary>Presents a reward.</summary>
public class RewardWindow : BaseWindow;
