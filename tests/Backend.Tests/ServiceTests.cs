using QN.BrainCloudSupport.Chat;
using QN.BrainCloudSupport.Dto;
using QN.BrainCloudSupport.Events;
using QN.BrainCloudSupport.Group;
using QN.BrainCloudSupport.Leaderboard;

namespace Tillory.Tests;

/// <summary>The backend's services that a game may build on.</summary>
public sealed class ServiceTests : WorldTest
{
    private static readonly BackendJsonSerializer Json = new();
    private readonly ScriptedClient _client = new() { IsAuthenticated = true, StoredProfileId = "p" };
    private double _now = 10;

    public ServiceTests()
    {
        BrainCloudWrapperHolder.Instance = _client;
        Time.RealClock = () => _now;
    }

    /// <summary>A status of the script's own, the service's flag, the outer status: what comes of it.</summary>
    [Theory]
    [InlineData("""{"data":{"response":{"status":200},"success":true},"status":200}""", "well")]
    [InlineData("""{"data":{"response":{},"success":true},"status":200}""", "well")]
    [InlineData("""{"data":{"response":{"status":404,"reason_code":700011,"status_message":"none"},"success":true},"status":200}""", "404 700011 none")]
    [InlineData("""{"data":{"response":{},"success":false},"status":500}""", "500 -1 Failed response")]
    [InlineData("""{"data":{"response":"done","success":true},"status":200}""", "well")]
    [InlineData("""{"data":{"response":"broken","success":false},"status":200}""", "-1 -1 broken")]
    public void A_script_may_run_and_still_say_that_it_failed(string answer, string outcome)
    {
        _client.Answer("RunScript", answer);
        Promise script = new ScriptRunner(Json, new ApiCallRunner(Json)).RunScript("clanevent/PostGroupFinalScores", new PostGroupFinalScoresRequest("g", 5));
        Assert.Equal(outcome, script.Error is BrainCloudException error ? $"{error.Status} {error.Code} {error.Error}" : script.Error?.Message ?? "well");
        Assert.Contains("""{\"group_id\":\"g\",\"score\":5}""", Json.ToJson(_client.Calls[0].Arguments, false), StringComparison.Ordinal);
    }

    [Fact]
    public void Groups_that_were_read_are_there_at_once_and_stay_the_same()
    {
        const string Summaries = """{"groupId":"a","name":"Bakers","memberCount":3},{"groupId":"b","name":"Millers"}""";
        _client.Answer("ListGroupsWithMember", $$$"""{"data":{"groups":[{{{Summaries}}}]},"status":200}""");
        _client.Answer("ListGroupsPage", $$$"""{"data":{"results":{"items":[{{{Summaries}}}],"page":1}},"status":200}""");
        _client.Answer("ReadGroup", """{"data":{"groupId":"a","name":"Bakers","version":7,"members":{"p":{"role":"OWNER"}}},"status":200}""");
        var groups = new GroupService(Json);
        groups.RequestPlayerGroups(invalidateCache: false);
        groups.RequestPlayerGroups(invalidateCache: false);
        Assert.Equal(["Bakers", "Millers"], groups.GetCachedPlayerGroups().Select(static group => group.Name));
        StandardGroupData full = groups.RequestFullGroupInfo("a").Value;
        groups.RequestPlayerGroups(invalidateCache: true);
        Assert.Same(full, groups.GetCachedPlayerGroups()[0]);
        Assert.Equal((7, 1, 3, 0), ((int)full.Version, full.Members!.Count, full.MemberCount, full.Data.event_metadata.league));
        _now += 3601;
        groups.RequestPlayerGroups(invalidateCache: false);
        Assert.Equal(3, _client.Count("ListGroupsWithMember"));

        groups.RequestAvailableGroups("B.k", "de", 1, 10, SearchCriteria.In("data.league", ["1"]));
        string sent = Json.ToJson(_client.Calls[^1].Arguments, false).Replace("\\", "");
        Assert.Contains("""{"name":{"$regex":"B.k","$options":"i"},"summaryData.countryCode":"de","data.league":{"$in":["1"]}}""", sent, StringComparison.Ordinal);
        Assert.False(groups.TryGetCachedAvailableGroups("B.k", "de", 2, 10, null, null, out IReadOnlyList<StandardGroupData> found));
        Assert.Empty(found);
    }

