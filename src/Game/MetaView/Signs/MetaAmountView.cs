namespace Tillory.Common.Meta;

/// <summary>How much there is of something: its picture, and a number.</summary>
public sealed class MetaAmountView : GameComponent
{
    private int _amount = -1;

    public required Image Icon { get; init; }
    public required Label AmountText { get; init; }

    public int Amount
    {
        set
        {
            if (Changes(ref _amount, value)) AmountText.Text = $"{value}";
        }
    }

    public void Show(Sprite? icon, int amount)
    {
        Node.Active = true;
        Icon.Sprite = icon;
        Amount = amount;
    }
}
