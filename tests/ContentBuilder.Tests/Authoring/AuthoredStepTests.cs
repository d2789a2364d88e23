using System.Text;
using Tillory.Engine;

namespace Tillory.ContentBuilder.Tests.Authoring;

public sealed class AuthoredStepTests : IDisposable
{
    private static readonly IBuildStep[] Steps = [new AuthoredStep(), new AuthoredCheckStep(), new ResourceTextStep(), new Sprites()];

    private readonly TempAssets _files = new();

    public void Dispose() => _files.Dispose();

    [Theory]
    [InlineData("<Windo/>", "there is no component \"Windo\"; did you mean \"Window\"?")]
    [InlineData("<Window startAnimation='ScaleUp'/>", "Window has no field \"startAnimation\"; did you mean \"startAnim\"?")]
    [InlineData("<Window startAnim='ScaleUpp'/>", "the field \"startAnim\" takes one of the names of WindowAnim, not \"ScaleUpp\"; did you mean \"ScaleUp\"?")]
    public void A_fault_stops_the_build_with_its_place_and_the_right_name(string text, string fault)
    {
        _files.With("bundles/windows/Pause.xml", $"<Object>\n{text}\n</Object>");
        Assert.Equal([$"assets/bundles/windows/Pause.xml(2): {fault}"], _files.Build(Steps).Problems.Lines());
    }

    /// <summary>Makes the picture "ui/panel".</summary>
    private sealed class Sprites : IBuildStep
    {
        public IEnumerable<BundlePart> Parts(string assetsFolder) => [new("ui", [])];

        public void Build(BundlePart part, PartBuild build)
        {
            build.Add(AssetKind.Texture, "page", PackedPixels.Pack(1, 1, [[1, 2, 3, 4]]));
            build.Add(AssetKind.Sprite, "panel", new Sprite(new Texture(1, 1) { Name = "page" }, default) { Size = default, Area = default, Pivot = default }.Write);
        }
    }
}
