using System.Diagnostics;
using System.Globalization;

namespace Tillory.Balance;

/// <summary>Many players at once, each in a process of their own: there is one world a process.</summary>
public static class Crowd
{
    /// <summary>Whoever has tried a level so often is helped over it.</summary>
    public const int MaxTries = 5;

    /// <summary>Lets players of each kind with these seeds go through a farm, and gathers every level that they played, by their name.</summary>
    /// <param name="more">What "Balance play" is told beside the rest.</param>
    public static ILookup<string, Play> Run(
        IReadOnlyList<Habits> players, string farm, int levels, IEnumerable<int> seeds, List<string> errors, params string[] more)
    {
        var plays = new List<(string Player, Play Play)>();
        var questions = from seed in seeds from player in players select (Player: player.Name, Seed: seed);
        foreach (((string player, int seed), string[] lines, int exitCode) in
            AskAll(questions, one => ["play", farm, one.Player, $"{one.Seed}", $"{levels}", $"{MaxTries}", .. more]))
        {
            plays.AddRange(lines.Select(Read).OfType<Play>().Select(play => (player, play)));
            errors.AddRange(lines.Where(static line => Read(line) == null).Select(line => $"{player} {seed}: {line}"));
            if (exitCode != 0) errors.Add($"{player} {seed} ended with {exitCode}");
        }
        return plays.ToLookup(static one => one.Player, static one => one.Play);
    }

    /// <summary>Starts this program once for each question, as many at a time as there are processors, and gathers what they write.</summary>
    public static List<(T Question, string[] Lines, int ExitCode)> AskAll<T>(IEnumerable<T> questions, Func<T, string[]> words)
    {
        var answers = new List<(T, string[], int)>();
        T[] all = [.. questions];
        Console.Error.WriteLine($"{all.Length} players set out, {Math.Min(all.Length, Environment.ProcessorCount)} at a time");
        var progress = new Progress(all.Length);
        Parallel.ForEach(all, new ParallelOptions { MaxDegreeOfParallelism = Environment.ProcessorCount }, question =>
        {
            var start = new ProcessStartInfo(Environment.ProcessPath!) { RedirectStandardOutput = true, RedirectStandardError = true };
            if (Path.GetFileNameWithoutExtension(start.FileName) == "dotnet") start.ArgumentList.Add(typeof(Crowd).Assembly.Location);
            foreach (string word in words(question)) start.ArgumentList.Add(word);
            using Process process = Process.Start(start)!;
            _ = process.StandardError.ReadToEndAsync();
            var lines = new List<string>();
            while (process.StandardOutput.ReadLine() is { } line)
            {
                if (line.Length == 0) continue;
                lines.Add(line);
                lock (answers) progress.OnResult();
            }
            process.WaitForExit();
            lock (answers)
            {
                answers.Add((question, [.. lines], process.ExitCode));
                progress.OnDone();
            }
        });
        return answers;
    }

    public static string Write(Play play) =>
        string.Create(CultureInfo.InvariantCulture,
            $"play {play.Farm} {play.Level} {(play.IsWon ? 1 : 0)} {play.Tries} {play.Seconds:0.0} "
                + $"{play.Progress} {play.Served} {play.Soft} {(play.IsBroken ? 1 : 0)}");

    public static Play? Read(string line)
    {
        string[] words = line.Split(' ');
        return words[0] != "play" ? null : new Play(
            words[1], int.Parse(words[2], CultureInfo.InvariantCulture), words[3] == "1",
            int.Parse(words[4], CultureInfo.InvariantCulture), float.Parse(words[5], CultureInfo.InvariantCulture),
            int.Parse(words[6], CultureInfo.InvariantCulture), int.Parse(words[7], CultureInfo.InvariantCulture),
            int.Parse(words[8], CultureInfo.InvariantCulture),
            words[9] == "1");
    }
}
