using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace Tillory.Server.Events;

/// <summary>Collects what games tell of their players. An event counts once, however often it arrives.</summary>
public sealed class EventService : IService
{
    private readonly ServerKeys _keys;
    private readonly string _file;
    private readonly HashSet<Guid> _known = [];
    private readonly Lock _lock = new();

    public EventService(ServerKeys keys, string folder)
    {
        _keys = keys;
        _file = EventReport.FileIn(folder);
        Directory.CreateDirectory(folder);
        _known.UnionWith(EventReport.Read(folder).Select(static told => told.Id));
    }

    public Reply? Answer(Request request)
    {
        if (request is not { Method: "POST", Path: "EventReceiver/batch" }) return null;
        try
        {
            Batch batch = JsonSerializer.Deserialize<Batch>(request.Body) ?? throw new JsonException("There are no events.");
            if (batch.AppId != _keys.CustomAnalyticsAppId || batch.ApiKey != _keys.CustomAnalyticsApiKey) return Reply.Of("The key is not this server's.", 403);
            lock (_lock) return Answer(batch.Events);
        }
        catch (JsonException exception)
        {
            return Reply.Of(exception.Message, 400);
        }
    }

    /// <summary>The same player for every device that is logged in as the same.</summary>
    private static Guid FindUser(ToldEvent told)
    {
        string identity = told.UserProperties.GetValueOrDefault("braincloud_id") is { Length: > 0 } player
            ? player : told.UserProperties.GetValueOrDefault("device_id") ?? "";
        return new Guid(SHA256.HashData(Encoding.UTF8.GetBytes("user " + identity)).AsSpan(0, 16));
    }

    private Reply Answer(IReadOnlyList<ToldEvent> events)
    {
        var lines = new StringBuilder();
        foreach (ToldEvent told in events)
            if (!_known.Contains(told.Id)) lines.Append(JsonSerializer.Serialize(told)).Append('\n');
        File.AppendAllText(_file, lines.ToString());
        _known.UnionWith(events.Select(static told => told.Id));
        return Reply.Json(new
        {
            UserIds = events.GroupBy(static told => told.SessionId).ToDictionary(static session => session.Key, static session => FindUser(session.Last())),
            Results = events.ToDictionary(static told => told.Id, static _ => new { Success = true, ValidationErrors = Array.Empty<object>() }),
        });
    }

    private sealed record Batch(string AppId, string ApiKey, IReadOnlyList<ToldEvent> Events);
}
