namespace Tillory.Service.Loading;

/// <summary>How one figure of the loading screen comes, stays and goes.</summary>
public sealed class LoadingAnimationSetup : Record
{
    public required FigureData AnimationAsset { get; init; }

    [SkinName(nameof(AnimationAsset))]
    public string Skin { get; init; } = "";

    /// <summary>How it comes in. <see cref="InToIdleTransitionAnimationName"/> may follow.</summary>
    [AnimationName(nameof(AnimationAsset))]
    public string InAnimationName { get; init; } = "";

    [AnimationName(nameof(AnimationAsset))]
    public string InToIdleTransitionAnimationName { get; init; } = "";

    /// <summary>Played over and over while the new scene is made ready.</summary>
    [AnimationName(nameof(AnimationAsset))]
    public required string IdleAnimationName { get; init; }

    [AnimationName(nameof(AnimationAsset))]
    public required string OutAnimationName { get; init; }

    /// <param name="invert">It goes.</param>
    public string[] GetSequence(bool invert) => invert
        ? [OutAnimationName]
        : [.. new[] { InAnimationName, InToIdleTransitionAnimationName, IdleAnimationName }.Where(static name => name.Length > 0)];
}
