/*
 * Plays film files in a VideoPlayer and checks pictures, sound and faults. Open writes a film to
 * the temporary file and prepares it; Watch then runs frames, waiting for the background work
 * before each, so that results do not depend on the speed of the machine. Look reads the number
 * drawn into the current picture, and the player's notices gather in Log. Films come from
 * TestFilm, from raw bytes or from a file beside the tests.
 */
using Tillory.Engine.Tests.Interface;

namespace Tillory.Engine.Tests.Films;

/// <summary>Films from files, in a player on a page.</summary>
public sealed class FileTests : InterfaceTest
{
    private readonly string _path = Path.GetTempFileName();
    private readonly VideoPlayer _player;
    /// <summary>
    /// The last number read by Look, kept for frames that bring no new picture; -1 before the
    /// first.
    /// </summary>
    private int _seen = -1;

    public FileTests()
    {
        _player = new Node("player", Page.Node).Add<VideoPlayer>();
        _player.PrepareCompleted += _ => Log.Add("prepared");
        _player.EndReached += _ => Log.Add("over");
        _player.ErrorReceived += (_, fault) => Log.Add(fault);
    }

    [Fact]
    public void Every_picture_is_seen_in_its_time_and_one_without_contents_looks_as_the_one_before()
    {
        // Each fourth picture is empty. It still counts in Frame and takes its tenth of a second,
        // but Look goes on giving the number before it.
        Open(new TestFilm { Pictures = 20, Picture = static number => number % 4 == 3 ? [] : TestFilm.Draw(number) });
        var seen = new List<int> { Look() };
        _player.Play();
        for (int frame = 0; frame < 130; frame++)
        {
            Watch();
            // Ten pictures a second; the small addition keeps a position just short of a border
            // from being rounded down. After the end the last picture, 19, stays.
            Assert.Equal(Math.Min(19, (int)(_player.Position * 10 + .001f)), _player.Frame);
            if (seen[^1] != Look()) seen.Add(Look());
        }
        Assert.Equal(0, seen[0]);
        Assert.Equal(Enumerable.Range(0, 20).Where(static number => number % 4 != 3), seen);
        Assert.Equal(["prepared", "over"], Log);
    }

    /// <summary>Six pictures and half a second of sound of ours, put together by somebody else's program.</summary>
    [Fact]
    public void A_film_that_another_program_wrote_is_shown()
    {
        Open(File.ReadAllBytes(Path.Combine(AppContext.BaseDirectory, "Films", "elsewhere.avi")));
        _player.Play();
        for (int number = 0; number < 6; number++)
        {
            // Half the time of a picture at 12 a second, so each look falls in the middle of a
            // picture and not on a border.
            Watch(1 / 24f);
            Assert.Equal(number, Look());
            Assert.Equal(_player.Position, _player.Get<SoundSource>()!.Position, .05f);
            Watch(1 / 24f);
        }
        Watch();
        Assert.Equal((.5f, "over"), (_player.Position, Log[^1]));
    }

    [Fact]
    public void Sound_and_picture_are_together_after_a_minute_and_after_a_halt()
    {
        var mix = new SoundMix();
        Audio.Device = mix;
        Open(new TestFilm { Pictures = 700 });
        _player.Play();
        // The sound loads in the background, and comparing it with the picture makes sense only
        // once it is there.
        Assert.True(SpinWait.SpinUntil(() => !mix.IsLoading, TimeSpan.FromMinutes(1)), "The sound is not there after a minute.");
        // A sample from the beginning, against which Lead measures the later ones.
        float first = Listen(3);
        for (int second = 0; second < 60; second++) Listen(60);
        Assert.InRange(TestFilm.Lead(Look(), Listen(1), first), -1, 1);

        // The machine stands still for a second: the frames tell of a third of it, the sound goes on.
        Assert.InRange(TestFilm.Lead(Look(), Hear(mix, 1), first), -11, -9);
        Watch(1 / 3f);
        // The frame above covers just a third of the lost second, so the player has to follow the
        // sound to be within one picture again.
        float sample = Listen(10);
        Assert.InRange(TestFilm.Lead(Look(), sample, first), -1, 1);

        // Runs frames and takes the same time of sound from the mix after each, as a real device
        // would; returns the last sample heard.
        float Listen(int frames)
        {
            float last = 0;
            for (int frame = 0; frame < frames; frame++)
            {
                Watch();
                last = Hear(mix, 1 / 60f);
            }
            return last;
        }
    }

