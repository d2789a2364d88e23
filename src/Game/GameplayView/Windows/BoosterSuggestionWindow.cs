using Tillory.Ui;

namespace Tillory.Behaviour.Gameplay.Windows;

/// <summary>Offers a booster after several losses.</summary>
public sealed class BoosterSuggestionWindow : BaseWindow;
