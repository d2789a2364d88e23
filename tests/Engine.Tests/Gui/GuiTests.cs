/*
 * Checks the immediate mode interface: buttons, areas, text fields, grids and scroll views. A test
 * hands a drawing action to Page, which puts it on a component that the world calls while drawing;
 * controls answer inside that action and the test's own variables keep the results. Press, Release
 * and Type queue input and then play one frame, so the order of these calls is the order of
 * frames. The draw list holds what the latest frame drew.
 */
using System.Numerics;

namespace Tillory.Engine.Tests.Gui;

/// <summary>A window of 400 by 300 pixels, in which points count from the upper left corner.</summary>
public class GuiTests : WorldTest
{
    private readonly DrawList _list = new();
    private readonly List<string> _log = [];

    /// <summary>
    /// The height of 300 is also what Do uses to turn points upside down, so both must change
    /// together.
    /// </summary>
    public GuiTests() => Screen.SetSize(400, 300);

    [Fact]
    public void A_button_answers_once_for_each_press()
    {
        Page(() =>
        {
            if (Engine.Gui.Button(new Rect(10, 10, 100, 50), "a")) _log.Add("a");
            if (Engine.Gui.Button(new Rect(10, 60, 100, 50), "b")) _log.Add("b");
        });
        Press(20, 20);
        Assert.Empty(_log);
        // The answer comes with the release, not the press, and the two further frames must not
        // repeat it. The second click starts on "a" and ends on "b", so neither answers.
        Release(20, 20);
        Play(2);
        Assert.Equal(["a"], _log);
        Press(20, 20);
        Release(20, 70);
        Assert.Equal(["a"], _log);

        // A height of 230 from below is 70 from above, which lies in "b". Press and release share
        // a frame that is drawn twice, so the world is called directly: Play would end the frame
        // between the drawings.
        Pointer.Add(new PointerEvent(PointerAction.Press, new Vector2(20, 230)));
        Pointer.Add(new PointerEvent(PointerAction.Release, new Vector2(20, 230)));
        World.Step(.1f);
        World.Draw(_list);
        World.Draw(_list);
        Assert.Equal(["a", "b"], _log);
    }

    [Fact]
    public void Areas_shift_clip_and_close_whatever_happens()
    {
        bool fails = false;
        Page(() =>
        {
            using (Engine.Gui.BeginArea(new Rect(100, 100, 100, 100)))
            using (Engine.Gui.BeginArea(new Rect(50, 50, 100, 100)))
            {
                if (Engine.Gui.Button(new Rect(0, 0, 100, 100), "inner")) _log.Add("inner");
                if (fails) throw new InvalidOperationException("page");
            }
            if (Engine.Gui.Button(new Rect(0, 0, 50, 50), "outer")) _log.Add("outer");
        });
        Page(() => Engine.Gui.Label(new Rect(0, 250, 10, 10), "other page", GuiStyle.Button));
        Play();
        // The inner area spans 150 to 250 but is cut at 200 by the outer one. Clips count from
        // below, so its lower edge is 300 - 200 = 100. The outer button and the other page share
        // the batch without a clip.
        Assert.Equal([new Rect(150, 100, 50, 50), null], _list.Batches.Select(batch => batch.Clip));
        // In turn: the visible inner button, its clipped part, a point in the outer area beside
        // the inner one, and the button outside both.
        foreach ((int x, int y) in ((int, int)[])[(160, 160), (210, 210), (140, 140), (20, 20)])
        {
            Press(x, y);
            Release(x, y);
        }
        Assert.Equal(["inner", "outer"], _log);

        fails = true;
        Play();
        Assert.Equal(["page"], TakeErrors());
        // The exception leaves through both using blocks, so the other page is drawn without a
        // leftover clip.
        Assert.Null(_list.Batches[^1].Clip);
        fails = false;
        Play();
        Assert.Equal(2, _list.Batches.Count);
    }

