namespace Tillory.Engine;

/// <summary>The loudness of each group of sounds, in decibels. It is set by the name of a parameter: "SoundVolume", "MusicVolume".</summary>
public static class Mixer
{
    public const float Mute = -80;

    private static readonly Dictionary<string, MixerGroup> Parameters = Enum.GetValues<MixerGroup>().ToDictionary(group => $"{group}Volume");
    private static readonly float[] Volumes = new float[Parameters.Count];

    /// <summary>0 leaves the sounds as they are, <see cref="Mute"/> silences them. False when there is no such parameter.</summary>
    public static bool SetVolume(string parameter, float decibels)
    {
        if (!Parameters.TryGetValue(parameter, out MixerGroup group)) return false;
        Volumes[(int)group] = decibels;
        Audio.Adjust();
        return true;
    }

    /// <summary>By how much the samples of a group are multiplied.</summary>
    internal static float GainOf(MixerGroup group) => Volumes[(int)group] <= Mute ? 0 : MathF.Pow(10, Volumes[(int)group] / 20);

    internal static void Reset() => Array.Clear(Volumes);
}
