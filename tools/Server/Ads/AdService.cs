using System.Text.Json;
using System.Text.Json.Nodes;

namespace Tillory.Server.Ads;

/// <summary>
/// An ad server to try the game's ad network with: it gives ads, their pictures and a film, and hears what becomes of them. Every ad says that it
/// is a test.
/// </summary>
/// <param name="folder">Where the pictures and the film are.</param>
public sealed class AdService(string folder) : IService
{
    private const string Picture = "postcard.png", Icon = "icon.png", Film = "film.avi";

    private readonly Lock _lock = new();
    private readonly List<AdNote> _notes = [];
    private int _count;

    /// <summary>Called from the server's threads, with each line of the list.</summary>
    public event Action<AdNote>? Noted;

    /// <summary>The makers' switch.</summary>
    public string Switch { get; set; } = """{"is_enabled":true,"start_session":0}""";

    /// <summary>Takes the place of the ad that a place would get.</summary>
    public Func<string, string?> AnswerFor { get; set; } = static _ => null;

    /// <summary>What happened to which ad, in order.</summary>
    public IReadOnlyList<AdNote> Notes
    {
        get
        {
            lock (_lock) return [.. _notes];
        }
    }

    public Reply? Answer(Request request) => request.Path.Split('/') switch
    {
        ["ads-api-native"] => GiveAd(request),
        ["quarnel-ads-qa" or "quarnel-ads-prod", "configs", _] => Reply.Of(Switch),
        ["ads", "files", var id, var name] => GiveFile(id, name),
        ["ads", "shown", var id] => Note(id, "shown"),
        ["ads", "clicked", var id] => Note(id, "clicked"),
        ["ads", "page"] => Reply.Of("<!doctype html><title>Test ad</title><h1>This is a test ad.</h1><p>There is no such game.")
            with { ContentType = "text/html" },
        ["ads", "ip"] => Reply.Of("127.0.0.1\n"),
        ["ads", "country", "self"] => Reply.Of("1;US;USA;United States"),
        ["ads", "2", "httpapi"] => TakeEvents(request),
        _ => null,
    };

    private Reply GiveAd(Request request)
    {
        string place = request.Query.GetValueOrDefault("key", "");
        if (AnswerFor(place) is { } other) return Reply.Of(other);
        string id = $"ad-{Interlocked.Increment(ref _count)}", home = $"http://{request.Headers["Host"]}/ads";
        string File(string name) => $"{home}/files/{id}/{name}";
        Note(id, $"asked for by {place}");
        // Every second gift is a film.
        bool isFilm = place == "gift" && _count % 2 == 0;
        var ad = new Dictionary<string, object>
        {
            ["type"] = "native",
            ["beacons"] = new[] { new { type = "impression", url = $"{home}/shown/{id}" } },
            ["placementId"] = 7,
            ["title"] = "Test ad",
            ["description"] = "It shows that ads arrive.",
            ["icons"] = new[] { new { url = File(Icon) } },
            ["images"] = new[] { new { url = File(Picture) } },
            ["clickUrl"] = $"{home}/clicked/{id}",
            ["customization"] = new { campaign_name = "tests", ad_id = id, redirect_url = $"{home}/page" },
        };
        if (isFilm) ad["videos"] = new[] { new { url = File(Film) } };
        return Reply.Json(ad);
    }

    private Reply GiveFile(string id, string name)
    {
        if (name is not (Picture or Icon or Film)) return Reply.NotFound;
        Note(id, $"fetched {name}");
        return new Reply(200, System.IO.File.ReadAllBytes(Path.Combine(folder, name)));
    }

    private Reply TakeEvents(Request request)
    {
        try
        {
            foreach (JsonNode? told in JsonNode.Parse(request.Body)!["events"]!.AsArray())
                Note((string?)told!["event_properties"]!["creative_id"] ?? "-", $"event {told["event_type"]} {told["event_properties"]!["reason"]}".TrimEnd());
            return Reply.Of("ok");
        }
        catch (Exception exception) when (exception is JsonException or NullReferenceException or InvalidOperationException)
        {
            return Reply.Of("These are no events.", 400);
        }
    }

    private Reply Note(string ad, string what)
    {
        var note = new AdNote(ad, what);
        lock (_lock) _notes.Add(note);
        Noted?.Invoke(note);
        return Reply.Of("ok");
    }
}

public sealed record AdNote(string Ad, string What)
{
    public override string ToString() => $"{Ad}: {What}";
}
