using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace QN.Backend;

/// <summary>
/// Speaks to the backend over HTTP. Each call is one request, signed with the program's secret, which itself never travels.
/// An answer to a login begins a session, and an answer that the session is over ends it.
/// </summary>
public sealed partial class BrainCloudWrapper : Component, IBackendClient
{
    internal const string ProfileIdKey = "backend_profile_id";
    private const string AuthenticationTypeKey = "backend_authentication_type";
    private const string LoginService = "BrainCloudWrapper";
    private const string KeyLogin = "AuthenticateAnonymous";

    private static readonly BackendJsonSerializer Json = new();

    private readonly PlayerKey _key = PlayerKey.OfThisFolder;
    private readonly string _strangersKey = PlayerKey.Make();
    private ConnectorSettings _settings;
    private string _session = "";

    public bool IsAuthenticated => _session.Length > 0;

    public string StoredProfileId
    {
        get => Store.GetString(ProfileIdKey);
        set => Keep(ProfileIdKey, value);
    }

    public string StoredAuthenticationType
    {
        get => Store.GetString(AuthenticationTypeKey);
        set => Keep(AuthenticationTypeKey, value);
    }

    public string StoredAnonymousId
    {
        get => _key.Value;
        set
        {
            if (value.Length > 0) throw new InvalidOperationException("A player's key is made here, or copied as a file.");
            _key.Forget();
        }
    }

    private static IDeviceStorage Store => ProjectContextResolver.DeviceStorage;

    public void Init(ConnectorSettings settings) => _settings = settings;

    public void Call(string service, string operation, object arguments, Action<string> onSuccess, BackendFailure onFailure)
    {
        if (!WebAddress.IsPrivate(_settings.Url))
        {
            onFailure(0, ReasonCodes.ClientDisabled, $"\"{_settings.Url}\" is not asked: saved games travel over https only, or to this machine.");
            return;
        }
        StartRoutine(Exchange(service, operation, arguments, onSuccess, onFailure));
    }

    private static void Keep(string key, string value)
    {
        if (value.Length == 0) Store.DeleteKey(key);
        else Store.SetString(key, value);
    }

    private IEnumerator<Wait> Exchange(string service, string operation, object arguments, Action<string> onSuccess, BackendFailure onFailure)
    {
        SafeCallWrapper.Call(_key.Keep, nameof(PlayerKey));
        if (operation == KeyLogin)
        {
            Result<string> key = SafeCallWrapper.Call(_key.GetOrMake, nameof(PlayerKey));
            if (!key.Success)
            {
                onFailure(0, ReasonCodes.NetworkErrorTimeout, "player.key can be neither read nor written.");
                yield break;
            }
            arguments = new { anonymousId = key.Value };
        }
        string asked = _session;
        using HttpExchange exchange = Send(service, operation, arguments);
        yield return Wait.Until(() => exchange.IsDone);

        if (Read(exchange) is not { } answer)
        {
            onFailure((int)exchange.StatusCode, ReasonCodes.NetworkErrorTimeout, exchange.Error ?? "The answer is not the backend's.");
            yield break;
        }
        if (answer.IsGood)
        {
            if (service == LoginService) BeginSession(operation, exchange.Text);
            onSuccess(exchange.Text);
            yield break;
        }
        if (ReasonCodes.EndsSession(answer.reason_code) && asked == _session) _session = "";
        int reason = answer.reason_code;
        if (operation == KeyLogin && ReasonCodes.IsRefusal(answer.status, reason))
        {
            // A server that lets nobody in does not mean this player, who would lose the way to the saved game.
            using HttpExchange stranger = Send(service, operation, new { anonymousId = _strangersKey });
            yield return Wait.Until(() => stranger.IsDone);
            if (Read(stranger) is not { IsGood: true }) reason = ReasonCodes.NetworkErrorTimeout;
        }
        onFailure(answer.status, reason, answer.status_message);
    }

    private HttpExchange Send(string service, string operation, object arguments)
    {
        byte[] body = Encoding.UTF8.GetBytes(Json.ToJson(
            new { service, operation, session = _session, app = _settings.AppId, version = _settings.Version, data = arguments }, false));
        var exchange = new HttpExchange(System.Net.Http.HttpMethod.Post, _settings.Url) { Body = body, TimeLimit = BackendSettings.CallLimit };
        exchange.TrySetHeader("Content-Type", "application/json");
        exchange.TrySetHeader("X-App-Id", _settings.AppId);
        exchange.TrySetHeader("X-Signature", Convert.ToHexStringLower(HMACSHA256.HashData(Encoding.UTF8.GetBytes(_settings.SecretKey), body)));
        exchange.Send();
        return exchange;
    }

    // A hotel's login page, a proxy's apology: whatever is not the backend's own form is no answer at all. The backend never says no without a reason.
    private static Outcome? Read(HttpExchange exchange)
    {
        if (exchange.Outcome is HttpOutcome.ConnectionError or HttpOutcome.DataError) return null;
        try
        {
            return Json.ToObject<Outcome>(exchange.Text, false) is { } outcome && (outcome.IsGood || outcome.reason_code > 0) ? outcome : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    // What is wrong with an answer is told by whoever has asked, who reads it too.
    private static UserInfo? ReadPlayer(string answer)
    {
        try
        {
            return Json.ToObject<DataResponse<UserInfo>>(answer, false)?.data;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private void BeginSession(string operation, string answer)
    {
        if (ReadPlayer(answer) is not { sessionId.Length: > 0, profileId.Length: > 0 } user) return;
        _session = user.sessionId;
        StoredProfileId = user.profileId;
        if (operation != "Reconnect")
            StoredAuthenticationType = operation[(operation.IndexOf("Authenticate", StringComparison.Ordinal) + "Authenticate".Length)..];
    }

    private sealed record Outcome(int status = 0, int reason_code = 0, string status_message = "")
    {
        public bool IsGood => status is >= 200 and <= 299;
    }
}
