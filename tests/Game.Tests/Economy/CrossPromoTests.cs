using System.Text.Json.Nodes;

namespace Tillory.Tests.Economy;

/// <summary>Three other games are shown for a day each, with half a day between them. The second is for players who have won a level.</summary>
public sealed class CrossPromoTests : EconomyTest
{
    private const string Machines = "[\"LinuxPlayer\",\"WindowsPlayer\",\"OSXPlayer\"]";

    private static readonly string Promos = string.Join(',', new[] { "bees", "boats", "bikes" }.Select(static (name, i) =>
        $$$"""{"PromoId":"{{{name}}}","PromoProject":"game_{{{name}}}","AppsFlyerUrl":"https://example.org/{{{name}}}","MinLevel":{{{i % 2}}},"Duration":"1.00:00:00","TimeoutToNextPromo":"12:00:00","Platforms":{{{Machines}}},"Reward":"{{{Reward(i)}}}"}"""));

    public CrossPromoTests()
    {
        string folder = PathOf("CrossPromo/Cache");
        Directory.CreateDirectory(folder);
        byte[] picture = new Pixels(60, 60, new byte[60 * 60 * 4]).ToPng();
        foreach (string promo in new[] { "bees", "boats", "bikes" })
            foreach (string name in new[] { "window", "button", "title", "close", "timer" })
                File.WriteAllBytes(Path.Combine(folder, $"{promo}_{name}.png"), picture);
    }

    [Fact]
    public void One_game_after_the_other_is_shown()
    {
        CrossPromoController promos = OpenPromos();
        Assert.False(promos.HaveActivePromo);
        var seen = new List<string>();
        for (int halfDay = 0; halfDay < 9; halfDay++)
        {
            promos.TryStartPromo();
            seen.Add(promos.CurrentPromo.PromoId ?? "");
            promos.Owner.Save();
            if (halfDay == 1) promos = OpenPromos();
            Pass(TimeSpan.FromHours(12));
        }
        Assert.Equal(["bees", "bees", "", "bikes", "bikes", "", "bees", "bees", ""], seen);
    }

    [Fact]
    public void Whoever_tries_a_game_gets_its_reward_once()
    {
        CrossPromoController promos = OpenPromos();
        promos.TryStartPromo();
        IReadOnlyDictionary<string, Sprite> pictures = promos.GetCurrentPromoResources()!;
        Assert.Equal((5, new Border(73, 0, 73, 0), default), (pictures.Count, pictures["title"].Border, pictures["window"].Border));
        Assert.Equal(new RewardInfo { Soft = 500, Boosters = { new RewardBoosterInfo { BoosterType = BoosterType.Zen, Amount = 2 } } },
            promos.GetCurrentPromoReward());
        Assert.Equal("Unsupported booster type: Rocket", Assert.Single(Log.Records).Text);

        // Nothing can be earned while the game's page does not open.
        promos.ApplyPromo();
        Assert.Equal((true, false), (promos.HaveActivePromo, promos.HavePendingPromo));
        var pages = new List<Uri>();
        Links.Opener = pages.Add;
        promos.ApplyPromo();
        Assert.Equal(["https://example.org/bees"], pages.Select(static page => page.AbsoluteUri));
        Assert.Equal((false, true), (promos.HaveActivePromo, promos.HavePendingPromo));
        promos.Owner.Save();
        promos = OpenPromos();
        Assert.Equal(500, promos.GetPendingReward()!.Soft);
        promos.ApplyPendingPromoReward();
        Assert.False(promos.HavePendingPromo);

        // The next one brings nothing, and the first does not come again. Only a game that was there before is news.
        var skipped = new List<object?>();
        EventManager.Subscribe<IAnalyticsEvent>(this, told =>
        {
            if (told.EventName == "promo_skipped") skipped.Add(told.EventProperties!["game"]);
        });
        Pass(TimeSpan.FromHours(12));
        promos.TryStartPromo();
        Assert.Equal(("bikes", null), (promos.CurrentPromo.PromoId, promos.GetCurrentPromoReward()));
        Pass(TimeSpan.FromHours(24));
        Pass(TimeSpan.FromHours(12));
        promos.System.ForceCountAppAsInstalled("game_boats");
        promos.TryStartPromo();
        Assert.Equal("bikes", promos.CurrentPromo.PromoId);
        Assert.Equal(["game_boats"], skipped);
    }

