namespace Tillory.Ui;

public static class WindowBundleResolver
{
    /// <summary>The bundle that holds the windows of a group.</summary>
    public static string GetBundleName(WindowContentType type) => type switch
    {
        WindowContentType.FarmUpgrades => "windows_common",
        WindowContentType.StrikeMeta or WindowContentType.ForceUpdate or WindowContentType.Login or WindowContentType.ProfileDelete or WindowContentType.RateMe
            or WindowContentType.Sale or WindowContentType.StarterPack or WindowContentType.QuitGame or WindowContentType.CrossPromo
            or WindowContentType.NoAdsOffer => "windows_mainmenu",
        _ => "windows_" + type.ToString().ToLowerInvariant(),
    };
}
