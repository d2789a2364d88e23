using Tillory.Core.Controller.Analytics.State;

namespace Tillory.Core.Controller.Analytics;

/// <summary>
/// Sorts the player's country among those with the most players, the next, and all others. Until the backend says where the player lives, the language counts.
/// </summary>
public sealed class CountryAnalyticsSubController(
    GeoInformationController geoInformation, Func<AnalyticsConfig?> config, Func<CountryAnalyticsSubControllerState> state) : BaseAnalyticsSubController
{
    public bool IsFirstTier => state().CountryTier == 1;

    public override void Init() => Listen(geoInformation.OnUserCountryCodeChanged, _ => TryChangeCountryCode(isUpdate: true));

    public override void PostLoad() => TryChangeCountryCode(isUpdate: false);

    public override void UpdateUserProperties() => UserProperty.Tell(UserProperties.CountryTier, state().CountryTier);

    private void TryChangeCountryCode(bool isUpdate)
    {
        CountryAnalyticsSubControllerState country = state();
        if (country.CountryTier != CountryAnalyticsSubControllerState.Unresolved && (!isUpdate || country.IsCountryCodeUpdated)) return;
        string code = geoInformation.UserCountryCode is { Length: > 0 } known ? known : AnalyticsUtils.GetCurrentLocaleCode();
        country.CountryTier = code.Length > 0 && config() is { } tiers ? tiers.GetCountryTier(code.ToLowerInvariant()) : 1;
        country.IsCountryCodeUpdated |= isUpdate;
        UserProperty.Tell(UserProperties.CountryCode, code);
        UpdateUserProperties();
    }
}
