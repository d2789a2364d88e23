namespace Tillory.Engine;

/// <summary>The two sets of letters that come with the game.</summary>
public static class Fonts
{
    private static readonly Dictionary<char, Glyph?> Borrowed = [];

    /// <summary>The language of the texts. It can have letters of its own: in Greek "Main_Greek" takes the place of "Main".</summary>
    public static string Language { get; set; } = "";

    /// <summary>For headings, buttons and most texts.</summary>
    public static Font? Main => Find("Main");

    /// <summary>Lighter letters, for lists and debug pages.</summary>
    public static Font? Plain => Find("Plain");

    /// <summary>A character that the font of a text lacks, from any other one: the text can be in another language.</summary>
    internal static Glyph? Borrow(char character)
    {
        if (char.IsControl(character)) return null;
        if (!Borrowed.TryGetValue(character, out Glyph? found))
            Borrowed[character] = found = Bundle?.LoadAll<Font>().SelectMany(static font => font.Glyphs).FirstOrDefault(glyph => glyph.Character == character);
        return found;
    }

    internal static void Reset()
    {
        Language = "";
        Borrowed.Clear();
    }

    // A world without content shows no text, and nobody need hear of it.
    private static Bundle? Bundle => Assets.IsOpen ? Assets.LoadBundle("fonts") : Assets.Loaded("fonts");

    private static Font? Find(string name) => Bundle?.Load<Font>($"{name}_{Language}") ?? Bundle?.Load<Font>(name);
}
