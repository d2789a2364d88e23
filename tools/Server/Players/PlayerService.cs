using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Threading.Channels;

namespace Tillory.Server.Players;

/// <summary>
/// Knows players by their keys, keeps their saved games, and lets them talk. A caller proves that it is our game by signing the whole request with the secret
/// that both know.
/// </summary>
public sealed class PlayerService(ServerKeys keys, string folder) : IService
{
    private readonly PlayerStore _store = new(Path.Combine(folder, "players"));
    private readonly Lock _lock = new();

    // Whoever finds the session gone logs in again, so it need not outlive the server.
    private readonly Dictionary<string, string> _sessions = new(StringComparer.Ordinal);

    private readonly ChatRooms _chat = new();

    public Reply? Answer(Request request)
    {
        if (request is not { Method: "POST", Path: "dispatcherv2" }) return null;
        if (!IsSigned(request)) return Refuse(403, Reason.ClientDisabled, "The request is not signed with this server's key.");
        try
        {
            Call call = JsonSerializer.Deserialize<Call>(request.Body) ?? throw new JsonException("There is no call.");
            lock (_lock) return Answer(call);
        }
        catch (Exception exception) when (exception is JsonException or KeyNotFoundException or InvalidOperationException or FormatException)
        {
            return Refuse(400, Reason.BadRequest, exception.Message);
        }
    }

    public ChannelReader<string>? Listen(Request request)
    {
        if (request.Path != "realtime") return null;
        lock (_lock) return _sessions.TryGetValue(request.Headers.GetValueOrDefault("X-Session") ?? "", out string? player) ? _chat.Listen(player) : null;
    }

    /// <summary>Nobody hears anything before they ask again.</summary>
    public void HangUp()
    {
        lock (_lock) _chat.HangUp();
    }

    private static Reply Refuse(int status, int reason, string message) => Reply.Json(new { status, reason_code = reason, status_message = message });

    private static Reply Accept(object data) => Reply.Json(new { status = 200, data });

    private static string Hash(string key) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(key)));

    private bool IsSigned(Request request)
    {
        if (request.Headers.GetValueOrDefault("X-App-Id") != keys.BrainCloudAppId) return false;
        byte[] right = HMACSHA256.HashData(Encoding.UTF8.GetBytes(keys.BrainCloudSecretKey), request.Body);
        byte[] given = Encoding.ASCII.GetBytes(request.Headers.GetValueOrDefault("X-Signature") ?? "");
        return CryptographicOperations.FixedTimeEquals(given, Encoding.ASCII.GetBytes(Convert.ToHexStringLower(right)));
    }

    private Reply Answer(Call call)
    {
        if (call.service == "BrainCloudWrapper") return LogIn(call);
        if (!_sessions.TryGetValue(call.session, out string? player)) return Refuse(403, Reason.NoSession, "There is no such session.");
        return (call.service, call.operation) switch
        {
            ("BrainCloudCustomEntity", "ReadSingleton") => Read(player),
            ("BrainCloudCustomEntity", "UpdateSingleton") => Update(player, call.data),
            ("BrainCloudPlayerState", "UpdateName") => Rename(player, call.data),
            ("BrainCloudChat", _) when _chat.Answer(call.operation, player, _store.OpenProfile(player), call.data) is { } answer => Accept(answer),
            _ => Refuse(501, Reason.BadRequest, $"This server does not know {call.service}.{call.operation}."),
        };
    }

    private Reply LogIn(Call call)
    {
        if (call.operation is not ("AuthenticateAnonymous" or "Reconnect"))
            return Refuse(501, Reason.BadRequest, $"This server knows players by their keys only, not by {call.operation}.");
        string key = call.data.GetProperty("anonymousId").GetString() ?? "";
        if (key.Length < 32) return Refuse(400, Reason.BadRequest, "That is no player's key.");
        string player = Hash(key);
        Profile profile = _store.OpenProfile(player);
        string session = Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(16));
        _sessions[session] = player;
        return Accept(new
        {
            id = profile.Id,
            sessionId = session,
            profileId = profile.Id,
            server_time = DateTimeOffset.UtcNow.ToUnixTimeMilliseconds(),
            countryCode = keys.Country,
            playerName = profile.Name,
        });
    }

    private Reply Read(string player) => _store.ReadSave(player) is { } save
        ? Accept(new { entityId = "State", save.version, data = save.data })
        : Refuse(404, Reason.NoSuchEntity, "Nothing is saved yet.");

    // 0 and less say "the first". That may still be wrong: another machine with the same key can have been here before.
    private Reply Update(string player, JsonElement data)
    {
        int expected = Math.Max(0, data.GetProperty("version").GetInt32());
        int stored = _store.ReadSave(player)?.version ?? 0;
        if (expected != stored) return Refuse(403, Reason.VersionMismatch, $"Version {stored} is stored, not {expected}.");
        using JsonDocument save = JsonDocument.Parse(data.GetProperty("jsonEntityData").GetString()!);
        _store.WriteSave(player, new Save(stored + 1, save.RootElement));
        return Accept(new { version = stored + 1 });
    }

    private Reply Rename(string player, JsonElement data)
    {
        _store.WriteProfile(player, _store.OpenProfile(player) with { Name = data.GetProperty("playerName").GetString() ?? "" });
        return Accept(new { });
    }

    private static class Reason
    {
        public const int BadRequest = 40001;
        public const int NoSession = 40304;
        public const int VersionMismatch = 40344;
        public const int NoSuchEntity = 40675;
        public const int ClientDisabled = 90200;
    }

    private sealed record Call(string service, string operation, string session, JsonElement data);
}
