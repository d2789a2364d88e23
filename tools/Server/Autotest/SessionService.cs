using System.Globalization;
using System.Text.Json;

namespace Tillory.Server.Autotest;

/// <summary>Hears of games that test themselves. Each test gets a folder: a text that tells how it went, and the pictures that belong to it.</summary>
public sealed class SessionService(string folder) : IService
{
    public const string ReportName = "report.txt";

    private const string PictureHead = "data:image/jpeg;base64,";

    private readonly string _folder = Path.Combine(folder, "autotest");
    private readonly Lock _lock = new();

    public Reply? Answer(Request request)
    {
        if (request.Method != "POST" || request.Path.Split('/') is not ["session", var report, ""]) return null;
        try
        {
            Dictionary<string, string> told = JsonSerializer.Deserialize<Dictionary<string, string>>(request.Body) ?? [];
            if (!Guid.TryParse(told.GetValueOrDefault("session_guid"), out Guid session)) return Reply.Of("\"session_guid\" must name a session.", 400);
            lock (_lock) return Take(report, told, Directory.CreateDirectory(Path.Combine(_folder, session.ToString())).FullName);
        }
        catch (Exception exception) when (exception is JsonException or FormatException or KeyNotFoundException)
        {
            return Reply.Of(exception.Message, 400);
        }
    }

    private static Reply Take(string report, Dictionary<string, string> told, string session)
    {
        if (report == "log_screenshot") return Reply.Json(new { data = new { id = SavePicture(told["screenshot"], session) } });
        string? line = report switch
        {
            "start" => $"Version {told["app_version"]} on {told["device_model"]}",
            "finish" => "The test has ended.",
            "level_complete" => TellLevel(told),
            "log_performance" => $"Level {told["level"]}: {long.Parse(told["mem_reserved"], CultureInfo.InvariantCulture) >> 20} MiB of memory",
            "log_record" => TellRecord(told),
            _ => null,
        };
        if (line == null) return Reply.NotFound;
        line = PlainText.Of(line);
        string file = Path.Combine(session, ReportName);
        // A game that missed the answer tells it once more.
        if (report != "level_complete" || !File.Exists(file) || !File.ReadLines(file).Contains(line)) File.AppendAllText(file, line + "\n");
        return Reply.Json(new { data = new { } });
    }

    private static string SavePicture(string picture, string session)
    {
        if (!picture.StartsWith(PictureHead, StringComparison.Ordinal)) throw new FormatException("Pictures come as JPEG files, in Base64.");
        string name = (Directory.GetFiles(session, "*.jpg").Length + 1).ToString("D4", CultureInfo.InvariantCulture);
        File.WriteAllBytes(Path.Combine(session, name + ".jpg"), Convert.FromBase64String(picture[PictureHead.Length..]));
        return name;
    }

    private static string TellLevel(Dictionary<string, string> told)
    {
        Dictionary<string, string> level = JsonSerializer.Deserialize<Dictionary<string, string>>(told["metadata"]) ?? [];
        string goal = $"{level["level_target_count"]} {level["level_target_type"]}";
        return $"Level {told["level"]} {told["level_id"]}: won at try {level["tries"]}, {goal}, {level["soft_gained"]} coins";
    }

    private static string TellRecord(Dictionary<string, string> told)
    {
        string picture = told.GetValueOrDefault("screenshot") is { Length: > 0 } name ? $" [{name}.jpg]" : "";
        string text = $"{told["type"]}{picture}: {told["message"].Replace("$split", "\n  ", StringComparison.Ordinal)}";
        return told.GetValueOrDefault("stacktrace") is { Length: > 0 } stack ? $"{text}\n{stack}" : text;
    }
}
