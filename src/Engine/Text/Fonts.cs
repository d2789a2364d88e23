namespace Tillory.Engine;

/// <summary>The two sets of letters that come with the game.</summary>
public static class Fonts
{
    /// <summary>For headings, buttons and most texts.</summary>
    public static Font? Main => Find("Main");

    /// <summary>Lighter letters, for lists and debug pages.</summary>
    public static Font? Plain => Find("Plain");

    // A world without content shows no text, and nobody need hear of it.
    private static Font? Find(string name) => (Assets.IsOpen ? Assets.LoadBundle("fonts") : Assets.Loaded("fonts"))?.Load<Font>(name);
}
