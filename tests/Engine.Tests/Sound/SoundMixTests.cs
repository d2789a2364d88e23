/*
 * Listens to the samples that SoundMix produces for clips played through a source. Hear steps the
 * game at 60 frames a second and reads a frame's worth of stereo samples after each step. Beep
 * makes the clips, and LengthOf tells how long something could be heard.
 */
namespace Tillory.Engine.Tests;

public sealed class SoundMixTests : WorldTest
{
    private const int Rate = SoundMix.Rate;

    private readonly SoundMix _mix = new();
    private readonly SoundSource _source;

    public SoundMixTests()
    {
        Audio.Device = _mix;
        _source = new Node("Radio").Add<SoundSource>();
    }

    [Fact]
    public void A_sound_is_as_long_as_its_pitch_makes_it_and_comes_to_both_ears()
    {
        _source.Play(Beep(1, .1f));
        Assert.Equal(1, LengthOf(Hear(2)), 2);
        _source.Pitch = 2;
        _source.Play(Beep(1, .1f));
        float[] high = Hear(2);
        Assert.Equal(.5f, LengthOf(high), 2);
        Assert.All(high.Chunk(2), static ears => Assert.Equal(ears[0], ears[1]));
    }

    [Fact]
    public void A_loop_goes_on_a_pause_holds_it_and_an_end_does_not_crackle()
    {
        _source.Play(Beep(1, .1f, loopFrom: .5f), loop: true);
        Assert.Equal(3, LengthOf(Hear(3)), 2);
        _source.Pause();
        Assert.Equal(0, LengthOf(Hear(1)), 1);
        _source.Resume();
        Assert.Equal(1, LengthOf(Hear(1)), 2);

        _source.Stop();
        float[] end = Hear(1);
        Assert.Equal(0, end[^1]);
        // Skip(2) pairs neighbouring samples of the same ear. The beep itself moves by at most 0.1
        // * Tau / 100, about 0.006, from one sample to the next, while a hard cut near its peak
        // would jump by much more than 0.02.
        Assert.True(end.Zip(end.Skip(2)).Max(static pair => Math.Abs(pair.First - pair.Second)) < .02f);
    }

    [Fact]
    public void Many_loud_sounds_at_once_stay_below_the_limit_and_a_soft_one_after_them_is_as_loud_as_before()
    {
        _source.Play(Beep(1, .1f));
        float alone = Hear(1).Max();
        for (int i = 0; i < 20; i++) _source.PlayOnce(Beep(.5f, .9f));
        // Twenty beeps of 0.9 would add up to 18 without a limit.
        Assert.InRange(Hear(.6f).Max(Math.Abs), .8f, .891f);
        // The limiter gets time to let go before the soft beep is measured again.
        Hear(2);
        _source.Play(Beep(1, .1f));
        Assert.Equal(alone, Hear(1).Max(), .001f);
    }

    private static SoundClip Beep(float seconds, float volume, float loopFrom = 0)
    {
        short[] samples = [.. Enumerable.Range(0, (int)(seconds * Rate)).Select(i => (short)(Math.Sin(i * Math.Tau / 100) * volume * short.MaxValue))];
        var shape = new SoundShape(Rate, 1, samples.Length, (int)(loopFrom * Rate));
        return new SoundClip(shape, () => PackedSound.Pack(shape, samples));
    }

    private float[] Hear(float seconds)
    {
        var heard = new List<float>();
        for (int frame = 0; frame < seconds * 60; frame++)
        {
            Step();
            // Clips are loaded in the background; reading before they are there would make the
            // heard length depend on the machine's speed.
            Assert.True(SpinWait.SpinUntil(() => !_mix.IsLoading, TimeSpan.FromMinutes(1)), "The sounds are not there after a minute.");
            float[] samples = new float[Rate / 60 * 2];
            _mix.Read(samples);
            heard.AddRange(samples);
        }
        return [.. heard];
    }

    /// <summary>
    /// A part is 100 stereo pairs, a full wave of the beep, so its peak is found wherever the part
    /// begins.
    /// </summary>
    private static float LengthOf(float[] heard) => heard.Chunk(200).Count(static part => part.Max(Math.Abs) > .01f) * 100f / Rate;
}
