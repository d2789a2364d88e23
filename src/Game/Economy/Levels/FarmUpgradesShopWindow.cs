using Tillory.Ui;

namespace Tillory.Economy;

/// <summary>Sells upgrades of the kitchen.</summary>
public sealed class FarmUpgradesShopWindow : BaseWindow;
