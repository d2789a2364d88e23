namespace Tillory.Engine;

/// <summary>Marks a field with the id of a text that players read: "Gameplay.PauseWindow.Title".</summary>
public sealed class TextIdAttribute() : KnownNameAttribute("text")
{
    /// <summary>The ids of the game's own language. The content builder sets them.</summary>
    internal static IReadOnlyCollection<string>? All { get; set; }

    public override IEnumerable<string>? NamesFor(object owner) => All;
}
