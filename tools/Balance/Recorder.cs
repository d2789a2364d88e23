namespace Tillory.Balance;

/// <summary>Writes down what a player hears in the kitchen, as fast as it is played, and knows how loud it was.</summary>
internal sealed class Recorder
{
    private const int BytesPerSample = 2, HeadLength = 44, LongestRecord = 600;

    private readonly SoundMix _mix = new();
    private readonly BinaryWriter _file;
    private float[] _samples = [];
    private long _count;
    private double _squares;
    private float _loudest;

    /// <param name="file">A sound file in the form "wav".</param>
    private Recorder(string file)
    {
        _file = new BinaryWriter(File.Create(file));
        _file.Write(new byte[HeadLength]);
        Audio.Device = _mix;
        Record().Forget(this);
    }

    private float Seconds => _count / 2f / SoundMix.Rate;

    /// <summary>In decibels below the loudest that there is.</summary>
    private double Average => 10 * Math.Log10(_squares / _count);

    /// <inheritdoc cref="Average"/>
    private double Loudest => 20 * Math.Log10(_loudest);

    /// <summary>Lets somebody play on a farm for ten minutes, and tells how loud it was.</summary>
    public static void Listen(string farm, string file)
    {
        using var campaign = new Campaign(Habits.Casual, 1);
        var recorder = new Recorder(file);
        foreach (Play _ in campaign.Run(farm, int.MaxValue, Crowd.MaxTries))
            if (recorder.Seconds > LongestRecord) break;
        recorder.Finish();
        Console.WriteLine($"{recorder.Seconds:0} s: {recorder.Average:0.0} dB on average, {recorder.Loudest:0.0} dB at the loudest");
    }

    /// <summary>Ends the file.</summary>
    private void Finish()
    {
        int length = (int)_count * BytesPerSample;
        _file.Seek(0, SeekOrigin.Begin);
        _file.Write("RIFF"u8);
        _file.Write(HeadLength - 8 + length);
        _file.Write("WAVEfmt "u8);
        _file.Write(16);
        _file.Write((short)1);
        _file.Write((short)2);
        _file.Write(SoundMix.Rate);
        _file.Write(SoundMix.Rate * 2 * BytesPerSample);
        _file.Write((short)(2 * BytesPerSample));
        _file.Write((short)(8 * BytesPerSample));
        _file.Write("data"u8);
        _file.Write(length);
        _file.Dispose();
    }

    private async Task Record()
    {
        while (true)
        {
            await Frames.Next();
            // Where a player sits, a moment is enough to read a sound.
            while (_mix.IsLoading) Thread.Yield();
            int count = (int)MathF.Round(Time.UnscaledDelta * SoundMix.Rate) * 2;
            if (_samples.Length != count) _samples = new float[count];
            _mix.Read(_samples);
            if (FarmContext.Instance is { LoadingService.IsActive: false }) Write();
        }
    }

    private void Write()
    {
        foreach (float sample in _samples)
        {
            _squares += sample * sample;
            _loudest = Math.Max(_loudest, Math.Abs(sample));
            _file.Write((short)(sample * short.MaxValue));
        }
        _count += _samples.Length;
    }
}
