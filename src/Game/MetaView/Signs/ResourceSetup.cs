namespace Tillory.Common.Meta;

/// <summary>How much there is of some goods: their picture, and a number.</summary>
public sealed class ResourceSetup : GameComponent
{
    private int _amount = -1;

    public required Image ResourceIcon { get; init; }
    public required Label ResourceAmountText { get; init; }

    /// <summary>Empty while the place is not used.</summary>
    public string ResourceType { get; private set; } = "";

    public int Amount
    {
        set
        {
            if (Changes(ref _amount, value)) ResourceAmountText.Text = $"{value}";
        }
    }

    /// <param name="resource">Empty hides it.</param>
    public void Show(string resource, Sprite? icon)
    {
        ResourceType = resource;
        ResourceIcon.Sprite = icon;
        Node.Active = resource.Length > 0;
    }
}
