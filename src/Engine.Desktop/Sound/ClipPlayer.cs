using Microsoft.Xna.Framework.Audio;

namespace Tillory.Engine.Desktop;

/// <summary>Plays a clip for one voice after another.</summary>
internal class ClipPlayer(SoundEffectInstance sound) : IDisposable
{
    private Voice? _voice;

    public bool IsBusy => _voice != null;

    protected virtual bool IsAtEnd => sound.State == SoundState.Stopped;

    public void Start(Voice voice)
    {
        SetVolumeAndPitch(voice);
        Rewind(voice.IsLooped);
        try
        {
            sound.Play();
        }
        catch (InstancePlayLimitException)
        {
            return;   // among hundreds of sounds nobody misses this one
        }
        if (voice.IsPaused) sound.Pause();
        voice.Handle = this;
        _voice = voice;
    }

    public void Follow(Voice voice)
    {
        SetVolumeAndPitch(voice);
        if (voice.IsPaused) sound.Pause();
        else if (sound.State == SoundState.Paused) sound.Resume();
    }

    /// <summary>False when nothing is heard any more.</summary>
    public virtual bool GoOn()
    {
        if (IsBusy && IsAtEnd) Stop();
        return IsBusy;
    }

    /// <summary>Also frees its place in the sound system.</summary>
    public void Stop()
    {
        if (_voice == null) return;
        if (_voice.Handle == this) _voice.Handle = null;   // by now it may be somebody else's voice
        _voice = null;
        sound.Stop();
    }

    public void Dispose()
    {
        Stop();
        sound.Dispose();
    }

    protected virtual void Rewind(bool loop) => sound.IsLooped = loop;

    private void SetVolumeAndPitch(Voice voice)
    {
        sound.Volume = voice.Volume;
        sound.Pitch = Math.Clamp(MathF.Log2(voice.Pitch), -1, 1);
    }
}
