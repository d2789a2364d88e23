namespace Tillory.Tests;

/// <summary>Listens to the game.</summary>
internal sealed class Ear : ISoundDevice
{
    /// <summary>The names of all sounds, in the order in which they began.</summary>
    public List<string> Heard { get; } = [];

    public void Start(Voice voice) => Heard.Add(voice.Clip.Name);

    public void Prepare(SoundClip clip) { }

    public void Change(Voice voice) { }

    public void Align(Voice voice) { }

    public void Stop(Voice voice) { }

    public void End(Voice voice) { }
}
