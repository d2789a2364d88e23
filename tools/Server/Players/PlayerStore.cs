using System.Globalization;
using System.Text;
using System.Text.Json;

namespace Tillory.Server.Players;

/// <summary>A folder for each player, with a file for each of the last ten saves. Whoever stays away for a year is forgotten.</summary>
internal sealed class PlayerStore(string folder)
{
    private const int KeptSaves = 10;
    private static readonly TimeSpan Memory = TimeSpan.FromDays(365);

    /// <param name="player">The hash of a key, so that nothing a caller names becomes a path.</param>
    public Profile OpenProfile(string player)
    {
        string path = Path.Combine(folder, player, "profile.json");
        if (File.Exists(path)) Forget(player);
        if (File.Exists(path) && TryRead<Profile>(path) is { } known) return known;
        var profile = new Profile(Guid.NewGuid().ToString(), "");
        WriteProfile(player, profile);
        return profile;
    }

    public void WriteProfile(string player, Profile profile) => Write(Path.Combine(folder, player, "profile.json"), JsonSerializer.Serialize(profile));

    /// <summary>The newest that can be read, under the number of the newest there is: the machine that saved that one goes on from it.</summary>
    public Save? ReadSave(string player)
    {
        string[] saves = [.. FindSaves(player)];
        Save? newest = saves.Reverse().Select(TryRead<Save>).FirstOrDefault(static save => save != null);
        return newest == null ? null : newest with { version = ReadVersion(saves[^1]) };
    }

    public void WriteSave(string player, Save save)
    {
        Write(Path.Combine(folder, player, $"save.{save.version.ToString("D8", CultureInfo.InvariantCulture)}.json"), JsonSerializer.Serialize(save));
        foreach (string old in FindSaves(player).SkipLast(KeptSaves)) File.Delete(old);
    }

    // Whole or not at all: the server, or the whole machine, may be stopped at any moment.
    private static void Write(string path, string text)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using (FileStream part = File.Create(path + ".part"))
        {
            part.Write(Encoding.UTF8.GetBytes(text));
            part.Flush(flushToDisk: true);
        }
        File.Move(path + ".part", path, true);
    }

    private static T? TryRead<T>(string path) where T : class
    {
        try
        {
            return JsonSerializer.Deserialize<T>(File.ReadAllText(path));
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private static int ReadVersion(string save) => int.Parse(Path.GetFileName(save).Split('.')[1], CultureInfo.InvariantCulture);

    private IEnumerable<string> FindSaves(string player) =>
        Directory.Exists(Path.Combine(folder, player)) ? Directory.GetFiles(Path.Combine(folder, player), "save.*.json").Order(StringComparer.Ordinal) : [];

    private void Forget(string player)
    {
        string visit = Path.Combine(folder, player, "profile.json");
        if (File.GetLastWriteTimeUtc(visit) + Memory < DateTime.UtcNow) Directory.Delete(Path.Combine(folder, player), true);
        else File.SetLastWriteTimeUtc(visit, DateTime.UtcNow);
    }
}
