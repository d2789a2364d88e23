namespace Tillory.Gallery;

/// <summary>Leads to another page when it is clicked.</summary>
public sealed class GalleryLink : Component, IClicked
{
    public required string Page { get; set; }

    public void OnClicked(Touch touch) => GalleryPage.Open(Page);
}
