namespace Tillory.Engine;

/// <summary>The two sets of letters that come with the game.</summary>
public static class Fonts
{
    /// <summary>The language of the texts. It can have letters of its own: in Greek "Main_Greek" takes the place of "Main".</summary>
    public static string Language { get; set; } = "";

    /// <summary>For headings, buttons and most texts.</summary>
    public static Font? Main => Find("Main");

    /// <summary>Lighter letters, for lists and debug pages.</summary>
    public static Font? Plain => Find("Plain");

    // A world without content shows no text, and nobody need hear of it.
    private static Font? Find(string name)
    {
        Bundle? fonts = Assets.IsOpen ? Assets.LoadBundle("fonts") : Assets.Loaded("fonts");
        return fonts?.Load<Font>($"{name}_{Language}") ?? fonts?.Load<Font>(name);
    }
}
