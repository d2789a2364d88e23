namespace Tillory.Ui;

/// <summary>The player's money.</summary>
public sealed class CurrencyBalanceAnimText : BaseBalanceAnimText;
