namespace Tillory.Engine;

/// <summary>Marks a field with the id of a text that players read, "Gameplay.PauseWindow.Title", or with the part of it that stands for {0}.</summary>
/// <param name="template">"Foods.{0}.Name". Without it the field has the whole id.</param>
public sealed class TextIdAttribute(string template = "{0}") : KnownNameAttribute("text")
{
    /// <summary>The ids of the game's own language. The content builder sets them.</summary>
    internal static IReadOnlyCollection<string>? All { get; set; }

    public override IEnumerable<string>? NamesFor(object owner)
    {
        if (template == "{0}") return All;
        if (template.Split("{0}") is not [var begin, var end]) throw new InvalidOperationException($"The template \"{template}\" needs one {{0}}.");
        return All?.Where(id => id.Length > begin.Length + end.Length
                && id.StartsWith(begin, StringComparison.Ordinal) && id.EndsWith(end, StringComparison.Ordinal))
            .Select(id => id[begin.Length..^end.Length]);
    }

    public override string FullNameOf(string name) => template.Replace("{0}", name);
}
