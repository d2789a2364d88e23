/*
 * Answers a POST to issues that bears the Helpshift key by writing its letter to a numbered text
 * file.
 */
using System.Globalization;
using System.Net;

namespace Tillory.Server;

/// <summary>Takes players' letters to the support, and keeps each in a file.</summary>
public sealed class SupportService(ServerKeys keys, string folder) : IService
{
    private readonly Lock _lock = new();

    public Reply? Answer(Request request)
    {
        if (request is not { Method: "POST", Path: "issues" }) return null;
        if (request.Headers.GetValueOrDefault("Authorization") != "Bearer " + keys.HelpshiftRestApiKey) return Reply.Of("The key is not this server's.", 403);
        // Splitting comes before decoding, so an escaped ampersand stays inside its field:
        // a=x%26y&b=1 is joined as the lines a=x&y and b=1.
        string letter = PlainText.Of(string.Join('\n', request.Text.Split('&').Select(WebUtility.UrlDecode)));
        // Counting and writing stay together, or two letters at once could take the same number.
        lock (_lock)
        {
            string letters = Directory.CreateDirectory(Path.Combine(folder, "issues")).FullName;
            string number = (Directory.GetFiles(letters).Length + 1).ToString("D4", CultureInfo.InvariantCulture);
            File.WriteAllText(Path.Combine(letters, number + ".txt"), letter);
        }
        return Reply.Json(new { success = true }, 201);
    }
}
