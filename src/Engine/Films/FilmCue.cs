namespace Tillory.Engine;

/// <summary>What a figure begins to do, and when: written as "3.5:walk".</summary>
[WrittenAs("a cue like 3.5:walk")]
public readonly record struct FilmCue(float Time, string Animation)
{
    public static bool TryParse(string text, out FilmCue cue)
    {
        cue = default;
        if (text.Split(':') is not [var time, { Length: > 0 } animation] || !KeyText.TryParse(time, out float at)) return false;
        cue = new FilmCue(at, animation);
        return true;
    }
}
