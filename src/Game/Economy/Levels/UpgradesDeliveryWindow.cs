using Tillory.Ui;

namespace Tillory.Economy;

/// <summary>Upgrades have arrived, or can arrive sooner.</summary>
public sealed class UpgradesDeliveryWindow : BaseWindow;
