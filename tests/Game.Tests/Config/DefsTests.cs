namespace Tillory.Tests.Config;

public sealed class DefsTests : GameTest
{
    [Fact]
    public void A_feature_is_on_when_the_config_or_a_tester_says_so()
    {
        Embed(("Configs/Features/FeaturesConfig",
            "<root><features><feature name='Meta' value='true'/><feature name='Facebook' value='true'/></features></root>"));
        DefsController defs = Start().DefsController;
        Assert.Equal((true, false, false), (defs.GetFeature("Meta"), defs.GetFeature("meta"), defs.GetFeature(FeatureNames.Facebook)));

        int updates = 0;
        defs.OnFeaturesUpdated.Subscribe(this, () => updates++);
        foreach (string feature in new[] { FeatureNames.Story, FeatureNames.Facebook }) defs.SetFeatureOverride(feature, true);
        defs.SetFeatureOverride(FeatureNames.Meta, false);
        Assert.Equal((false, true, false, 3),
            (defs.GetFeature(FeatureNames.Meta), defs.GetFeature(FeatureNames.Story), defs.GetFeature(FeatureNames.Facebook), updates));
        Assert.True(defs.TryRemoveFeatureOverride(FeatureNames.Meta));
        Assert.True(defs.GetFeature(FeatureNames.Meta));
    }

    [Fact]
    public void The_config_names_all_features_and_no_other() => Assert.Equal(
        typeof(FeatureNames).GetFields().Select(static name => (string)name.GetRawConstantValue()!).Order(), Load<FeaturesConfig>().Features.Keys.Order());

    [Fact]
    public void Whoever_asks_while_features_change_gets_an_answer_even_without_configs()
    {
        DefsController defs = Start().DefsController;
        defs.Reset();
        var answers = new List<bool>();
        defs.OnFeaturesUpdated.Subscribe(this, () => answers.Add(defs.GetFeature(FeatureNames.Meta)));
        Assert.False(defs.GetFeature(FeatureNames.Story));
        Assert.Equal([false], answers);
        Assert.Equal((0, false, null), (defs.InitialSoft, defs.HasFarm("America"), defs.GetBoosterInfo(BoosterType.Zen)));
    }

    [Theory]
    [InlineData(true, 0.4f, 0.45f)]
    [InlineData(false, 0.4f, 0.5f)]
    [InlineData(false, 0.4f, -1f)]
    [InlineData(true, 1f, 0.2f)]
    [InlineData(false)]
    public void The_panic_button_is_for_guests_who_are_about_to_leave(bool expected, params float[] patience) =>
        Assert.Equal(expected, PanicButtonBoosterRecommendationHelper.IsPanicButtonRecommended(patience));

    [Fact]
    public void Some_configs_put_in_order_what_they_read()
    {
        var defs = ReadConfig<DefsConfig>("""
            <boosters><booster type="Zen" unlock_level="America,6"/></boosters>
            <rate_me><ignore_farm value="Sunny"/><add_show level="30"/><add_show level="10" can_stop="true"/></rate_me>
            <update><rewards><reward cohort="old" soft="5"><boosters><booster type="Zen" amount="2"/></boosters></reward></rewards></update>
            """);
        Assert.Equal(("America", 6), (defs.Boosters[0].UnlockLevel!.FarmName, defs.Boosters[0].UnlockLevel!.LevelIndex));
        Assert.Equal([10, 30], defs.RateMeInfo.AddShowInfos.Select(static show => show.Level));
        UpdateRewardInfo gift = defs.UpdateInfo.RewardInfos[0];
        Assert.Equal(("old", 5, 2), (gift.Cohort, gift.RewardInfo.Soft, gift.RewardInfo.Boosters[0].Amount));

        Assert.Empty(Log.Records);
        var achievements = ReadConfig<AchievementsConfig>("<achievements><achievement type='SoftSpent' target_value='5'/><achievement type='SoftSpent' target_value='9'/></achievements>");
        Assert.Equal(5, achievements.GetAchievementInfo(AchievementType.SoftSpent)!.TargetValue);
        Assert.Null(achievements.GetAchievementInfo(AchievementType.BeachBananasCollected));
        Assert.Single(Log.Records);
    }

    [Fact]
    public void A_country_belongs_to_the_first_tier_that_names_it()
    {
        var analytics = ReadConfig<AnalyticsConfig>("""
            <common available_countries="us,,gb"/>
            <countries><tier index="2" countries="fr,us"/><tier index="1" countries="us,, gb"/><tier index="1" countries="de"/></countries>
            """);
        Assert.Equal(["us", "gb"], analytics.CommonInfo.AvailableCountries);
        Assert.Equal([1, 2, 3, 3, 3], new[] { "us", "fr", "gb", "de", "" }.Select(analytics.GetCountryTier));
    }

    [Fact]
    public void A_texts_key_is_made_of_the_names_around_it()
    {
        Dictionary<string, string> texts = ReadConfig<LocaleConfig>("""
            <!-- Nothing --><group name="MainMenu"><text name="Play" text="Play"/><text name="Help" text="?"><text name="More" text="…"/></text></group>
            <group name="MainMenu"><text name="Play" text="Cook"/></group><text text="Nameless"/>
            """).Translations;
        Assert.Equal(new() { ["MainMenu.Play"] = "Cook", ["MainMenu.Help"] = "?", ["MainMenu.Help.More"] = "…", [""] = "Nameless" }, texts);
        Assert.Single(Log.Records);
    }
}
