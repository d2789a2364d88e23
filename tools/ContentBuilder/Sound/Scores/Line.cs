namespace Tillory.ContentBuilder.Sound;

/// <summary>
/// A line of music as text: "C5 - E5 . | (G5 A5) G5". Bars stand between "|"; the words of a bar share its time evenly, those in brackets share one place.
/// "-" holds the note on, "." is silence; "!" behind a word makes it stronger, "?" softer.
/// </summary>
public sealed class Line
{
    /// <summary>One word and its place, in bars.</summary>
    public readonly record struct Step(string Word, double At, double Length, double Strength);

    public Line(Entry entry)
    {
        foreach (string bar in string.Join(' ', entry.Words).Split('|'))
        {
            if (bar.Count(letter => letter == '(') != bar.Count(letter => letter == ')')) throw entry.Error($"a bracket is missing in bar {Bars + 1}");
            var words = new Queue<string>(bar.Replace("(", " ( ").Replace(")", " ) ").Split(' ', StringSplitOptions.RemoveEmptyEntries));
            if (words.Count == 0) throw entry.Error($"bar {Bars + 1} is empty; a dot makes a silent one");
            Share(Group(words), Bars++, 1);
        }
    }

    public List<Step> Steps { get; } = [];
    public int Bars { get; }

    /// <summary>The words up to the closing bracket; each is a text or a group of its own.</summary>
    private static List<object> Group(Queue<string> words)
    {
        var group = new List<object>();
        while (words.TryDequeue(out string? word) && word != ")") group.Add(word == "(" ? Group(words) : word);
        return group;
    }

    private void Share(List<object> words, double at, double length)
    {
        double share = length / words.Count;
        foreach (object word in words)
        {
            if (word is List<object> group) Share(group, at, share);
            else Add((string)word, at, share);
            at += share;
        }
    }

    private void Add(string word, double at, double length)
    {
        if (word == ".") return;
        if (word != "-") Steps.Add(new Step(word.TrimEnd('!', '?'), at, length, word[^1] switch { '!' => 1.25, '?' => 0.6, _ => 1 }));
        else if (Steps.Count > 0 && Math.Abs(Steps[^1].At + Steps[^1].Length - at) < 1e-9) Steps[^1] = Steps[^1] with { Length = Steps[^1].Length + length };
    }
}
