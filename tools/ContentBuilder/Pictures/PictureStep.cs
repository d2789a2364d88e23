using System.Collections.Concurrent;

namespace Tillory.ContentBuilder;

/// <summary>
/// Draws the pictures and figures below assets/art, a bundle for each folder, and the pictures among the resources.
/// A picture with a rig becomes sprites for its parts, named "picture.part". It becomes a sprite of its own only when the figure has another name.
/// </summary>
public sealed class PictureStep : IBuildStep
{
    private const string Picture = ".svg";
    private const string Rig = ".rig.json";

    public IEnumerable<BundlePart> Parts(string assetsFolder)
    {
        IEnumerable<BundlePart> folders = BundlePart.OnePerFolder(Path.Combine(assetsFolder, "art"), Picture, Rig);
        IReadOnlyList<string> resources = BundlePart.FilesBelow(Path.Combine(assetsFolder, ResourceTextStep.Bundle), Picture);
        if (resources.Count > 0) folders = folders.Append(new BundlePart(ResourceTextStep.Bundle, resources));
        // Some pictures are put together from those of other folders.
        return folders.Select(static folder => folder with
        {
            Files = [.. folder.Files.Union(folder.Files.Where(static file => file.EndsWith(Picture, StringComparison.Ordinal))
                .SelectMany(SvgIncludes.FilesIn))],
        });
    }

    public void Build(BundlePart part, PartBuild build)
    {
        string folder = Path.Combine(build.AssetsFolder, part.Bundle == ResourceTextStep.Bundle ? ResourceTextStep.Bundle : Path.Combine("art", part.Bundle))
            + Path.DirectorySeparatorChar;
        (string File, string Name)[] FilesOf(string ending) => [.. part.Files
            .Where(file => file.EndsWith(ending, StringComparison.Ordinal) && file.StartsWith(folder, StringComparison.Ordinal))
            .Select(file => (file, Path.GetRelativePath(folder, file)[..^ending.Length].Replace('\\', '/')))];

        Dictionary<string, SvgPicture> pictures = FilesOf(Picture)
            .Select(source => SvgPicture.Load(source.File, source.Name, build.Problems))
            .OfType<SvgPicture>()
            .ToDictionary(picture => picture.File);
        Rig[] rigs = [.. FilesOf(Rig).Select(source => RigReader.Load(source.File, source.Name, pictures, build.Problems)).OfType<Rig>()];

        ILookup<SvgPicture, Rig> figures = rigs.ToLookup(rig => rig.Art);
        var drawn = new ConcurrentBag<AtlasPiece>();
        Parallel.ForEach(pictures.Values, picture =>
        {
            string[] parts = [.. figures[picture].SelectMany(rig => rig.Parts).Distinct().Order(StringComparer.Ordinal)];
            foreach (AtlasPiece piece in Draw(picture, parts, build)) drawn.Add(piece);
            if (parts.Length == 0 || figures[picture].Any(rig => rig.Name == picture.Name)) return;
            foreach (AtlasPiece piece in Draw(picture, [], build)) drawn.Add(piece);
        });
        Dictionary<string, Sprite> sprites = Atlas.Add(drawn, build).ToDictionary(sprite => sprite.Name);
        foreach (Rig rig in rigs.Where(rig => !rig.IsFaulty))
        {
            Sprite[] shown = [.. rig.Parts.Select(name => sprites.GetValueOrDefault($"{rig.Art.Name}.{name}")).OfType<Sprite>()];
            if (shown.Length == rig.Parts.Count) build.Add(AssetKind.Figure, rig.Name, rig.ToFigure(shown).Write);
        }
        if (build.Problems.Errors == 0) return;
        foreach ((_, string name) in FilesOf(Picture)) build.AddFaulty(AssetKind.Sprite, name);
        foreach ((_, string name) in FilesOf(Rig)) build.AddFaulty(AssetKind.Figure, name);
    }

    /// <param name="parts">The parts to draw one by one; none for the whole picture.</param>
    private static IEnumerable<AtlasPiece> Draw(SvgPicture picture, string[] parts, PartBuild build)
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
}
