using Microsoft.Xna.Framework.Audio;

namespace Tillory.Engine.Desktop;

/// <summary>Makes the game's voices audible through the sound system of the machine.</summary>
public sealed class SoundDevice : ISoundDevice
{
    private readonly List<Voice> _waiting = [];
    private readonly List<LoadedClip> _sounding = [];

    private SoundDevice() { }

    /// <summary>None, after saying so, when the machine has no sound: the game plays on without.</summary>
    public static SoundDevice? Open()
    {
        try
        {
            SoundEffect.Initialize();
            return new SoundDevice();
        }
        catch (Exception error) when (error is NoAudioHardwareException or DllNotFoundException)
        {
            EngineConsole.Write(ConsoleKind.Warning, "", $"This machine has no sound, the game plays on without: {error.Message}");
            return null;
        }
    }

    public void Prepare(SoundClip clip)
    {
        if (!LoadedClip.IsLong(clip)) LoadedClip.Of(clip);
    }

    public void Start(Voice voice)
    {
        if (!Begin(voice)) _waiting.Add(voice);
    }

    public void Change(Voice voice) => (voice.Handle as ClipPlayer)?.Follow(voice);

    public void Stop(Voice voice)
    {
        _waiting.Remove(voice);
        (voice.Handle as ClipPlayer)?.Stop();
    }

    public void End(Voice voice) => _waiting.Remove(voice);

    public void Update()
    {
        for (int i = _waiting.Count - 1; i >= 0; i--)
            if (Begin(_waiting[i])) _waiting.RemoveAt(i);
        for (int i = _sounding.Count - 1; i >= 0; i--)
            if (!_sounding[i].GoOn()) _sounding.RemoveAt(i);
    }

    /// <summary>False while the samples are still being read.</summary>
    private bool Begin(Voice voice)
    {
        LoadedClip clip = LoadedClip.Of(voice.Clip);
        if (!clip.IsReady) return false;
        clip.Play(voice);
        if (!_sounding.Contains(clip)) _sounding.Add(clip);
        return true;
    }
}
