namespace Tillory.Engine;

/// <summary>
/// Names a play of the game's own. It is small and always there; the play itself, with all its pictures, is loaded from the bundle
/// <see cref="Film.Bundle"/> when a <see cref="VideoPlayer"/> prepares it.
/// </summary>
public sealed class VideoClip : Record
{
    /// <summary>The name of a template whose root is a <see cref="Film"/>.</summary>
    public string Play { get; init; } = "";

    /// <summary>In seconds, as the play itself says.</summary>
    public float Length { get; init; }

    public override void CheckDescription()
    {
        // The running game loads the plays only when it shows them.
        if (Assets.Loaded(Film.Bundle) is not { } plays) return;
        if (plays.Load<Film>(Play) is not { } film) Report.Error($"there is no play \"{Film.Bundle}/{Play}\"; it would be a template with a Film");
        else if (film.Length != Length) Report.Error($"the play \"{Play}\" lasts {film.Length} seconds, not {Length}");
    }
}
