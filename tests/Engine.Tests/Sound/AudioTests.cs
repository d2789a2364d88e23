/*
 * Plays clips on sound sources and checks what the output device is told, without a sound being
 * made. The constructor puts a RecordingDevice into the static Audio.Device before a test uses the
 * source, so starts, stops, ends and volumes arrive there as lines and numbers. Run moves the game
 * on in steps of a hundredth of a second, and the checks then read the device's lines or the state
 * of the source. The clips come from Clip, which gives them a length but no sample data.
 */
using static Tillory.Engine.MixerGroup;

namespace Tillory.Engine.Tests;

public sealed class AudioTests : WorldTest
{
    private readonly RecordingDevice _device = new();
    private readonly SoundSource _source;

    public AudioTests()
    {
        Audio.Device = _device;
        _source = new Node("Radio").Add<SoundSource>();
    }

    [Fact]
    public void A_clip_ends_after_its_length_and_the_next_one_follows()
    {
        _source.Play(Clip("short", 1));
        _source.PlayAfterwards(Clip("long", 10), true);
        Run(0.9f);
        Assert.Equal("short", _source.Clip?.Name);
        Run(0.2f);
        Assert.Equal(["start short", "end short", "start long"], _device.Told);
        // 25 seconds take the looping clip past its 10 seconds twice, and it must still be
        // playing.
        Run(25);
        Assert.True(_source.IsPlaying);

        _source.Play(Clip("last", 1));
        Run(1.1f);
        Assert.False(_source.IsPlaying);
        // Without its starts the device was told "end short", "stop long" and "end last". Skip
        // drops the first, and sorting the other two makes the check independent of which of them
        // was told earlier.
        Assert.Equal(["stop long", "end last"], _device.Told.Where(line => !line.StartsWith("start")).Skip(1).Order().Reverse());
    }

    [Fact]
    public void A_loop_goes_on_from_its_loop_point()
    {
        _source.Play(Clip("piece", 4, loopFrom: 3), true);
        Run(4.5f);
        // 4.5 seconds lead half a second past the end at 4, and the loop goes on from 3, which
        // gives 3.5.
        Assert.Equal(3.5f, _source.Position, 0.01f);
        _source.Pitch = 2;
        Run(0.1f);
        // At pitch 2 a tenth of a second covers 0.2 seconds of the clip, from 3.5 to 3.7.
        Assert.Equal(3.7f, _source.Position, 0.01f);
    }

    [Fact]
    public void The_pause_of_the_level_holds_effects_but_not_the_interface_and_the_music()
    {
        SoundSource music = new Node("Music").Add<SoundSource>();
        music.IgnoresPause = true;
        _source.Play(Clip("effect", 1));
        music.Play(Clip("music", 1));
        Audio.IsPaused = true;
        Run(2);
        Assert.Equal((true, false), (_source.IsPlaying, music.IsPlaying));

        Audio.IsPaused = false;
        // The effect stood still during the pause, so its second is over only after this run.
        Run(1.1f);
        Assert.False(_source.IsPlaying);
    }

    [Fact]
    public void A_paused_source_stands_still_until_it_is_resumed()
    {
        _source.Play(Clip("timer", 1));
        Run(0.5f);
        _source.Pause();
        Run(5);
        Assert.Equal((false, true), (_source.IsPlaying, _source.IsPaused));
        _source.Resume();
        Assert.True(_source.IsPlaying);
        // With the 0.5 seconds before the pause this makes 1.1, just past the clip's length; the 5
        // paused seconds do not count.
        Run(0.6f);
        Assert.False(_source.IsPlaying);
    }

    [Theory]
    [InlineData("MusicVolume", 0, 0.5f)]
    [InlineData("MusicVolume", -20, 0.05f)]
    [InlineData("MusicVolume", -80, 0)]
    [InlineData("SoundVolume", -80, 0.5f)]
    public void Groups_have_their_volume_in_decibels(string parameter, float decibels, float heard)
    {
        _source.Group = Music;
        _source.Volume = 0.5f;
        _source.Play(Clip("piece", 10));
        Assert.True(Mixer.SetVolume(parameter, decibels));
        // Decibels act as the factor 10^(dB/20): -20 gives 0.1, times the source's 0.5 is 0.05,
        // and -80 gives 0.00005, which the tolerance takes as 0. No step lies in between, so a
        // change of the mixer must reach the device at once.
        Assert.Equal(heard, _device.Volumes["piece"], 0.001f);

        Audio.IsMuted = true;
        Assert.Equal(0, _device.Volumes["piece"]);
    }

