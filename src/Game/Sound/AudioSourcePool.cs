/*
 * Lends sound sources by key, so that a later call with the same key reaches the same source. Play
 * books one, Stop gives it back but keeps it for the next key, and Clear destroys them all.
 */
namespace Tillory.Common;

/// <summary>Sound sources for those who need one of their own for a while: a stove that sizzles, a mill that turns.</summary>
public sealed class AudioSourcePool(Node owner)
{
    private readonly List<SoundSource> _sources = [];
    private readonly Dictionary<object, SoundSource> _booked = [];

    public SoundSource? Find(object key) => _booked.GetValueOrDefault(key);

    public void Play(object key, SoundClip clip, bool loop, bool ignorePause)
    {
        SoundSource source = Find(key) ?? Book(key);
        source.IgnoresPause = ignorePause;
        source.Play(clip, loop);
    }

    public void Stop(object key)
    {
        if (!_booked.Remove(key, out SoundSource? source)) return;
        source.Stop();
        // Book passes over looping sources, so without this the source would not be lent again.
        source.Loop = false;
    }

    public void Clear()
    {
        foreach (SoundSource source in _sources) source.Destroy();
        _sources.Clear();
        _booked.Clear();
    }

    private SoundSource Book(object key)
    {
        // A one-shot that has run out is free though still booked. Its former key is dropped, or
        // stopping that key would silence the new owner.
        SoundSource? free = _sources.Find(static source => !source.IsPlaying && !source.Loop);
        if (free == null) _sources.Add(free = owner.Add(new SoundSource { Group = MixerGroup.Sound }));
        else if (_booked.FirstOrDefault(entry => entry.Value == free).Key is { } former) _booked.Remove(former);
        return _booked[key] = free;
    }
}