    [Fact]
    public void Searches_for_the_same_are_equal()
    {
        var key = new GroupListKey("a", null, 1, 10, Criteria(5), null);
        Assert.Equal(key, new GroupListKey("a", null, 1, 10, Criteria(5), null));
        Assert.Equal(key.GetHashCode(), new GroupListKey("a", null, 1, 10, Criteria(6), null).GetHashCode());
        foreach (GroupListKey other in (GroupListKey[])
            [new("a", null, 1, 10, Criteria(6), null), new("a", null, 1, 10, Criteria(5), Criteria(5)), new("A", null, 1, 10, Criteria(5), null),
                new("a", null, 2, 10, Criteria(5), null), new("a", null, 1, 10, new Dictionary<string, object?> { ["x"] = "5" }, null)])
            Assert.NotEqual(key, other);

        static Dictionary<string, object?> Criteria(int value) => new() { ["x"] = new Dictionary<string, object?> { ["y"] = value, ["z"] = null } };
    }

    [Fact]
    public void What_was_said_while_the_line_was_down_is_told_once()
    {
        var line = new Line();
        List<string> told = [];
        EventManager.Subscribe<NewChatMessage>(this, message => told.Add(message.Message.msgId));
        _client.Answer("ChannelConnect", Messages("1"), Messages("1", "2", "3", "4"));
        var chat = new ChatService(Json, line);
        Assert.Equal("1", Assert.Single(chat.ConnectToChannel("c", 10).Value).msgId);
        line.Say("chat", "INCOMING", "2");
        line.Say("chat", "UPDATE", "2");
        line.Lose();
        for (int frame = 0; frame < 70; frame++)
        {
            Step();
            chat.Update();
        }
        Assert.Equal(["2", "3", "4"], told);
        Assert.Equal(2, _client.Count("ChannelConnect"));

        static string Messages(params string[] ids) =>
            $$$"""{"data":{"messages":[{{{string.Join(',', ids.Select(static id => $$"""{"msgId":"{{id}}"}"""))}}}]},"status":200}""";
    }

    [Fact]
    public void A_dynamic_leaderboard_lasts_for_ever_unless_said_otherwise()
    {
        new LeaderboardService(Json).PostScoreToDynamicLeaderboard("l", 5);
        Assert.Equal("""{"leaderboardId":"l","score":5,"leaderboardType":0,"rotationType":0,"rotationResetUtc":253402300799999,"retainedCount":1}""",
            Json.ToJson(_client.Calls[0].Arguments, false));
    }

    private sealed class Line : IRealTimeClient
    {
        private BackendFailure _onFailure = static (_, _, _) => { };
        private Action<string> _onMessage = static _ => { };

        public bool IsRttEnabled { get; private set; }

        public void EnableRtt(Action<string> onSuccess, BackendFailure onFailure)
        {
            IsRttEnabled = true;
            _onFailure = onFailure;
            onSuccess("{}");
        }

        public void RegisterRttChatCallback(Action<string> onMessage) => _onMessage = onMessage;

        public void DeregisterRttChatCallback() => _onMessage = static _ => { };

        public void Say(string service, string operation, string id) =>
            _onMessage($$$"""{"service":"{{{service}}}","operation":"{{{operation}}}","data":{"msgId":"{{{id}}}"}}""");

        public void Lose()
        {
            IsRttEnabled = false;
            _onFailure(0, ReasonCodes.NetworkErrorTimeout, "lost");
        }
    }
}
