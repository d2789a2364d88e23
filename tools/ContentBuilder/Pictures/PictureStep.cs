using System.Collections.Concurrent;
using Tillory.Engine;

namespace Tillory.ContentBuilder;

/// <summary>Draws the pictures and figures below assets/art, a bundle for each folder, and the pictures among the resources.</summary>
public sealed class PictureStep : IBuildStep
{
    private const string Picture = ".svg";
    private const string Rig = ".rig.json";

    public string Version => "1";

    public IEnumerable<BundlePart> Parts(string assetsFolder)
    {
        IReadOnlyList<string> resources = BundlePart.FilesBelow(Path.Combine(assetsFolder, ResourceTextStep.Bundle), Picture);
        return [.. BundlePart.OnePerFolder(Path.Combine(assetsFolder, "art"), Picture, Rig), .. resources.Count > 0 ? [new BundlePart(ResourceTextStep.Bundle, resources)] : Array.Empty<BundlePart>()];
    }

    public void Build(BundlePart part, PartBuild build)
    {
        Dictionary<string, SvgPicture> pictures = part.Files.Where(file => file.EndsWith(Picture, StringComparison.Ordinal))
            .Select(file => SvgPicture.Load(file, NameOf(part, file, build.AssetsFolder), build.Problems)).OfType<SvgPicture>().ToDictionary(picture => picture.File);
        var drawn = new ConcurrentBag<AtlasPiece>();
        Parallel.ForEach(pictures.Values, picture => { foreach (AtlasPiece piece in Draw(picture, null, build)) drawn.Add(piece); });
        Atlas.Add(drawn, build);
    }

    private static IEnumerable<AtlasPiece> Draw(SvgPicture picture, IReadOnlyCollection<string>? parts, PartBuild build)
    {
        Drawing[] drawings;
        try
        {
            drawings = PictureDrawer.Draw(picture, parts, build.Cache);
        }
        catch (Exception error) when (error is not OutOfMemoryException)
        {
            build.Problems.Add(picture.File, 0, $"cannot be drawn: {error.Message}");
            return [];
        }
        foreach (Drawing nothing in drawings.Where(drawing => drawing.Image == null))
            build.Problems.Add(picture.File, 0, nothing.Part.Length > 0 ? $"the part \"{nothing.Part}\" shows nothing" : "the picture shows nothing");
        return drawings.Where(drawing => drawing.Image != null).Select(drawing => new AtlasPiece(picture, drawing));
    }

    private static string NameOf(BundlePart part, string file, string assetsFolder) =>
        part.Bundle == ResourceTextStep.Bundle ? ResourceTextStep.NameOf(file, assetsFolder)
            : Path.ChangeExtension(Path.GetRelativePath(Path.Combine(assetsFolder, "art", part.Bundle), file), null).Replace('\\', '/');
}
