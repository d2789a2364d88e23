namespace Tillory.Tests.Config;

public sealed class ClientTests : GameTest
{
    [Fact]
    public void The_country_is_kept_and_a_tester_may_be_elsewhere()
    {
        GeoInformationController geo = Start().GeoInformationController;
        var told = new List<string>();
        geo.OnUserCountryCodeChanged.Subscribe(this, told.Add);
        geo.UserCountryCode = "PT";
        geo.UserCountryCode = "PT";
        geo.CheatSetUserCountryCode("NZ");
        geo.UserCountryCode = "FI";
        geo.CheatResetUserCountryCode();
        Assert.Equal(["PT", "NZ", "NZ", "FI"], told);
        Assert.Equal("FI", Start(BuildType.PRODUCTION).GeoInformationController.UserCountryCode);

        GameState.Instance.GeoInformationController.CheatSetUserCountryCode("NZ");
        Assert.Equal("FI", GameState.Instance.GeoInformationController.UserCountryCode);
    }

    [Fact]
    public void Newer_configs_are_told_once()
    {
        Embed(Version("1"));
        GameState state = Start();
        var told = new List<string>();
        state.VersionController.OnConfigVersionUpdated.Subscribe(this, told.Add);
        foreach (string version in new[] { "1", "2", "2" })
        {
            Embed(Version(version));
            Assets.Open(AppPaths.Data);
            FarmContext.Instance.ConfigsLoader.UnloadAllConfigs();
            state.TryRefreshConfigs();
        }
        Assert.Equal(["2"], told);
        Assert.Equal(("2", true), (state.VersionController.ConfigVersion, state.VersionController.IsDeprecated));
    }

    [Theory]
    // The version before this one, or none for a new player; then the group that its players are in, and what they get.
    [InlineData("", "", null)]
    [InlineData("0.20.0", "first", 10)]
    [InlineData("0.25.4", "second", 20)]
    [InlineData("0.26.0", "poor", null)]
    [InlineData("0.27.0", "", null)]
    [InlineData("0.28.0", "last", 30)]
    [InlineData("old", "", null)]
    public void Whoever_comes_from_an_older_version_gets_a_gift_once(string version, string cohort, int? soft)
    {
        Embed(("Configs/Main/DefsConfig", """
            <root><update>
              <segments>
                <segment min_version="none" max_version="0.99.0" cohort="never"/><segment min_version="0.10.0" max_version="0.20.0" cohort="first"/>
                <segment min_version="0.20.0" max_version="0.25.9" cohort="second"/><segment min_version="0.26.0" max_version="0.26.0" cohort="poor"/>
                <segment min_version="0.28.0" max_version="99.0.0" cohort="last"/>
              </segments>
              <rewards><reward cohort="first" soft="10"/><reward cohort="second" soft="20"/><reward cohort="last" soft="30"/><reward cohort="" soft="40"/></rewards>
            </update></root>
            """));
        if (version.Length > 0)
            File.WriteAllText(PathOf("save.xml"), $"<root version='25'><update last_version='{version}' cohort='before' pending_reward='true'/></root>");
        UpdateController update = Start().UpdateController;
        Assert.Equal(("0.35.0", soft != null), (update.LastVersion, update.HavePendingReward));
        Assert.Equal(cohort, update.MigrationCohort);
        Assert.Equal(soft, update.GetPendingReward()?.Soft);

        update = Start().UpdateController;
        Assert.Equal((cohort, soft != null), (update.MigrationCohort, update.HavePendingReward));
        update.ResetPendingReward();
        Assert.False(Start().UpdateController.HavePendingReward);
    }

    [Fact]
    public void Old_money_is_paid_out_once()
    {
        File.WriteAllText(PathOf("save.xml"), "<root version='25'><update><new_currency_conversion_info new_currency_amount='5'/></update></root>");
        UpdateController update = Start().UpdateController;
        Assert.Equal(5, update.GetNewCurrencyConversionReward()!.Soft);
        update.ResetNewCurrencyConversionInfo();
        Assert.Null(Start().UpdateController.GetNewCurrencyConversionReward());
    }

    private static (string Path, string Text) Version(string version) =>
        ("Configs/Version/VersionConfig", $"<root><version config_version='{version}' is_deprecated='true'/></root>");
}
