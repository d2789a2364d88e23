namespace Tillory.Gallery;

/// <summary>Shows the composed screen that was asked for last. A click anywhere leads to the gallery's contents.</summary>
public sealed class ComposedScreen : Component
{
    protected override void OnStarted()
    {
        // A kitchen without machines, on which pages are built, can be looked at as well.
        if (Assets.LoadBundle("gallery_scenes")?.Load<Template>(GalleryPage.Current) is { } template)
        {
            template.Create();
            return;
        }
        if (ComposedPage.Open(GalleryPage.Current) is not { } canvas)
        {
            Report.Error($"The gallery has no page \"{GalleryPage.Current}\".");
            return;
        }
        Node wayBack = ComposedPage.Fill(new Node("Way back", canvas));
        wayBack.Add<Veil>().Color = Color.Clear;
        wayBack.Add(new GalleryLink { Page = "Contents" });
    }
}
