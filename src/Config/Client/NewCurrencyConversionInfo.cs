namespace Tillory.Core.Controller.State;

/// <summary>Two kinds of money became one: what the player had and what it is worth now.</summary>
public sealed class NewCurrencyConversionInfo : XmlNodeSerializable<NewCurrencyConversionInfo>
{
    [Saved("old_soft_amount")] public int OldSoftAmount { get; set; }
    [Saved("old_hard_amount")] public int OldHardAmount { get; set; }
    [Saved("new_currency_amount")] public int NewCurrencyAmount { get; set; }
}
