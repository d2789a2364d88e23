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
        LoadedClip clip = LoadedClip.Of(voice.Clip);
        if (!_sounding.Contains(clip)) _sounding.Add(clip);
        if (clip.IsReady) clip.Play(voice);
        else _waiting.Add(voice);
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
        {
            LoadedClip clip = LoadedClip.Of(_waiting[i].Clip);
            if (!clip.IsReady) continue;
            clip.Play(_waiting[i]);
            _waiting.RemoveAt(i);
        }
        for (int i = _sounding.Count - 1; i >= 0; i--)
            if (!_sounding[i].GoOn()) _sounding.RemoveAt(i);
    }
}
