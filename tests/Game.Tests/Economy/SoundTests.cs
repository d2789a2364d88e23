namespace Tillory.Tests.Economy;

public sealed class SoundTests : WorldTest
{
    /// <summary>A level is left while it is paused. What the pause has held must not come back in the next scene.</summary>
    [Fact]
    public void Only_music_outlives_a_level()
    {
        SoundManager manager = new Node("Sound").Add<SoundManager>();
        SoundHelper.PlayMusic(Clip(60));
        SoundHelper.PlaySound(Clip(2));
        SoundHelper.PlayInPool(Clip(8), this, loop: true);
        SoundHelper.PauseSound();
        Step(frames: 5);
        Assert.Equal(3, CountPlaying());

        manager.OnSceneLoad();
        SoundHelper.UnPauseSound();
        Step();
        Assert.Equal(1, CountPlaying());

        int CountPlaying() => manager.Node.GetAllBelow<SoundSource>().Count(static source => source.IsPlaying);
    }

    [Fact]
    public void A_jingle_is_followed_by_the_music_that_it_interrupted()
    {
        SoundManager manager = new Node("Sound").Add<SoundManager>();
        SoundClip song = Clip(60);
        SoundHelper.PlayMusic(song);
        Step(frames: 5);
        SoundHelper.PlayJingle(Clip(3));
        Step(frames: 10);
        SoundHelper.PlayJingle(Clip(2));
        Assert.DoesNotContain(song, Music());
        Step(frames: 25);
        Assert.Equal([song], Music());

        SoundHelper.StopMusic();
        SoundHelper.PlayJingle(Clip(2));
        Step(frames: 25);
        Assert.Empty(Music());

        IEnumerable<SoundClip?> Music() => manager.Node.GetAllBelow<SoundSource>().Where(static source => source.IsPlaying).Select(static source => source.Clip);
    }

    private static SoundClip Clip(int seconds) => new(new SoundShape(1000, 1, seconds * 1000, 0), static () => []);
}
