using System.Xml;

namespace Tillory.Tests;

public sealed class CloudSaveTests : WorldTest
{
    private const int Nothing = ReasonCodes.NoSuchEntity, Mismatch = ReasonCodes.EntityVersionMismatch;

    private readonly ScriptedClient _client = new() { IsAuthenticated = true, StoredProfileId = "p" };

    private double _now;

    public CloudSaveTests()
    {
        BrainCloudWrapperHolder.Instance = _client;
        Time.RealClock = () => _now;
    }

    /// <summary>What is read at first, how the first write ends, what is read then: who has won, and how many writes there were.</summary>
    [Theory]
    [InlineData(Nothing, 8, 0, false, StateUploadStatus.Updated, 8, 1)]
    [InlineData("1.2.3.9 25 far", 8, 0, false, StateUploadStatus.Updated, 8, 1)]
    [InlineData("1.3.0.0 25 far", 8, 0, false, StateUploadStatus.FutureClientVersion, 0, 0)]
    [InlineData("1.2.3.0 26 far", 8, 0, false, StateUploadStatus.FutureStateVersion, 0, 0)]
    [InlineData("1.2.3.0 26 far", 8, 0, true, StateUploadStatus.Updated, 8, 1)]
    [InlineData(Nothing, Mismatch, "1.2.3.0 25 far", false, StateUploadStatus.ConflictResolvedByRemote, 7, 1)]
    [InlineData(Nothing, Mismatch, "1.2.3.0 25 near", false, StateUploadStatus.ConflictResolvedByLocal, 9, 2)]
    [InlineData(Nothing, Mismatch, "1.2.3.0 25 far", true, StateUploadStatus.ConflictResolvedByLocal, 9, 2)]
    [InlineData(Nothing, Mismatch, "1.2.3.0 26 far", false, StateUploadStatus.FutureStateVersion, 0, 1)]
    [InlineData(Nothing, Mismatch, "1.2.3.0 25 broken", false, StateUploadStatus.ConflictResolvedByLocal, 9, 2)]
    public void The_better_save_wins(object read, object write, object readAgain, bool force, StateUploadStatus status, int version, int writes)
    {
        _client.Answer("ReadSingleton", ToAnswer(read), ToAnswer(readAgain));
        _client.Answer("UpdateSingleton", write is int and < 100 ? ToVersion((int)write) : write, ToVersion(9));
        Promise<StateUploadResult<string>> upload = Create().UploadState(new VersionInfo(1, 2, 3, 0), 25, -1, "mine", true, force);

        Assert.Equal((status, version), (upload.Value.Status, upload.Value.NewVersion));
        Assert.Equal(writes, _client.Count("UpdateSingleton"));
    }

    [Fact]
    public void Uploads_that_are_not_important_keep_their_distance()
    {
        _client.Answer("ReadSingleton", Nothing).Answer("UpdateSingleton", ToVersion(1));
        JsonCloudPlayerStateController<string> cloud = Create();
        Assert.True(Upload(cloud, important: false));
        Assert.False(Upload(cloud, important: false));
        Assert.True(Upload(cloud, important: true));
        Assert.Equal(1, _client.Count("ReadSingleton"));
        _now = 301;
        Assert.True(Upload(cloud, important: false));
        cloud.Connector.Logout(resetStoredId: false);
        Assert.True(Upload(cloud, important: false));
        Assert.Equal(2, _client.Count("ReadSingleton"));
    }

    [Fact]
    public void Boxes_within_boxes_are_no_saved_game()
    {
        string boxes = string.Concat([.. Enumerable.Repeat("<a>", 1000), .. Enumerable.Repeat("</a>", 1000)]);
        _client.Answer("ReadSingleton", Nothing, ToAnswer("1.2.3.0 25 " + boxes)).Answer("UpdateSingleton", Mismatch, ToVersion(9));
        var cloud = new XmlCloudPlayerStateController(
            new Connected(), new Generous(), StateDefaults.EntityType, StateDefaults.MinInterval, new BackendJsonSerializer());
        var mine = new XmlDocument();
        mine.LoadXml("<root/>");
        Assert.Equal(StateUploadStatus.ConflictResolvedByLocal, cloud.UploadState(new VersionInfo(1, 2, 3, 0), 25, -1, mine, true, false).Value.Status);
    }

    private static bool Upload(JsonCloudPlayerStateController<string> cloud, bool important) =>
        cloud.UploadState(new VersionInfo(1, 2, 3, 0), 25, 1, "mine", important, false).Value.IsValid;

    private static JsonCloudPlayerStateController<string> Create() =>
        new(new Connected(), new Judge(), StateDefaults.EntityType, StateDefaults.MinInterval, new BackendJsonSerializer());

    private static string ToVersion(int version) => $$"""{"data":{"version":{{version}}},"status":200}""";

    private static object ToAnswer(object stored) => stored is string text && text.Split(' ') is [var client, var format, var body]
        ? $$$"""{"data":{"entityId":"e","version":7,"data":{"clientVersion":"{{{client}}}","stateVersion":{{{format}}},"body":"{{{body}}}"}},"status":200}"""
        : stored;

    private sealed class Judge : IStateComparator<string>
    {
        public StateCompareResult Compare(string remote) => remote switch
        {
            "far" => StateCompareResult.Remote,
            "near" => StateCompareResult.Local,
            _ => throw new InvalidOperationException("That is no saved game."),
        };
    }

    /// <summary>Takes whatever is a document.</summary>
    private sealed class Generous : IStateComparator<XmlDocument>
    {
        public StateCompareResult Compare(XmlDocument remote) => StateCompareResult.Remote;
    }

    private sealed class Connected : ICloudConnector
    {
        public bool IsLoggedIn => true;
        public bool IsConnected => true;
        public UserInfo? UserInfo => null;
        public string UserId => "p";
        public bool IsReadyToLogin => true;
        public EventBus<bool> OnLogin { get; } = new();
        public EventBus OnLogout { get; } = new();
        public Promise LoginPromise => Promise.Resolved();
        public void Init(ConnectorSettings settings) { }
        public Promise Login(bool switchAuth) => Promise.Resolved();
        public void Logout(bool resetStoredId) => OnLogout.Fire();
        public void Reset() { }
        public void RequestReconnect() { }
        public void OnAppFocus(bool inFocus) { }
        public Promise TryChangePlayerName(string localPlayerName) => Promise.Resolved();
    }
}