    /// <summary>Whoever writes the config has no more power over the player's farm than to give something.</summary>
    [Theory]
    [InlineData("Duration", "\"10675199.02:48:05\"")]
    [InlineData("Duration", "\"-10675199.02:48:05\"")]
    [InlineData("TimeoutToNextPromo", "\"10675199.02:48:05\"")]
    [InlineData("Reward", """ "{\"Boosters\":[null]}" """)]
    [InlineData("Reward", """ "{\"Soft\":2147483647,\"Boosters\":[{\"Name\":\"Zen\",\"Count\":2147483647}]}" """)]
    [InlineData("Reward", """ "{\"Soft\":-2147483648,\"Boosters\":[{\"Name\":\"Zen\",\"Count\":-2147483648}]}" """)]
    public void No_config_takes_anything_away(string field, string value)
    {
        JsonNode promo = JsonNode.Parse($"[{Promos}]")![0]!;
        promo[field] = JsonNode.Parse(value);
        EmbedGame(feature: FeatureNames.CrossPromo, more: ("CrossPromo/crosspromoconfig", $$"""{"Promos":[{{promo.ToJsonString()}},null]}"""));
        GameState state = Open();
        Links.Opener = static _ => { };
        state.BoostersController.AddBooster(BoosterType.Zen, 3, "test");
        state.BalanceController.AddSoft(3, "test");
        CrossPromoController promos = state.CrossPromoController;
        promos.TryStartPromo();
        if (promos.HaveActivePromo) promos.ApplyPromo();
        var rewards = new RewardHelper(state);
        if (promos.HavePendingPromo && promos.GetPendingReward() is { } reward) rewards.GetReward(reward, "test");
        Pass(TimeSpan.FromDays(1));
        promos.TryStartPromo();
        Assert.True(state.BoostersController.GetBoosterAmount(BoosterType.Zen) >= 3 && state.BalanceController.Soft >= 3);
    }

    /// <summary>
    /// Nobody knows any more what was promised for a game that is not offered. But a server may also say "not found" as if all went well, and nothing is
    /// kept of what comes while all this is switched off.
    /// </summary>
    [Theory]
    [InlineData("{\"status\":404,\"error\":\"Not Found\"}", true, true)]
    [InlineData("{\"Promos\":[]}", true, false)]
    [InlineData("{\"Promos\":[]}", false, true)]
    public void What_is_no_config_takes_no_reward_away(string answer, bool isOn, bool isOwed)
    {
        string server = Directory.CreateDirectory(PathOf("server")).FullName;
        Environment.SetEnvironmentVariable("TILLORY_CdnAddress", server);
        CrossPromoController promos = OpenPromos();
        Environment.SetEnvironmentVariable("TILLORY_CdnAddress", null);
        promos.TryStartPromo();
        Links.Opener = static _ => { };
        promos.ApplyPromo();
        Assert.True(promos.HavePendingPromo);

        string config = NetUtils.GetConfigsUrl("cross_promo") + "/crosspromoconfig.json";
        Directory.CreateDirectory(Path.GetDirectoryName(config)!);
        File.WriteAllText(config, answer);
        ((GameState)promos.Owner).DefsController.SetFeatureOverride(FeatureNames.CrossPromo, isOn);
        for (int i = 0; i < 200; i++, Thread.Sleep(1)) Step(seconds: 1);
        promos.Owner.Save();
        Assert.Equal(isOwed, OpenPromos().HavePendingPromo);
    }

    [Fact]
    public void Nothing_is_shown_while_the_feature_is_off()
    {
        CrossPromoController promos = OpenPromos(FeatureNames.Comics);
        promos.TryStartPromo();
        Assert.Equal((false, false, null), (promos.HaveActivePromo, promos.HavePendingPromo, promos.GetCurrentPromoResources()));
    }

    private static string Reward(int index) =>
        (index == 0 ? """{"Soft":500,"Boosters":[{"Name":"Rocket","Count":1},{"Name":"Zen","Count":2}]}""" : """{"Soft":0,"Boosters":[]}""")
        .Replace("\"", "\\\"");

    private CrossPromoController OpenPromos(string feature = FeatureNames.CrossPromo)
    {
        EmbedGame(feature: feature, more: ("CrossPromo/crosspromoconfig", $$"""{"Promos":[{{Promos}}]}"""));
        return Open().CrossPromoController;
    }
}