    [Fact]
    public void Music_that_plays_already_is_not_started_again_and_other_music_takes_over_softly()
    {
        SoundClip town = Clip("town", 60), level = Clip("level", 60);
        _source.ChangeTo(town);
        Run(5);
        // Asking for the clip that already plays must leave it alone: the position below is 10,
        // where a restart would give 5.
        _source.ChangeTo(town);
        Run(5);
        Assert.Equal(["start town"], _device.Told);
        Assert.Equal(10, _source.Position, 0.01f);

        _source.ChangeTo(level, fade: 1);
        // Half of the one-second fade is over, so the old clip and the new one are both at half
        // volume.
        Run(0.5f);
        Assert.Equal(0.5f, _device.Volumes["town"], 0.02f);
        Assert.Equal(0.5f, _device.Volumes["level"], 0.02f);
        Run(0.6f);
        Assert.Equal(["start town", "start level", "stop town"], _device.Told);
        Assert.Equal(1, _device.Volumes["level"]);
    }

    [Fact]
    public void Sounds_end_with_their_source_and_with_their_clip()
    {
        SoundClip clip = Clip("a", 10);
        _source.PlayOnce(clip);
        _source.PlayOnce(Clip("b", 10));
        clip.Destroy();
        Run(0.1f);
        Assert.Equal("stop a", _device.Told[^1]);
        Assert.True(_source.IsPlaying);

        _source.Node.Active = false;
        Run(0.1f);
        Assert.Equal("stop b", _device.Told[^1]);
    }

    [Fact]
    public void A_loop_that_plays_by_itself_sounds_just_as_long_as_its_object_works()
    {
        Node meadow = new("Meadow") { Active = false };
        meadow.Add(new SoundSource { Clip = Clip("birds", 1), Loop = true, PlayOnStart = true });
        Run(2);
        Assert.Empty(_device.Told);
        for (int visit = 0; visit < 2; visit++)
        {
            meadow.Active = true;
            Run(2);
            meadow.Active = false;
            Run(2);
        }
        // The source starts again on the second visit too, so the start belongs to becoming active
        // and not just to the first time.
        Assert.Equal(["start birds", "stop birds", "start birds", "stop birds"], _device.Told);
    }

    [Fact]
    public void A_warm_game_makes_its_sounds_without_new_memory()
    {
        // The recording device builds a string for what it is told, which would count as new
        // memory, so the test runs without a device.
        Audio.Device = null;
        SoundClip coin = Clip("coin", 0.1f);
        // The first round lets pools and lists grow to their size; the second one is measured.
        PlayCoins(100);
        Assert.Equal(0, Allocated.By(() => PlayCoins(100)));

        void PlayCoins(int frames)
        {
            for (int i = 0; i < frames; i++)
            {
                _source.PlayOnce(coin);
                Step();
            }
        }
    }

    /// <summary>
    /// At 1000 samples a second and one channel, 4 seconds with a loop from 3 become 4000 samples
    /// with the loop point at 3000.
    /// </summary>
    private static SoundClip Clip(string name, float seconds, float loopFrom = 0) =>
        new(new SoundShape(1000, 1, (int)(seconds * 1000), (int)(loopFrom * 1000)), () => []) { Name = name };

    /// <summary>
    /// Rounding keeps a product that falls just below a whole number from losing a step.
    /// </summary>
    private static void Run(float seconds) => Step((int)MathF.Round(seconds * 100), 0.01f);

    private sealed class RecordingDevice : ISoundDevice
    {
        public List<string> Told { get; } = [];
        public Dictionary<string, float> Volumes { get; } = [];

        public void Prepare(SoundClip clip) { }

        public void Start(Voice voice)
        {
            Told.Add($"start {voice.Clip.Name}");
            // The volume is noted at the start as well, so a test can read it before anything has
            // changed it.
            Change(voice);
        }

        public void Change(Voice voice) => Volumes[voice.Clip.Name] = voice.Volume;
        public void Align(Voice voice) { }
        public void Stop(Voice voice) => Told.Add($"stop {voice.Clip.Name}");
        public void End(Voice voice) => Told.Add($"end {voice.Clip.Name}");
    }
}
