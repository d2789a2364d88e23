/*
 * Packs two decaying tones, unpacks them again and measures the loss. Tone makes the samples, left
 * and right in turn, and CleannessOf compares one channel before and after. The second test holds
 * SoundReader, which reads stretches from any place, against the result of unpacking the whole
 * sound.
 */
namespace Tillory.Engine.Tests;

public sealed class PackedSoundTests
{
    [Fact]
    public void Both_channels_keep_their_tones_with_hardly_any_noise()
    {
        var shape = new SoundShape(44100, 2, 30001, 15000);
        // i / 2 is a whole division, so both samples of a pair get the same time.
        short[] samples = [.. Enumerable.Range(0, 2 * shape.Samples).Select(i => Tone(i % 2 == 0 ? 440 : 1000, (double)(i / 2) / shape.Rate))];

        byte[] packed = PackedSound.Pack(shape, samples);
        short[] heard = PackedSound.Unpack(packed);

        Assert.Equal(shape, PackedSound.ReadHead(packed));
        // A sample takes 2 bytes unpacked, so 0.6 bytes for each means less than 30 percent of the
        // size.
        Assert.True(packed.Length < samples.Length * 0.6);
        Assert.True(CleannessOf(samples, heard, 0) > 40 && CleannessOf(samples, heard, 1) > 40,
            $"{CleannessOf(samples, heard, 0)} and {CleannessOf(samples, heard, 1)} dB");
    }

    [Fact]
    public void Read_bit_by_bit_a_sound_is_the_same_wherever_one_begins()
    {
        var shape = new SoundShape(44100, 2, 30001, 15000);
        byte[] packed = PackedSound.Pack(shape, [.. Enumerable.Range(0, 2 * shape.Samples).Select(i => Tone(i % 2 == 0 ? 440 : 1000, (double)(i / 2) / shape.Rate))]);
        short[] whole = PackedSound.Unpack(packed);
        var reader = new SoundReader(packed);
        // The stretches follow on, jump ahead and go back. The one at 29000 reaches past the end
        // at 30001, so just 1001 pairs may come back.
        foreach ((int place, int count) in new[] { (0, 1000), (1000, 3000), (4090, 4000), (29_000, 2000), (3, 5), (15_000, 1) })
            Assert.Equal(whole.Skip(2 * place).Take(2 * count), reader.Read(place, count).ToArray());
        Assert.Equal(whole[30_000..30_002], reader.LoopStart);
    }

    private static short Tone(double frequency, double time) => (short)(12000 * Math.Sin(2 * Math.PI * frequency * time) * Math.Exp(-3 * time));

    /// <summary>How far the noise lies below the sound, in decibels.</summary>
    private static double CleannessOf(short[] samples, short[] heard, int channel)
    {
        double sound = 0, noise = 0;
        for (int i = channel; i < samples.Length; i += 2)
        {
            sound += Math.Pow(samples[i], 2);
            noise += Math.Pow(samples[i] - heard[i], 2);
        }
        // Noise with a ten-thousandth of the sound's power gives 40 dB, the bound used above.
        return 10 * Math.Log10(sound / noise);
    }
}
