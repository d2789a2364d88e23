namespace Tillory.Tests.Cdn;

public class CdnRequestTests : ServerTest
{
    [Fact]
    public void The_next_address_is_asked_until_one_answers_well()
    {
        Serve("good/file", "here");
        Serve("folder/file", "on disk");
        Server.Break("bad/file", new Fault.Status(500));

        Assert.Equal("here", Get(["bad", "good"]).DataAsText);
        Assert.Equal(["bad/file", "good/file"], Server.Answers.Select(answer => answer.Path));
        Assert.All(Server.Answers, answer => Assert.Equal("tag", answer.RequestHeaders["If-None-Match"]));
        Assert.Empty(Log.Records);

        Assert.Equal(500, Get(["none", "bad"]).StatusCode);
        Assert.Contains("All requests to 'file' failed (statusCode: 500)", Assert.Single(Log.Records).Text);
        Assert.True(Get(["bad", "none"], optional: true).IsNotFound);
        Assert.Single(Log.Records);
        Assert.Equal("on disk", Request([Served["folder"]], null).DataAsText);
        Assert.Equal("here", Request([], [$"{Server.Address}/none", $"{Server.Address}/good"]).DataAsText);
        Assert.Equal("Invalid baseCdnIndex", CreateRequest([]).Get("file", false).Error!.Message);
    }

    [Fact]
    public void A_mode_is_remembered_only_where_it_may_be_changed()
    {
        var lists = new Dictionary<string, string[]> { ["dev"] = ["http://dev"], ["prod"] = ["http://prod"] };
        ProjectContextResolver.DeviceStorage.DeleteAll();

        CdnSettings<string> fixedSettings = Create(false);
        fixedSettings.CurrentMode = "dev";
        Assert.Equal(("prod", "http://prod", 0), (fixedSettings.CurrentMode, fixedSettings.OriginCdn, fixedSettings.AvailableModes.Count));
        Assert.False(ProjectContextResolver.DeviceStorage.HasKey("cdn_mode"));

        CdnSettings<string> settings = Create(true);
        new CdnUtility<string>(settings).ChangeMode("dev");
        Assert.Equal(["prod"], settings.AvailableModes);
        Assert.Equal("prod", settings.CurrentBundlesMode);
        Assert.Equal("http://dev", Create(true).OriginCdn);

        CdnSettings<string> Create(bool change) => new(lists, "prod", change, (text, initial) => lists.ContainsKey(text) ? text : initial, static mode => mode);
    }

    private WebResponse Get(string[] folders, bool optional = false) => Request([.. folders.Select(folder => $"{Server.Address}/{folder}")], null, optional);

    private WebResponse Request(string[] bases, string[]? others, bool optional = false)
    {
        Promise<WebResponse> promise = CreateRequest(bases).Get("file", optional, static settings => settings.AddIfNoneMatch("tag"), others);
        StepUntil(() => !promise.IsPending);
        return promise.Value;
    }

    private CdnRequest CreateRequest(string[] bases) =>
        new(new CdnUtility<int>(new CdnSettings<int>(new Dictionary<int, string[]> { [0] = bases }, 0, false,
            static (_, mode) => mode, static mode => $"{mode}")), Requests);
}