    [Fact]
    public void The_field_that_was_pressed_takes_the_keys()
    {
        string[] texts = ["one", "two"];
        bool isOpen = true;
        Page(() =>
        {
            for (int i = 0; i < 2 && isOpen; i++) texts[i] = Engine.Gui.TextField(new Rect(0, i * 50, 100, 50), texts[i]);
        });
        // No field has been pressed yet, so this text goes nowhere.
        Type("x");
        Press(10, 60);
        Release(10, 60);
        Type("!");
        Assert.Equal(["one", "two!"], texts);
        Assert.True(Keys.IsTyping);
        // The text belongs to the caller: a change from outside is kept, and the next key is added
        // to it.
        texts[1] = "new";
        Type("?");
        Press(10, 10);
        Type("1");
        Assert.Equal(["one1", "new?"], texts);
        Press(300, 10);
        Type("x");
        Assert.False(Keys.IsTyping);

        Press(10, 10);
        // A field that is no longer drawn must give up the keys, or the game would go on believing
        // that somebody types.
        isOpen = false;
        Play();
        Assert.False(Keys.IsTyping);
        Assert.Equal(["one1", "new?"], texts);
    }

    /// <summary>
    /// Five entries in two columns make three rows, each cell 100 by 50. Point (150, 60) is column
    /// 1 in row 1, so 1 * 2 + 1 = 3. Point (150, 110) would be entry 5, which does not exist, so
    /// the choice stays.
    /// </summary>
    [Theory]
    [InlineData(-1, 10, 10, 0)]
    [InlineData(-1, 150, 60, 3)]
    [InlineData(1, 10, 110, 4)]
    [InlineData(1, 150, 110, 1)]
    [InlineData(-1, 350, 10, -1)]
    public void A_grid_answers_the_chosen_one(int selected, int x, int y, int answer)
    {
        Page(() => selected = Engine.Gui.SelectionGrid(new Rect(0, 0, 200, 150), selected, ["a", "b", "c", "d", "e"], 2));
        Press(x, y);
        Release(x, y);
        Play();
        Assert.Equal(answer, selected);
    }

    [Fact]
    public void A_scroll_view_keeps_its_place_within_its_content()
    {
        var scroll = new GuiScroll();
        Page(() =>
        {
            using (Engine.Gui.BeginScroll(new Rect(0, 0, 200, 100), scroll))
                for (int i = 0; i < 10; i++)
                    if (Engine.Gui.Button(Engine.Gui.Reserve(100, 40), $"{i}")) _log.Add($"{i}");
        });
        Play();
        // Two notches move the view by 40, one row, so the click at 10 hits content at 50, button
        // 1.
        Pointer.Add(new PointerEvent(PointerAction.Wheel, new Vector2(50, 250), Wheel: -2));
        Play();
        Assert.Equal(new Vector2(0, 40), scroll.Position);
        Press(10, 10);
        Release(10, 10);
        // Ten rows of 40 in a view of 100 leave 300 to scroll, where the position stops. The click
        // at 90 then hits content at 390, button 9.
        Pointer.Add(new PointerEvent(PointerAction.Wheel, new Vector2(50, 250), Wheel: -90));
        Play();
        Press(10, 90);
        Release(10, 90);
        Assert.Equal(["1", "9"], _log);
        Assert.Equal(new Vector2(0, 300), scroll.Position);
        // A press at the top of the view's right edge, beside the buttons, takes it back to the
        // start.
        Press(195, 0);
        Play();
        Assert.Equal(Vector2.Zero, scroll.Position);
    }

    private void Page(Action draw) => new Node("page").Add<DebugPage>().Draw = draw;

    private void Play(int frames = 1)
    {
        for (int i = 0; i < frames; i++)
        {
            World.Step(.1f);
            World.Draw(_list);
            World.EndFrame();
        }
    }

    private void Press(int x, int y) => Do(PointerAction.Press, x, y);

    private void Release(int x, int y) => Do(PointerAction.Release, x, y);

    /// <summary>
    /// Takes a point from the upper left corner and turns it into one from the lower left, as 70
    /// becomes 230. It plays a frame each time, so a press and its release fall into different
    /// frames.
    /// </summary>
    private void Do(PointerAction action, int x, int y)
    {
        Pointer.Add(new PointerEvent(action, new Vector2(x, 300 - y)));
        Play();
    }

    private void Type(string text)
    {
        foreach (char character in text) Keys.Add(new KeyEvent(KeyAction.Text, Character: character));
        Play();
    }

    private sealed class DebugPage : Component, IDrawGui
    {
        public Action Draw { get; set; } = static () => { };

        public void DrawGui() => Draw();
    }
}
