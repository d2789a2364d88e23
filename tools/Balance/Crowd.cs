using System.Diagnostics;
using System.Globalization;

namespace Tillory.Balance;

/// <summary>Many players at once, each in a process of their own: there is one world a process.</summary>
public static class Crowd
{
    /// <summary>Whoever has tried a level so often is helped over it.</summary>
    public const int MaxTries = 5;

    /// <summary>Lets players with these seeds go through a farm, and gathers every level that they played.</summary>
    /// <param name="more">What "Balance play" is told beside the rest.</param>
    public static List<Play> Run(Habits habits, string farm, int levels, IEnumerable<int> seeds, List<string> errors, params string[] more)
    {
        var plays = new List<Play>();
        foreach ((int seed, string[] lines, int exitCode) in AskAll(seeds, seed => ["play", farm, habits.Name, $"{seed}", $"{levels}", $"{MaxTries}", .. more]))
        {
            plays.AddRange(lines.Select(Read).OfType<Play>());
            errors.AddRange(lines.Where(static line => Read(line) == null).Select(line => $"{habits.Name} {seed}: {line}"));
            if (exitCode != 0) errors.Add($"{habits.Name} {seed} ended with {exitCode}");
        }
        return plays;
    }

    /// <summary>Starts this program once for each question, as many at a time as there are processors, and gathers what they write.</summary>
    public static List<(T Question, string[] Lines, int ExitCode)> AskAll<T>(IEnumerable<T> questions, Func<T, string[]> words)
    {
        var answers = new List<(T, string[], int)>();
        Parallel.ForEach(questions, new ParallelOptions { MaxDegreeOfParallelism = Environment.ProcessorCount }, question =>
        {
            var start = new ProcessStartInfo(Environment.ProcessPath!) { RedirectStandardOutput = true, RedirectStandardError = true };
            if (Path.GetFileNameWithoutExtension(start.FileName) == "dotnet") start.ArgumentList.Add(typeof(Crowd).Assembly.Location);
            foreach (string word in words(question)) start.ArgumentList.Add(word);
            using Process process = Process.Start(start)!;
            _ = process.StandardError.ReadToEndAsync();
            string[] lines = process.StandardOutput.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries);
            process.WaitForExit();
            lock (answers) answers.Add((question, lines, process.ExitCode));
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
