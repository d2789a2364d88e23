/*
 * Plays the film clips frame by frame and checks their length, their closing name, the gift for
 * watching and what their bundle brings along. The waiting loops count frames and end early on
 * success, so a film that hangs fails the test and does not block it.
 */
using System.Numerics;

namespace Tillory.Gallery.Tests;

public sealed class FilmTests : GalleryTest
{
    [Fact]
    public void Every_play_is_short_and_ends_with_the_name_of_its_farm()
    {
        GalleryPage.Open("Films");
        Game.Step(5);
        VideoPlayer player = Scenes.Find<VideoPlayer>()!;
        VideoClip[] clips = [.. Assets.Loaded("resources")!.LoadAll<VideoClip>()];
        Assert.Equal(6, clips.Length);
        foreach (VideoClip clip in clips)
        {
            bool isOver = false;
            // Handlers of earlier clips stay attached, but each sets the variable of its own
            // round, so they do no harm here.
            player.EndReached += _ => isOver = true;
            Game.Tap(clip.Play);
            // 400 frames at 1/30 s are 13.3 s, enough for the longest length allowed below, 11 s.
            for (int frame = 0; frame < 400 && !isOver; frame++) Game.Step(seconds: 1 / 30f);
            Assert.True(isOver, clip.Play);
            Assert.InRange(clip.Length, 8, 11);
            Label name = player.Node.GetAllBelow<Label>().Last();
            Assert.Contains(name.Text, new[] { "Apple Hollow", "Sunflower Hill" });
            Assert.True(player.Node.Rect!.Local.Transform(player.Node.World).Contains(new Vector2(name.Node.Position.X, name.Node.Position.Y)), clip.Play);
        }
    }

    [Fact]
    public void Whoever_watches_a_film_to_its_end_gets_his_gift()
    {
        GalleryPage.Open("Ads");
        Game.Step(5);
        Game.Tap("Watch");
        // A missing player counts as not yet playing, so this also waits for the player to appear.
        for (int frame = 0; frame < 500 && Scenes.Find<VideoPlayer>() is not { IsPlaying: true }; frame++) Game.Step();
        for (int frame = 0; frame < 500 && Scenes.Find<VideoPlayer>() is { IsPlaying: true }; frame++) Game.Step(seconds: 1 / 30f);
        Game.Step(120);
        Game.Tap("Close");
        Game.Step(5);
        Assert.Equal("Here is your gift", Scenes.Find<AdSystemExampleSceneHandler>()!.AnswerText.Text);
    }

    /// <summary>A farm's configs are found by their kind in whatever bundle is loaded: a film must not bring along those of another farm.</summary>
    [Fact]
    public void Plays_load_nothing_but_pictures_sounds_and_themselves()
    {
        Bundle films = Assets.LoadBundle(Film.Bundle)!;
        Assert.All(films.Dependencies, static name => Assert.Empty(Assets.LoadBundle(name)!.NamesOf(AssetKind.Record)));
    }
}
