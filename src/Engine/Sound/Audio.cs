namespace Tillory.Engine;

/// <summary>Everything that sounds. Clips advance with the frames, so that they end and loop without a sound device as they do with one.</summary>
public static class Audio
{
    private static readonly Stack<Voice> _free = new();

    /// <summary>None in a run without a window, or when the machine has no sound.</summary>
    public static ISoundDevice? Device { get; set; }

    /// <summary>Holds all sounds but those of sources that ignore it: in a paused level the effects stand still, the interface and the music go on.</summary>
    public static bool IsPaused
    {
        get;
        set
        {
            field = value;
            Adjust();
        }
    }

    /// <summary>Silences everything, whatever the volumes say: a video with a sound of its own is playing.</summary>
    public static bool IsMuted
    {
        get;
        set
        {
            field = value;
            Adjust();
        }
    }

    /// <summary>All that sounds now, in the order in which it began.</summary>
    internal static List<Voice> Voices { get; } = [];

    internal static void Start(SoundSource source, SoundClip clip, bool isMain, bool loop, float volume, float fadeIn)
    {
        if (!_free.TryPop(out Voice? voice)) voice = new Voice();
        voice.Begin(source, clip, isMain, loop, volume, fadeIn);
        Voices.Add(voice);
        Device?.Start(voice);
    }

    /// <summary>Lets the device know at once, for a game in the background may not see another frame for long.</summary>
    internal static void Adjust()
    {
        foreach (Voice voice in Voices)
            if (voice.Adjust()) Device?.Change(voice);
    }

    /// <summary>Called at the beginning of a frame, so that what starts in it is heard from its first moment.</summary>
    internal static void Advance(float seconds)
    {
        Adjust();
        int kept = 0, count = Voices.Count;
        for (int i = 0; i < count; i++)
        {
            Voice voice = Voices[i];
            voice.Advance(seconds);
            if (voice.IsGone || voice.IsAtEnd) Retire(voice);
            else Voices[kept++] = voice;
        }
        Voices.RemoveRange(kept, count - kept);
    }

    internal static void Reset()
    {
        foreach (Voice voice in Voices) Device?.Stop(voice);
        Voices.Clear();
        _free.Clear();
        Mixer.Reset();
        IsPaused = IsMuted = false;
        Device = null;
    }

    private static void Retire(Voice voice)
    {
        if (voice.IsGone) Device?.Stop(voice);
        else Device?.End(voice);
        SoundSource? source = voice is { IsMain: true, IsLeaving: false } ? voice.Source : null;
        voice.Clear();
        _free.Push(voice);
        source?.GoOn();
    }
}
