namespace Tillory.Engine;

/// <summary>The two sets of letters that come with the game.</summary>
public static class Fonts
{
    /// <summary>For headings, buttons and most texts.</summary>
    public static Font? Main => Assets.LoadBundle("fonts")?.Load<Font>("Main");

    /// <summary>Lighter letters, for lists and debug pages.</summary>
    public static Font? Plain => Assets.LoadBundle("fonts")?.Load<Font>("Plain");
}
