namespace Quarnel.AdCommon;

/// <summary>Where the ad window comes from, and how long a film may take to begin.</summary>
public sealed record AdWindowSettings
{
    /// <summary>The window's template among the resources.</summary>
    public string AdWindowTemplatePath { get; init; } = "QuarnelAdCommon/AdWindow";

    /// <summary>The window is made at once, not when the first ad is shown.</summary>
    public bool PreloadWindows { get; init; } = true;

    /// <summary>One window serves for all ads.</summary>
    public bool CacheWindows { get; init; } = true;

    /// <summary>Seconds.</summary>
    public float VideoPrepareTimeOut { get; init; } = 5;
}
