namespace Tillory.Tests;

public sealed class LoginTests : WorldTest
{
    private const string Player = """{"data":{"sessionId":"s","profileId":"p","server_time":1700000000000,"countryCode":"de","more":1},"status":200}""";

    private static readonly BackendJsonSerializer Json = new();
    private readonly ScriptedClient _client = new() { StoredAnonymousId = "key", StoredProfileId = "p", StoredAuthenticationType = "Anonymous" };
    private readonly List<object> _events = [];

    public LoginTests()
    {
        BrainCloudWrapperHolder.Instance = _client;
        EventManager.Subscribe<BrainCloudLoginSuccess>(this, login => _events.Add(login.ConnectorType));
        EventManager.Subscribe<BrainCloudLoginFailure>(this, login => _events.Add(login.Exception.GetType().Name));
    }

    /// <summary>A server that is down, or a hotel's login page, must not cost a player the way to the saved game.</summary>
    [Theory]
    [InlineData(ReasonCodes.NetworkErrorTimeout, "key", nameof(NetworkErrorTimeoutException))]
    [InlineData(ReasonCodes.ClientDisabled, "key", nameof(ClientDisabledException))]
    [InlineData(40206, "", nameof(BrainCloudException))]
    public void Only_a_refusal_makes_a_device_forget_its_player(int code, string keptId, string failure)
    {
        _client.Answer("AuthenticateAnonymous", code);
        BrainCloudAnonymousConnector connector = Open(new BrainCloudAnonymousConnector(EngineContext.Instance, Json));
        Promise login = connector.Login(switchAuth: true);
        Step(1, frames: 31);
        Assert.True(login.IsPending);
        Step(1, frames: 3);

        Assert.Equal(failure, login.Error?.GetType().Name);
        Assert.Equal(5, _client.Count("AuthenticateAnonymous"));
        Assert.Equal([failure], _events);
        Assert.Equal(keptId, _client.StoredAnonymousId);
    }

    [Fact]
    public void A_login_that_comes_through_late_tells_the_time_and_the_country_once()
    {
        _client.Answer("AuthenticateAnonymous", ReasonCodes.NetworkErrorTimeout, """{"status":200}""", Player);
        var time = new BrainCloudTimeController();
        var country = new BrainCloudCountryCodeController();
        BrainCloudAnonymousConnector connector = Open(new BrainCloudAnonymousConnector(EngineContext.Instance, Json));
        Promise login = connector.Login(switchAuth: true);
        Step(1, frames: 5);

        Assert.Equal(PromiseState.Resolved, login.State);
        Assert.Equal([ConnectorType.Anonymous], _events);
        Assert.Same(login, connector.Login(switchAuth: true));
        Assert.Equal((new DateTime(2023, 11, 14, 22, 13, 20), "de"), (time.ServerTime, country.CountryCode));

        // A server without a clock leaves ours alone.
        EventManager.Fire(new BrainCloudLoginSuccess(new UserInfo(), ConnectorType.Anonymous));
        Assert.Equal(2023, time.InterpolatedTime.Year);
        Assert.True(country.IsUnavailable);
    }

    [Fact]
    public void An_account_without_its_proof_is_not_asked_for()
    {
        var connector = Open(new BrainCloudSteamConnector(EngineContext.Instance, Json));
        connector.InitCredentials("me", "   ");
        Promise attach = connector.TryAttachIdentity();
        Promise login = connector.Login(switchAuth: true);
        Step(1, frames: 40);

        Assert.Empty(_client.Calls);
        Assert.Equal("BrainCloudSteamConnector.AttachIdentity: no Steam auth token provided", attach.Error?.Message);
        Assert.Equal("BrainCloudSteamConnector.Authenticate: no steam auth token provided", login.Error?.Message);
    }

    [Fact]
    public void The_session_never_reaches_the_log()
    {
        _client.Answer("AuthenticateAnonymous", """{"data":{"sessionId":"secret","profileId":7},"status":200}""");
        Open(new BrainCloudAnonymousConnector(EngineContext.Instance, Json)).Login(switchAuth: true);
        Step(1, frames: 40);
        Assert.NotEmpty(Log.Exceptions.OfType<BrainCloudParseException>());
        Assert.DoesNotContain(Log.Records, static record => record.ToString().Contains("secret", StringComparison.Ordinal));
    }

    private static T Open<T>(T connector) where T : ICloudConnector
    {
        connector.Init(new ConnectorSettings("http://127.0.0.1", "secret", "12345", "1.2.3.0"));
        return connector;
    }
}
