namespace Tillory.Engine;

/// <summary>
/// A play of pictures and figures, some seconds long: it stands at the top of a template of the bundle <see cref="Bundle"/>, the objects below
/// have a <see cref="FilmPart"/> each. It has no clock of its own and shows whatever second its <see cref="VideoPlayer"/> is at.
/// </summary>
public sealed class Film : Component, IChecked
{
    public const string Bundle = "films";

    /// <summary>In units. What happens beside the narrowest picture is seen only in wide windows.</summary>
    public const float Height = 1536, NarrowestWidth = 2048, WidestWidth = 3326;

    private readonly List<FilmPart> _parts = [];
    private SoundSource? _sounds;
    private int _heard;

    /// <summary>In seconds.</summary>
    public float Length { get; init; }

    public SoundClip? Music { get; init; }

    /// <summary>In the order of their times.</summary>
    public FilmSound[] Sounds { get; init; } = [];

    public void CheckDescription()
    {
        if (Length <= 0) Report.Error("a film needs a length in seconds");
        foreach (FilmPart part in Node.GetAllBelow<FilmPart>(inactiveToo: true))
            if (part.LastMoment > Length) Report.Error($"\"{part.Node.Name}\" still moves at second {part.LastMoment}, when the film is over");
        if (Sounds.Any(sound => sound.At >= Length)) Report.Error("a sound begins when the film is over");
    }

    protected internal override void OnCreated() => Node.GetAllBelow(_parts, inactiveToo: true);

    /// <summary>Music and sounds come from this source.</summary>
    internal void Begin(SoundSource sounds)
    {
        _sounds = sounds;
        if (Music != null) sounds.Play(Music, loop: true);
    }

    /// <summary>Stands as at this second, which never lies before the last one.</summary>
    internal void Show(float second)
    {
        foreach (FilmPart part in _parts) part.Show(second);
        for (; _sounds != null && _heard < Sounds.Length && Sounds[_heard].At <= second; _heard++)
            _sounds.PlayOnce(Sounds[_heard].Clip, Sounds[_heard].Volume);
    }
}
