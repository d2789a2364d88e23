namespace Tillory.Gallery;

/// <summary>Opens the page of buildings with another one.</summary>
public sealed class BuildingChoice : Component, IClicked
{
    /// <summary>1 for the next one, -1 for the one before.</summary>
    public required int Step { get; set; }

    public void OnClicked(Touch touch)
    {
        BuildingShow.Number += Step;
        GalleryPage.Open(GalleryPage.Current);
    }
}
