namespace Quarnel.AdCommon;

/// <summary>An ad as the window shows it: a picture or a film, and what it is for.</summary>
/// <param name="EndCard">Stands over a film that is over.</param>
public sealed record AdUnit(StaticAdUnit? StaticAd, VideoAdUnit? VideoAd, StaticAdUnit? EndCard, AppMetadata AppMetadata)
{
    /// <summary>"Video", "Image" or nothing, as analytics know it.</summary>
    public string CreativeType => VideoAd != null ? "Video" : StaticAd != null ? "Image" : "";
}

public sealed record StaticAdUnit(Sprite? Sprite);

/// <param name="VideoUrl">A file of this machine, empty when there is none.</param>
/// <param name="VideoClip">A play that comes with the game. It is preferred to the file.</param>
public sealed record VideoAdUnit(string VideoUrl, VideoClip? VideoClip)
{
    internal bool HasFilm => VideoUrl.Length > 0 || VideoClip != null;
}

public sealed record AppMetadata(string AppTitle, string AppDescription, Sprite? AppIcon);
