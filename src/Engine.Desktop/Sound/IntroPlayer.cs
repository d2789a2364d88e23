using Microsoft.Xna.Framework.Audio;

namespace Tillory.Engine.Desktop;

/// <summary>
/// Plays a clip that does not go back to its very beginning when it loops. The sound system has no such loops, so it is fed second by second.
/// </summary>
internal sealed class IntroPlayer(SoundShape shape, byte[] samples, DynamicSoundEffectInstance sound) : ClipPlayer(sound)
{
    private const int SecondsAhead = 4;   // a frame that takes long must not make a hole in the music

    private readonly int _frame = 2 * shape.Channels;
    private int _place;
    private bool _loop;

    protected override bool IsAtEnd => _place == samples.Length && sound.PendingBufferCount == 0;

    public override bool GoOn()
    {
        if (IsBusy) Feed();
        return base.GoOn();
    }

    protected override void Rewind(bool loop)
    {
        _place = 0;
        _loop = loop;
        Feed();
    }

    private void Feed()
    {
        while (_place < samples.Length && sound.PendingBufferCount < SecondsAhead)
        {
            int length = Math.Min(shape.Rate * _frame, samples.Length - _place);
            sound.SubmitBuffer(samples, _place, length);
            _place += length;
            if (_loop && _place == samples.Length) _place = shape.LoopFrom * _frame;
        }
    }
}
