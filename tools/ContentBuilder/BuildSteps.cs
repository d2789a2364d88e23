using Tillory.ContentBuilder.Ads;
using Tillory.ContentBuilder.Sound;

namespace Tillory.ContentBuilder;

/// <summary>All kinds of content the game has.</summary>
public static class BuildSteps
{
    public static IReadOnlyList<IBuildStep> All { get; } =
    [
        new ResourceTextStep(),
        new ConfigStep(SchemaMaker.Configs),
        new PictureStep(),
        new GalleryPageStep(),
        new FontStep(),
        new SoundStep(),
        new AuthoredStep(),
        new AuthoredCheckStep(),
        new ExpectedAssetsStep(),
        new AdNetworkCheckStep(),
        new AdTextCheckStep(),
        new AdCheckStep(),
    ];
}
