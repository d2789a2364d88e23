/*
 * Sets a FigurePlayer to chosen moments and checks where its bones and pictures lie and what its
 * slots show. Each test has its own player on the man of TestFigure, whose hand rests at 60, 110.
 * Hand and Near check bones through the player, while Corners draws the figure and reads the
 * vertices. Setting Time on an entry poses the figure without a step; mixing between animations
 * needs Advance.
 */
using System.Numerics;

namespace Tillory.Engine.Tests.Figures;

public class FigurePoseTests : WorldTest
{
    private readonly FigureData _data = TestFigure.Create();
    private readonly FigurePlayer _player;

    public FigurePoseTests() => _player = new FigurePlayer { Data = _data };

    private Vector2 Hand => _player.Bone("hand").Translation;

    // The arm, 40 long, swings from 0 to 90 degrees within the second; the body moves by 10 20 in its second half.
    [Theory]
    [InlineData(0, 60, 110)]
    [InlineData(.25f, 20 + 40 * .97366f, 110 + 40 * .22801f)]
    [InlineData(.5f, 20 + 40 * .70711f, 110 + 40 * .70711f)]
    [InlineData(.75f, 25 + 40 * .22801f, 120 + 40 * .97366f)]
    [InlineData(1, 30, 170)]
    public void Values_swing_between_their_keys_and_bones_take_their_children_along(float time, float x, float y)
    {
        // The swing is eased by a cosine: at 0.25 it has done (1 - cos 45°) / 2 = 0.146 of the 90
        // degrees, about 13.2, and not a quarter. At 0.75 the body is halfway between its keys at
        // 0.5 and 1 and adds 5, 10.
        _player.Play("wave").Time = time;
        Near(x, y, Hand);
        _player.IsMirrored = true;
        Near(-x, y, Hand);
    }

    [Fact]
    public void An_animation_melts_out_of_the_pose_before_it_on_the_shorter_way()
    {
        Near(60, 110, Hand);
        _player.Play("up").MixDuration = 1;
        // With nothing before it to mix from, "up" is there in full at once, in spite of its
        // second of mixing. It holds the arm at 270 degrees, so the hand hangs 40 below the
        // shoulder.
        Near(20, 70, Hand);

        _player.Advance(.5f);
        // The mix given for this pair, from index 4 to index 5, goes before the default of 0.
        Assert.Equal(.2f, _player.Play("down").MixDuration);
        Near(20, 70, Hand);
        _player.Advance(.1f);
        // Half of the 0.2 s leads from 270 to 315 degrees on the way to 360. The longer way down
        // to 0 would pass 135 and put the hand at the upper left.
        Near(20 + 40 * .70711f, 110 - 40 * .70711f, Hand);
        _player.Advance(.1f);
        Near(60, 110, Hand);

        _player.Play("up");
        _player.Advance(.1f);
        // Two changes without a step between them: the arm must still be seen where "up" held it,
        // not jump to the setup pose.
        _player.PlayEmpty();
        _player.Play("down").MixDuration = 1;
        Near(20, 70, Hand);
        _player.Clear();
        Near(60, 110, Hand);
    }

    [Fact]
    public void Parts_lie_where_they_were_drawn_and_guests_hang_on_the_joint()
    {
        var apple = new Sprite(new Texture(8, 8), default) { Size = new Vector2(20, 20), Area = new Rect(0, 0, 20, 20), Pivot = new Vector2(10, 20) };
        _player.Slot("hand")!.Picture = apple;
        // In drawing order body, arm, hand. The apple's pivot 10, 20 lies on the hand at 60, 110,
        // which puts its corner at 50, 90.
        Assert.Equal(["0 0", "20 105", "50 90"], Corners());

        // The body is faded out, the arm shows a hook and points up to the right.
        _player.Play("wave").Time = .5f;
        // Turned by 45 degrees about 20, 110, the corner 5 below the shoulder comes to 23.5,
        // 106.5. The apple turns along with the hand.
        Assert.Equal(["24 106", "55 117"], Corners());
    }

    [Fact]
    public void The_animation_has_the_last_word_about_what_a_slot_shows()
    {
        PosedSlot arm = _player.Slot("arm")!, body = _player.Slot("body")!;
        Assert.Equal("arm", arm.Picture?.Name);
        _player.Skin = "pirate";
        Assert.Equal("hook", arm.Picture?.Name);
        // The game's own choice goes before the skin, until an animation has a key for the slot.
        arm.Picture = null;
        body.Color = new Color(1, 0, 0, .5f);
        Assert.Null(arm.Picture);

        FigureEntry wave = _player.Play("wave");
        wave.Time = .4f;
        // The picture keys of "wave" begin at 0.5, so before them the slot keeps the null set
        // above.
        Assert.Null(arm.Picture);
        wave.Time = .5f;
        // The key shows the hook over that null, while the alpha of the animation is multiplied
        // with the slot's own: 0.5 * 0 = 0.
        Assert.Equal(("hook", new Color(1, 0, 0, 0)), (arm.Picture?.Name, body.Color));
        wave.Time = .8f;
        Assert.Null(arm.Picture);
        _player.Clear();
        // The animation has only covered the values of the game; without it they are back.
        Assert.Equal((null, .5f), (arm.Picture, body.Color.A));
    }

    [Fact]
    public void Another_figure_starts_anew_and_what_it_lacks_is_reported_once()
    {
        _player.Skin = "pirate";
        // Fails the test if the entry of the old figure lives on: the 5 s below would be long
        // enough to complete it.
        _player.Play("up").Completed += () => Assert.Fail("The old figure is gone.");
        PosedSlot arm = _player.Slot("arm")!;
        Assert.Equal("hook", arm.Picture?.Name);
        _player.Data = new FigureData
        {
            Name = "stone",
            Bones = [new FigureBone("rock", -1, default, default)],
            Slots = [],
            Pictures = [],
            Skins = [],
            Animations = [],
            DefaultMix = 0,
            Mixes = [],
        };
        _player.Advance(5);
        Assert.Null(_player.Current);
        // A slot fetched from the old figure can still be read and keeps what it showed.
        Assert.Equal("hook", arm.Picture?.Name);
        for (int i = 0; i < 2; i++)
        {
            Assert.Equal(Matrix3x2.Identity, _player.Bone("hand"));
            Assert.Null(_player.Slot("hand"));
            _player.Skin = "rich";
        }
        Assert.Equal(["The figure stone has no bone \"hand\".", "The figure stone has no slot \"hand\".", "The figure stone has no skin \"rich\"."],
            TakeErrors());
    }

    /// <summary>The lower left corners of the visible pictures, in whole units.</summary>
    private IEnumerable<string> Corners()
    {
        var list = new DrawList();
        _player.Draw(list, Matrix3x2.Identity, Color.White);
        Vertex[] corners = [.. list.Vertices];
        // A picture has four vertices, the first of them its lower left corner; a fully faded
        // picture has none.
        return corners.Chunk(4).Select(quad => $"{MathF.Round(quad[0].Position.X)} {MathF.Round(quad[0].Position.Y)}");
    }

    private static void Near(float x, float y, Vector2 point) => Assert.True(Vector2.Distance(new Vector2(x, y), point) < .01f, $"{x} {y} is not {point}");
}
