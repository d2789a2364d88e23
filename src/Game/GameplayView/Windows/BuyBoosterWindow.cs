using Tillory.Ui;

namespace Tillory.Behaviour.Gameplay.Windows;

/// <summary>Sells boosters.</summary>
public sealed class BuyBoosterWindow : BaseWindow;
