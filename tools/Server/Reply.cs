using System.Text;
using System.Text.Json;

namespace Tillory.Server;

/// <param name="Tag">Names this very content, for callers who keep what they got.</param>
public sealed record Reply(int Status, byte[] Body, string? Tag = null)
{
    /// <summary>For what a browser shows. Games need none.</summary>
    public string? ContentType { get; init; }

    public static readonly Reply NotFound = new(404, []);

    public static Reply Json(object answer, int status = 200) => new(status, JsonSerializer.SerializeToUtf8Bytes(answer));

    public static Reply Of(string text, int status = 200) => new(status, Encoding.UTF8.GetBytes(text));
}
