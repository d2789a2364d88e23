namespace Tillory.Starter.DebugDrawables.Menus;

/// <summary>Where the player seems to be, and whether analytics hear of somebody from there.</summary>
public sealed class AnalyticsDebugMenu(IDebugMenuOwner owner) : BaseDebugMenu(owner)
{
    private string _setUserCountryCode = GameState.Instance.GeoInformationController.UserCountryCode;

    public override string Name => "Analytics";

    public override void Draw()
    {
        GeoInformationController geo = GameState.GeoInformationController;
        ScopedWideLabel("User country: " + geo.UserCountryCode, 0, 0);
        bool isSet = ScopedGridInputFieldSingleLine(ref _setUserCountryCode, "set geo", 0, 1, DefaultWideControlSize);
        _setUserCountryCode = _setUserCountryCode.ToLowerInvariant();
        if (isSet) geo.CheatSetUserCountryCode(_setUserCountryCode);
        if (ScopedWideButton("Reset cheat geo", 0, 2))
        {
            geo.CheatResetUserCountryCode();
            _setUserCountryCode = geo.UserCountryCode;
        }
        DrawCutoff();
    }

    private void DrawCutoff()
    {
        AnalyticsController analytics = GameState.AnalyticsController;
        bool isCut = GameState.DefsController.GetFeature(FeatureNames.AnalyticsLowTierCountriesCutoff), isForced = analytics.GetForceSetPayerState();
        ScopedWideLabel($"T2/T3 analytics cutoff {(isCut ? "enabled" : "disabled")}", 0, 3);
        ScopedWideLabel($"Player country tier: {analytics.GetCountryTier}", 0, 4);
        if (isCut && ScopedWideButton($"Force enable player analytics: {isForced}\n<i>Tap to change</i>", 0, 5))
            analytics.CheatSetForceSetPayerState(!isForced);
    }
}
