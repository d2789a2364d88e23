using System.Runtime.InteropServices;
using Microsoft.Xna.Framework.Audio;

namespace Tillory.Engine.Desktop;

/// <summary>A clip in the memory of the sound system, with its players: one for each voice that is heard at the same time.</summary>
internal sealed class LoadedClip : IDisposable
{
    private const float Long = 20;   // seconds; music does not stay in memory when it has ended

    private readonly SoundClip _clip;
    private readonly Task<Func<ClipPlayer>?> _loading;
    private readonly List<ClipPlayer> _players = [];
    private SoundEffect? _effect;

    private LoadedClip(SoundClip clip)
    {
        _clip = clip;
        _loading = Task.Run(Load);
    }

    /// <summary>False while the samples are still being read.</summary>
    public bool IsReady => _loading.IsCompleted;

    public static LoadedClip Of(SoundClip clip) => (LoadedClip)(clip.Handle ??= new LoadedClip(clip));

    public static bool IsLong(SoundClip clip) => clip.Length > Long;

    public void Play(Voice voice)
    {
        if (_loading.Result is not { } makePlayer) return;
        ClipPlayer? free = _players.Find(static player => !player.IsBusy);
        if (free == null) _players.Add(free = makePlayer());
        free.Start(voice);
    }

    /// <summary>False when nothing of it is heard any more.</summary>
    public bool GoOn()
    {
        if (!IsReady) return true;
        bool isHeard = false;
        foreach (ClipPlayer player in _players) isHeard |= player.GoOn();
        if (!isHeard && IsLong(_clip)) Unload();
        return isHeard;
    }

    public void Dispose()
    {
        foreach (ClipPlayer player in _players) player.Dispose();
        _players.Clear();
        _loading.ContinueWith(_ => _effect?.Dispose(), TaskScheduler.Default);
    }

    private void Unload()
    {
        if (_clip.Handle == this) _clip.Handle = null;
        Dispose();
    }

    /// <summary>Answers how to make a player for the clip; nothing, after a report, when it cannot be heard.</summary>
    private Func<ClipPlayer>? Load()
    {
        try
        {
            SoundShape shape = _clip.Shape;
            byte[] samples = MemoryMarshal.AsBytes<short>(_clip.ReadSamples()).ToArray();
            var channels = (AudioChannels)shape.Channels;
            if (shape.LoopFrom > 0) return () => new IntroPlayer(shape, samples, new DynamicSoundEffectInstance(shape.Rate, channels));
            _effect = new SoundEffect(samples, shape.Rate, channels);
            return () => new ClipPlayer(_effect.CreateInstance());
        }
        catch (Exception error)
        {
            EngineConsole.WriteError($"The sound {_clip.Address} cannot be played: {error.Message}");
            return null;
        }
    }
}
