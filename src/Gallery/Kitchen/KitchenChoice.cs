namespace Tillory.Gallery;

/// <summary>Opens the kitchen of this page anew with better machines, or with the shield switched on or off.</summary>
public sealed class KitchenChoice : Component, IClicked
{
    /// <summary>-1 for the shield.</summary>
    public int UpgradeLevel { get; set; } = -1;

    /// <summary>Shown while this is chosen.</summary>
    public required Node Mark { get; set; }

    private bool IsShield => UpgradeLevel < 0;

    public void OnClicked(Touch touch)
    {
        if (IsShield) TrialKitchen.HasShield = !TrialKitchen.HasShield;
        else TrialKitchen.UpgradeLevel = UpgradeLevel;
        GalleryPage.Open(GalleryPage.Current);
    }

    protected override void OnCreated() => Mark.Active = IsShield ? TrialKitchen.HasShield : TrialKitchen.UpgradeLevel == UpgradeLevel;
}
