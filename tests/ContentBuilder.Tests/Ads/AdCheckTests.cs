using Tillory.ContentBuilder.Ads;

namespace Tillory.ContentBuilder.Tests.Ads;

/// <summary>An ad that nobody could see, and a film that would cost the player the gift, stop the build.</summary>
public sealed class AdCheckTests : IDisposable
{
    private const string Ads = """
        {
          "Interstitials": [{ "Id": "card", "Image": "card.png" }],
          "RewardedVideos": [{ "Id": "hen", "Video": "hen.play" }, { "Id": "cow", "Video": "hen.play", "Url": "https://example.org/cow" }]
        }
        """;

    private readonly TempAssets _files = new();

    public void Dispose() => _files.Dispose();

    [Theory]
    [InlineData("", "")]
    [InlineData("hen.play", "ben.play", "(3): there is no record \"resources/AdSystem/ben\"; did you mean \"resources/AdSystem/hen\"?")]
    [InlineData("\"Video\"", "\"Vidoe\"", "(3): RewardedConfig has no \"Vidoe\"; did you mean \"Video\"?",
        "(3): players are promised a gift for a film: name its \"Video\"")]
    [InlineData("\"cow\"", "\"hen\"", "(3): there is another ad \"hen\": give this one an id of its own")]
    [InlineData("https://example.org/cow", "file:///bin/sh",
        "(3): \"file:///bin/sh\" opens no page: write a full address with https, or leave \"Url\" out")]
    [InlineData("\"Image\": \"card.png\"", "\"Video\": \"hen.play\"",
        ": a film that breaks would pay nothing: add one of the \"Interstitials\" with an \"Image\" and no \"Video\"")]
    [InlineData("[{ \"Id\": \"card\"", "[{ \"Id\": 7", "(2): The JSON value could not be converted")]
    public void Each_fault_is_told_with_what_to_do(string right, string wrong, params string[] faults)
    {
        string[] told = Check(right.Length > 0 ? Ads.Replace(right, wrong) : Ads);
        Assert.Equal(faults.Length, told.Length);
        Assert.All(faults, (fault, index) => Assert.StartsWith("assets/resources/AdSystem/adconfig.json" + fault, told[index]));
    }

    [Fact]
    public void Places_for_ads_are_those_of_the_game()
    {
        string[] names =
        [
            "LivesRefill", "DoubleLevelReward", "DoubleReward", "FarmUpgrade", "UpgradeDeliveryTimeSkip", "MetaBuildingTimeSkip", "Metta", "InGameBooster",
        ];
        _files.With("configs/Main/AdPlacementsConfig.xml", $"""
            <root><interstitials><placement name="AfterLevel" analytics_name="a"/></interstitials>
            <rewarded>{string.Concat(names.Select(static name => $"<placement name='{name}' analytics_name='a'/>"))}</rewarded></root>
            """);
        Assert.Equal(
        [
            "assets/configs/Main/AdPlacementsConfig.xml: warning: nobody will be offered anything at \"Meta\": it has no placement",
            "assets/configs/Main/AdPlacementsConfig.xml(2): the game has no place for ads \"Metta\"; did you mean \"Meta\"?",
        ], _files.Build(new ConfigStep()).Problems.Lines());
    }

    [Fact]
    public void Languages_have_the_same_words()
    {
        const string Folder = "resources/QuarnelAdCommon/Locales/";
        string window = string.Concat(LocaleKeys.All.Select(static key => $"\"{key}\": \"…\", "));
        _files.With(Folder + "English.json", $$"""{ {{window}} "Hen": "The hen" }""")
            .With(Folder + "Russian.json", $$"""{ {{window}} "Hem": "The hen" }""")
            .With("texts/German/hen.xml", "<root/>");
        Assert.Equal(
        [
            $"assets/{Folder.TrimEnd('/')}: warning: ads are English for whoever plays in German: there is no German.json",
            $"assets/{Folder}Russian.json: warning: still English: Hen",
            $"assets/{Folder}Russian.json: English.json has no \"Hem\"; did you mean \"Hen\"?",
        ], _files.Build(new AdTextCheckStep()).Problems.Lines());
    }

    [Fact]
    public void Each_app_of_the_network_can_get_ads()
    {
        const string Config = "resources/VentrixAdNetwork/adNetworkRuntimeConfig.json";
        _files.With(Config, """
            {"Apps":{
              "QA":{"Name":"Farm","DefaultRewardedPlacementKey":"gift"},
              "iOS":{"Name":" ","Bundel":"farm"}
            }}
            """);
        Assert.Equal(
        [
            $"assets/{Config}(3): an app has no \"Bundel\"; did you mean \"Bundle\"?",
            $"assets/{Config}(3): the app of \"iOS\" needs a \"Name\": its switch is found by it",
            $"assets/{Config}(3): the app of \"iOS\" would never get an ad: give it one of the two placement keys",
        ], _files.Build(new AdNetworkCheckStep()).Problems.Lines());
    }

    private string[] Check(string config)
    {
        _files.With("resources/AdSystem/adconfig.json", config).With("resources/AdSystem/hen.xml", "<VideoClip play='hen' length='9'/>")
            .With("resources/AdSystem/card.svg", """
                <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 100" width="100" height="100"><rect width="100" height="100"/></svg>
                """);
        return [.. _files.Build(new PictureStep(), new AuthoredStep(), new AdCheckStep()).Problems.Lines()];
    }
}
