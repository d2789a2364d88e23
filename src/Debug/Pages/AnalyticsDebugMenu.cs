namespace Tillory.Starter.DebugDrawables.Menus;

/// <summary>Where the player seems to be.</summary>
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
        if (!ScopedWideButton("Reset cheat geo", 0, 2)) return;
        geo.CheatResetUserCountryCode();
        _setUserCountryCode = geo.UserCountryCode;
    }
}
