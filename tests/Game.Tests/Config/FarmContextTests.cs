using QN.Core.ConfigSerializer;

namespace Tillory.Tests.Config;

public sealed class FarmContextTests : GameTest
{
    [Fact]
    public void The_services_stand_without_network_window_and_game_state()
    {
        FarmContext context = FarmContext.Instance;
        Assert.Same(context, FarmContext.Instance);
        Assert.Null(GameState.SafeInstance);

        Assert.Equal(PromiseState.Resolved, context.ConfigsLoader.DownloadNewestConfigs().State);
        Step(frames: 3);
        Assert.Empty(Log.Records);
    }

    [Fact]
    public void A_pause_is_told_once_when_it_begins_and_once_when_it_ends()
    {
        var told = new List<bool>();
        FarmContext.Instance.PauseWatcher.OnPause.Subscribe(this, told.Add);
        foreach (bool paused in new[] { true, true, false, false }) App.SetPaused(paused);
        Assert.Equal([true, false], told);
    }

    [Fact]
    public void Keys_come_from_the_environment_else_from_the_builds_file()
    {
        string content = AppPaths.Content;
        AppPaths.Content = AppPaths.Data;
        Environment.SetEnvironmentVariable("TILLORY_SupportEmail", "help@example.org");
        File.WriteAllText(PathOf("services.int.json"), """{ "SupportEmail": "file@example.org", "CdnAddress": "https://example.org/int" }""");
        File.WriteAllText(PathOf("services.dev.json"), "{ not json");

        ConfigSettings tester = Configs.Current;
        Assert.Equal(("help@example.org", "https://example.org/int", true), (tester.SupportEmail, tester.CdnAddress, tester.EnableRemoteBundles));
        Configs.SetBuildType(BuildType.DEV);
        Assert.Equal(("help@example.org", "", false), (Configs.Current.SupportEmail, Configs.Current.CdnAddress, Configs.Current.EnableRemoteBundles));
        Assert.Single(Log.Exceptions);

        Environment.SetEnvironmentVariable("TILLORY_SupportEmail", null);
        AppPaths.Content = content;
    }

    [Fact]
    public void Servers_are_sent_compact_JSON()
    {
        var payload = new { Text = "<b>", Nothing = (string?)null, Time = new DateTime(2020, 1, 2, 3, 4, 5), Mode = CdnMode.Prod };
        Assert.Equal(@"{""Text"":""\u003cb\u003e"",""Time"":""2020-01-02T03:04:05Z"",""Mode"":""Prod""}",
            JsonUtils.Serializer.ToJson(payload, replaceTypePropertyName: true));
    }

    [Fact]
    public void Packs_lie_under_the_short_version() =>
        Assert.Equal($"configs/0.35.0/{NetUtils.RuntimePlatformPrefix}/balance.zip", NetUtils.GetConfigsPackLink(ConfigPack.Balance));

    [Theory]
    [InlineData("greater_or_equals", SegmentConditionCheckType.GreaterOrEquals, 0)]
    [InlineData("GREATEROREQUALS", SegmentConditionCheckType.GreaterOrEquals, 0)]
    [InlineData("", SegmentConditionCheckType.Equals, 0)]
    [InlineData("more", SegmentConditionCheckType.Equals, 1)]
    public void Segments_may_be_written_with_or_without_lines(string text, SegmentConditionCheckType expected, int errors)
    {
        SimpleTypeParser parser = ConfigRecords.Cache.GetSimpleTypeParser(typeof(SegmentConditionCheckType))!;
        Assert.Equal(expected, parser.ParseValue(text, ""));
        Assert.Equal(errors, Log.Exceptions.Count());
    }
}
