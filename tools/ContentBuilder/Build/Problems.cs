using System.Globalization;

namespace Tillory.ContentBuilder;

/// <summary>Collects all that is wrong in a run, so that a designer sees everything at once. May be used from any thread.</summary>
public sealed class Problems(string assetsFolder)
{
    private readonly List<(string File, int Line, string Text, bool IsError)> _all = [];
    private readonly string _root = Path.GetDirectoryName(Path.GetFullPath(assetsFolder)) ?? "";

    public int Errors
    {
        get { lock (_all) return _all.Count(problem => problem.IsError); }
    }

    /// <summary>An error: the content is not built. Without a line, pass 0.</summary>
    public void Add(string file, int line, string text) => Add(file, line, text, true);

    /// <summary>An error about a name that does not exist; the nearest of the right names is proposed.</summary>
    public void Unknown(string file, int line, string text, string name, IEnumerable<string> rightNames) =>
        Add(file, line, NearestName.Of(name, rightNames) is { } nearest ? $"{text}; did you mean \"{nearest}\"?" : text);

    /// <summary>Something that looks wrong but can be built.</summary>
    public void Warn(string file, int line, string text) => Add(file, line, text, false);

    /// <summary>All problems in the order of their files and lines.</summary>
    public IReadOnlyList<string> Lines() => LinesOf(static _ => true);

    /// <summary>Only the errors.</summary>
    public IReadOnlyList<string> ErrorLines() => LinesOf(static isError => isError);

    private IReadOnlyList<string> LinesOf(Func<bool, bool> kind)
    {
        lock (_all)
            return [.. _all.Where(problem => kind(problem.IsError)).Distinct().OrderBy(p => p.File, StringComparer.Ordinal).ThenBy(p => p.Line).Select(p =>
                string.Create(CultureInfo.InvariantCulture, $"{p.File}{(p.Line > 0 ? $"({p.Line})" : "")}: {(p.IsError ? "" : "warning: ")}{p.Text}"))];
    }

    private void Add(string file, int line, string text, bool isError)
    {
        string shown = Path.GetRelativePath(_root, Path.GetFullPath(file)).Replace('\\', '/');
        lock (_all) _all.Add((shown, line, text, isError));
    }
}
