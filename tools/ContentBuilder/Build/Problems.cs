using System.Globalization;
using System.Text.RegularExpressions;
using System.Xml;

namespace Tillory.ContentBuilder;

/// <summary>Collects all that is wrong in a run, so that a designer sees everything at once. May be used from any thread.</summary>
public sealed partial class Problems(string assetsFolder)
{
    private readonly List<(string File, int Line, string Text, Kind Kind)> _all = [];
    private readonly string _root = Path.GetDirectoryName(Path.GetFullPath(assetsFolder)) ?? "";

    /// <summary>In the order in which they are told.</summary>
    private enum Kind
    {
        Unreadable,
        Error,
        Warning,
    }

    public int Errors
    {
        get { lock (_all) return _all.Distinct().Count(static problem => problem.Kind != Kind.Warning); }
    }

    /// <summary>An error: the content is not built. Without a line, pass 0.</summary>
    public void Add(string file, int line, string text) => Add(file, line, text, Kind.Error);

    /// <summary>An error that hides what the rest of the file says. It comes first: others may follow from it.</summary>
    public void Unreadable(string file, XmlException error) => Add(file, error.LineNumber, error.Message + Explain(file, error), Kind.Unreadable);

    /// <summary>An error about a name that does not exist; the nearest of the right names is proposed.</summary>
    public void Unknown(string file, int line, string text, string name, IEnumerable<string> rightNames) =>
        Add(file, line, NearestName.Of(name, rightNames) is { } nearest ? $"{text}; did you mean \"{nearest}\"?" : text);

    /// <summary>Something that looks wrong but can be built.</summary>
    public void Warn(string file, int line, string text) => Add(file, line, text, Kind.Warning);

    /// <summary>All problems in the order of their files and lines, after the files that cannot be read.</summary>
    public IReadOnlyList<string> Lines() => LinesOf(static _ => true, static _ => default);

    /// <summary>Only the errors. Those in the file that was saved last come first: others may follow from them.</summary>
    public IReadOnlyList<string> ErrorLines() => LinesOf(static kind => kind != Kind.Warning, file => File.GetLastWriteTimeUtc(Path.Combine(_root, file)));

    /// <summary>What a writer of texts could not guess from the words of the XML reader.</summary>
    private static string Explain(string file, XmlException error)
    {
        string line = File.ReadLines(file).ElementAtOrDefault(error.LineNumber - 1) ?? "";
        if (LoneAnd().IsMatch(line)) return " Write \"&amp;\" for \"&\".";
        return error.Message.StartsWith("'<'", StringComparison.Ordinal) ? " Is a quote missing before it? In a text it is written \"&lt;\"." : "";
    }

    [GeneratedRegex("&(?!(amp|lt|gt|quot|apos|#[0-9]+|#x[0-9a-fA-F]+);)")]
    private static partial Regex LoneAnd();

    private IReadOnlyList<string> LinesOf(Func<Kind, bool> isWanted, Func<string, DateTime> timeOf)
    {
        lock (_all)
            return [.. _all.Where(problem => isWanted(problem.Kind)).Distinct()
                .OrderBy(static p => p.Kind != Kind.Unreadable).ThenByDescending(p => timeOf(p.File))
                .ThenBy(static p => p.File, StringComparer.Ordinal).ThenBy(static p => p.Line)
                .Select(static p => string.Create(CultureInfo.InvariantCulture,
                    $"{p.File}{(p.Line > 0 ? $"({p.Line})" : "")}: {(p.Kind == Kind.Warning ? "warning: " : "")}{p.Text}"))];
    }

    private void Add(string file, int line, string text, Kind kind)
    {
        string shown = Path.GetRelativePath(_root, Path.GetFullPath(file)).Replace('\\', '/');
        lock (_all) _all.Add((shown, line, text, kind));
    }
}
