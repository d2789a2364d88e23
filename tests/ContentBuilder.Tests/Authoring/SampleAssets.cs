namespace Tillory.ContentBuilder.Tests.Authoring;

/// <summary>The bundle "ui": a picture "panel", a figure "cow" that can "chew" and "sleep", a sound "moo", and a picture "torn" that is broken.</summary>
internal sealed class SampleAssets : IBuildStep
{
    public IEnumerable<BundlePart> Parts(string assetsFolder) => [new("ui", [])];

    public void Build(BundlePart part, PartBuild build)
    {
        var page = new Texture(1, 1) { Name = "page" };
        var panel = new Sprite(page, default) { Name = "panel", Size = default, Area = default, Pivot = default };
        var cow = new FigureData
        {
            Pictures = [panel], Bones = [], Slots = [], Skins = [], DefaultMix = 0, Mixes = [],
            Animations = [.. new[] { "chew", "sleep" }.Select(name => new FigureAnimation { Name = name, Duration = 1, Bones = [],
                Alphas = [], Pictures = [], Events = [] })],
        };
        build.Add(AssetKind.Texture, "page", PackedPixels.Pack(1, 1, [[1, 2, 3, 4]]));
        build.Add(AssetKind.Sprite, "panel", panel.Write);
        build.Add(AssetKind.Figure, "cow", cow.Write);
        build.Add(AssetKind.Sound, "moo", PackedSound.Pack(new SoundShape(1, 1, 1, 0), [1]));
        build.AddFaulty(AssetKind.Sprite, "torn");
    }
}