    public static TheoryData<string, object> Refused => new()
    {
        { "Only films in the form AVI can be shown.", "no film at all" },
        { "Only films in the form AVI can be shown.", "" },
        { "Only films with Motion JPEG pictures can be shown.", new TestFilm { Coding = "H264" } },
        { "Only films whose sound is 16-bit PCM for one or two ears can be shown.", new TestFilm { SoundBits = 8 } },
        { "The film says that it is 4000 x 32; 1920 x 1080 is the most.", new TestFilm { Width = 4000 } },
        { "The film has 100 pictures a second; 60 are the most.", new TestFilm { Rate = 100 } },
        { "The film lasts 121 seconds; 120 are the most.", new TestFilm { Pictures = 121, Rate = 1 } },
        { "The film has no pictures.", new TestFilm { Pictures = 0 } },
        { "A picture has another size than the film, or is damaged.", new TestFilm { Width = 16 } },
        { "A picture takes too long.", new TestFilm { Picture = static number => TestFilm.Repeat(TestFilm.Draw(number), 60) } },
    };

    [Theory]
    [MemberData(nameof(Refused))]
    public void What_cannot_be_shown_is_told_before_it_begins(string fault, object film)
    {
        // A text stands for the bare bytes of a file, and the empty one for an empty file.
        if (film is string text) Open(text.Select(static letter => (byte)letter).ToArray());
        else Open((TestFilm)film);
        // Play is not called: the fault comes from preparing, and "prepared" must not stand beside
        // it.
        Assert.Equal([fault], Log);
    }

    [Fact]
    public void The_first_damaged_picture_ends_the_film()
    {
        // Pictures 0 to 4 are whole, later ones lack their last 200 bytes. Preparing succeeds, and
        // the fault comes during play.
        Open(new TestFilm { Picture = static number => TestFilm.Draw(number)[..(number < 5 ? ^0 : ^200)] });
        _player.Play();
        Watch(.1f, 20);
        Assert.Equal(["prepared", "A picture is damaged."], Log);
        Assert.False(_player.IsPrepared);
        // Where the system locks open files, as Windows does, this fails if the player still holds
        // the film.
        File.Delete(_path);
    }

    /// <summary>Cut off, or with changed bytes: each is shown to its end or breaks, and nobody is kept busy by it.</summary>
    [Fact]
    public void Damaged_films_do_no_harm()
    {
        byte[] whole = new TestFilm { Pictures = 6 }.Write();
        // A fixed seed, so that a failure can be repeated.
        var random = new Random(20);
        int broken = 0;
        for (int i = 0; i < 200 * Soak.Times; i++)
        {
            // Each fourth film is cut off at a random place, maybe to nothing; the others are
            // copies, so that the changes below do not reach the whole one.
            byte[] film = i % 4 == 0 ? whole[..random.Next(whole.Length)] : [.. whole];
            // One to three bytes are changed, by turns within the first 400 bytes and anywhere in
            // the film.
            for (int change = i % 4; change > 0; change--) film[random.Next(Math.Min(film.Length, i % 8 < 4 ? 400 : film.Length))] = (byte)random.Next(256);
            Open(film);
            _player.Play();
            // 1300 frames of 0.1 s are 130 s, more than the 120 s a film may last, so one that is
            // neither over nor broken by then is stuck.
            for (int frame = 0; frame < 1300 && Log.Count == 1 && Log[0] == "prepared"; frame++) Watch(.1f);
            // One notice if the film was refused, two if it was prepared and then ended or broke.
            Assert.InRange(Log.Count, 1, 2);
            if (TakeLog()[^1] != "over") broken++;
        }
        // Both bounds guard the test itself: enough films must break, and some must still play to
        // the end.
        Assert.InRange(broken, 50 * Soak.Times, 199 * Soak.Times);
    }

    public override void Dispose()
    {
        // The order counts: the world goes first, then the background work may finish, and then
        // the file is free to be deleted.
        base.Dispose();
        Background.Settle();
        File.Delete(_path);
    }

    private static float Hear(SoundMix mix, float seconds)
    {
        // Two samples for each moment, one per ear; taking them moves the mix on by that time.
        float[] samples = new float[(int)(seconds * SoundMix.Rate) * 2];
        mix.Read(samples);
        return samples[^1];
    }

    private void Open(TestFilm film) => Open(film.Write());

    private void Open(byte[] film)
    {
        File.WriteAllBytes(_path, film);
        _player.Url = _path;
        _player.Prepare();
        // A few frames for the player to take over what the background has read, and to tell of
        // it.
        Watch(frames: 4);
    }

    /// <summary>Frames of a machine that reads as fast as the film goes.</summary>
    private void Watch(float seconds = 1 / 60f, int frames = 1)
    {
        for (; frames > 0; frames--)
        {
            Assert.True(Background.Settle());
            Play(seconds: seconds);
        }
    }

    /// <summary>The number that the picture tells.</summary>
    private int Look()
    {
        // TakeNext gives pixels when the texture has new ones since the last call; otherwise the
        // old number holds.
        if (_player.Node.GetBelow<Image>()?.Sprite!.Texture.TakeNext() is { } pixels) _seen = TestFilm.NumberOf(pixels);
        return _seen;
    }
}
