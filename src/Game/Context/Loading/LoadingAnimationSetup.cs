namespace Tillory.Service.Loading;

/// <summary>How one figure of the loading screen comes, stays and goes.</summary>
public sealed class LoadingAnimationSetup : Record
{
    public required FigureData AnimationAsset { get; init; }

    [SkinName(nameof(AnimationAsset))]
    public string Skin { get; init; } = "";

    /// <summary>Played one after the other, the last one over and over.</summary>
    [AnimationName(nameof(AnimationAsset))]
    public required List<string> InAnimationNames { get; init; }

    [AnimationName(nameof(AnimationAsset))]
    public required string OutAnimationName { get; init; }

    public IReadOnlyList<string> GetSequence(bool invert) => invert ? [OutAnimationName] : InAnimationNames;
}
