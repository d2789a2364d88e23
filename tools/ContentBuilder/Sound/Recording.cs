namespace Tillory.ContentBuilder.Sound;

/// <summary>A finished sound: one channel or two, and the sample from which a loop goes on.</summary>
public sealed record Recording(double[][] Channels, int LoopFrom = 0)
{
    public const int Rate = 44100;

    /// <summary>The form in which the game gets it.</summary>
    public byte[] Pack()
    {
        int channels = Channels.Length, length = Channels[0].Length;
        short[] samples = new short[channels * length];
        for (int i = 0; i < samples.Length; i++) samples[i] = (short)Math.Round(short.MaxValue * Channels[i % channels][i / channels]);
        return PackedSound.Pack(new SoundShape(Rate, channels, length, LoopFrom), samples);
    }
}
