/*
 * Names the pictures of a sale and sorts them into two lists, which SalesController hands to its
 * CdnResourcesManager in PostLoad.
 */
namespace Tillory.Core.Controller;

/// <summary>The pictures of a sale, as they are called in its pack.</summary>
public static class SaleCdnResourceNames
{
    public const string MetaIcon = "meta_icon";
    public const string WindowBackground = "window_background";
    public const string WindowHeaderBackground = "window_header_background";
    public const string WindowBottomLeftDecor = "window_bottom_left_decor";
    public const string WindowBottomRightDecor = "window_bottom_right_decor";
    public const string WindowTopRightDecor = "window_top_right_decor";

    public static IReadOnlyList<string> AllNecessaryResourcesNames { get; } =
        [MetaIcon, WindowBackground, WindowHeaderBackground, WindowBottomLeftDecor, WindowBottomRightDecor];

    /// <summary>
    /// Kept apart because SalesController passes these as OptionalResourceNames. A new name has to
    /// be put in one of the two lists to be passed on at all.
    /// </summary>
    public static IReadOnlyList<string> AllOptionalResourcesNames { get; } = [WindowTopRightDecor];
}
