/*
 * Plays films made of the game's own objects in a VideoPlayer on a page. The constructor writes a
 * bundle with a play of 4 s, a template without a film and a sound, and opens it before the player
 * is made. Prepare chooses a play by name and runs frames until it is loaded; the tests then drive
 * time by Play and Step and read the notices from Log.
 */
using System.Numerics;
using System.Text;
using Tillory.Engine.Tests.Interface;

namespace Tillory.Engine.Tests.Films;

/// <summary>Plays of the game's own, in a player on a page.</summary>
public sealed class PlayTests : InterfaceTest
{
    private readonly string _folder = Directory.CreateTempSubdirectory().FullName;
    private readonly VideoPlayer _player;

    public PlayTests()
    {
        var sound = new SoundShape(1000, 1, 3000, 0);
        // The box moves from -300 to 100 within 2 s and stays there. Its alpha has two keys at
        // second 1, so it drops from 1 to 0 without fading.
        BundleFile.Write(Path.Combine(_folder, "films.bundle"), "films", [],
        [
            (AssetKind.Template, "walk", Encoding.UTF8.GetBytes("""
                <Object name="walk">
                  <Film length="4" music="films/song"><sounds><FilmSound at="1" clip="films/song"/></sounds></Film>
                  <Object name="Box" size="100 100"><Veil/><FilmPart x="0:-300 2:100" alpha="1:1 1:0"/></Object>
                </Object>
                """)),
            (AssetKind.Template, "box", Encoding.UTF8.GetBytes("<Object name='box'><Veil/></Object>")),
            (AssetKind.Sound, "song", PackedSound.Pack(sound, new short[sound.Samples])),
        ]);
        Assets.Open(_folder);
        var node = new Node("player", Page.Node);
        node.AddRect().Size = new Vector2(1024, 768);
        _player = node.Add<VideoPlayer>();
        _player.PrepareCompleted += _ => Log.Add("prepared");
        _player.EndReached += _ => Log.Add("over");
        _player.ErrorReceived += (_, fault) => Log.Add(fault);
    }

    [Fact]
    public void A_play_keeps_to_the_frames_whatever_the_game_does()
    {
        Prepare("walk");
        Node box = _player.Node.GetBelow<Film>()!.Node.Find("Box")!;
        Play(30);
        // Being prepared is not playing: after 30 frames the play is still at its first moment.
        Assert.Equal((0, -300, false), (_player.Position, box.LocalPosition.X, _player.IsPlaying));

        // A halted game and paused sound must not hold up the play: 60 frames of 0.05 s still make
        // 3 s.
        Time.Scale = 0;
        Audio.IsPaused = true;
        _player.Play();
        Play(60, .05f);
        Assert.Equal(3, _player.Position, .001f);
        Assert.Equal(100, box.LocalPosition.X);
        Assert.Equal(3, _player.Get<SoundSource>()!.Position, .06f);
        Assert.Equal(0, box.Get<CanvasGroup>()!.Alpha);

        _player.Pause();
        Play(60);
        // The pause holds the position and silences the music as well.
        Assert.Equal((3, false), (MathF.Round(_player.Position, 3), _player.Get<SoundSource>()!.IsPlaying));
        _player.Play();
        // 3 + 0.9 leaves 0.1 s, so the step of 0.2 s below passes the end at 4.
        Play(seconds: .9f);
        Time.Scale = 1;
        Step(seconds: .2f);   // the last moment: whoever halts now must still hear of the end
        _player.Pause();
        _player.Play();
        Play(120);
        Assert.Equal((4, false), (_player.Position, _player.IsPlaying));
        // One "over", although the player was paused and played again right at the end.
        Assert.Equal(["prepared", "over"], Log);
        Assert.True(box.IsAlive());
    }

    [Fact]
    public void A_play_fills_its_rectangle_from_narrow_to_wide()
    {
        // The expected scale is the smaller of width / 2048 and height / 1536: 3326 x 1536 gives 1
        // by its height, 1024 x 1536 gives 0.5 by its width.
        foreach ((float width, float height, float size) in new[] { (2048f, 1536f, 1f), (3326, 1536, 1), (1024, 1536, .5f), (4000, 768, .5f) })
        {
            _player.Node.Rect!.Size = new Vector2(width, height);
            Prepare("walk");
            Assert.Equal(size, _player.Node.GetBelow<Film>()!.Node.LocalScale.X, .001f);
        }
    }

    [Theory]
    [InlineData("nothing")]
    [InlineData("box")]
    public void What_is_no_play_is_told_once_and_another_one_can_follow(string name)
    {
        // "nothing" is not in the bundle, and "box" is there but has no Film; both end in the same
        // fault.
        Prepare(name);
        // Playing after the fault must not tell of it a second time.
        _player.Play();
        Play(10);
        Assert.Equal([$"There is no play \"films/{name}\"."], TakeLog());
        Prepare("walk");
        Assert.Equal(["prepared"], Log);
    }

    [Fact]
    public void Whoever_changes_his_mind_hears_nothing_of_the_first_film()
    {
        _player.Clip = new VideoClip { Play = "box" };
        // No frame passes before the next choice, so "box" is dropped while still loading and its
        // fault is not told.
        _player.Prepare();
        Prepare("walk");
        _player.Clip = null;
        Play(10);
        Assert.Equal(["prepared"], Log);
        // Taking the clip away removes the objects of the play too, without another notice.
        Assert.Null(_player.Node.GetBelow<Film>());
    }

    public override void Dispose()
    {
        base.Dispose();
        Directory.Delete(_folder, true);
    }

    private void Prepare(string play)
    {
        _player.Clip = new VideoClip { Play = play };
        _player.Prepare();
        // Waiting for the background before each frame lets loading that takes several stages move
        // on by one in each; ten frames are enough here.
        for (int frame = 0; frame < 10; frame++)
        {
            Background.Settle();
            Play();
        }
    }
}
