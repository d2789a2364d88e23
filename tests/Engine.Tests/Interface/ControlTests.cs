/*
 * Checks the controls a player touches: buttons, toggles, sliders, scroll views, text fields and
 * taps by name. Each test builds its control from boxes on the page, plays a frame so that it has
 * its place, and then sends input at points given by At, where (0, 0) is the middle of the page.
 * Control events go into lists or counters, which are compared with what the input should have
 * caused. Moving parts are given several frames to finish before they are read.
 */
using System.Numerics;

namespace Tillory.Engine.Tests.Interface;

public class ControlTests : InterfaceTest
{
    /// <summary>A server sends it, and each letter takes its room.</summary>
    [Fact]
    public void A_text_that_never_ends_is_shown_as_far_as_somebody_might_read_it()
    {
        Label label = new Node("text", Page.Node).Add<Label>();
        label.Font = TestFont.Regular;
        label.Text = new string('a', 1_000_000);
        // A million letters are cut to some thousands, so the work per text stays bounded whatever
        // its length.
        Assert.InRange(label.Letters.Length, 1000, 10_000);
    }

    [Theory]
    [InlineData("", 1)]
    [InlineData("not interactable", 0)]
    [InlineData("group not interactable", 0)]
    [InlineData("outer group not interactable", 0)]
    [InlineData("component off", 0)]
    [InlineData("not interactable, interactable", 1)]
    [InlineData("listener removed", 0)]
    [InlineData("two listeners", 2)]
    public void A_button_works_while_it_is_allowed_to(string changes, int clicks)
    {
        int clicked = 0;
        // Adding or removing this function again makes an equal delegate, so -= finds the one
        // added before, and adding it twice counts each tap twice.
        void Count() => clicked++;
        var outer = new Node("outer", Page.Node);
        var inner = new Node("inner", outer);
        Button button = Box("button", parent: inner).Node.Add<Button>();
        button.Clicked += Count;
        Play();
        foreach (string change in changes.Split(", "))
        {
            switch (change)
            {
                case "not interactable": button.Interactable = false; break;
                case "interactable": button.Interactable = true; break;
                case "group not interactable": inner.Add<CanvasGroup>().Interactable = false; break;
                // The inner group allows input and the outer one does not: a single group that
                // forbids it is enough.
                case "outer group not interactable": inner.Add<CanvasGroup>(); outer.Add<CanvasGroup>().Interactable = false; break;
                case "component off": button.Enabled = false; break;
                case "listener removed": button.Clicked -= Count; break;
                case "two listeners": button.Clicked += Count; break;
            }
        }
        Tap(At(0, 0));
        Assert.Equal(clicks, clicked);
    }

    [Fact]
    public void A_button_shows_its_state()
    {
        Image image = Box("button");
        Button button = image.Node.Add<Button>();
        button.PressedScale = .9f;
        button.PressedColor = new Color(0, 1, 0);
        // The button must change its look even while game time stands still, as in a paused game.
        Time.Scale = 0;
        Play();

        Press(At(0, 0));
        Assert.Equal(ControlState.Pressed, button.CurrentState);
        // Colour and scale glide to their goal, so several frames pass before the final values are
        // compared.
        Play(20);
        Assert.Equal((button.PressedColor, new Vector2(.9f, .9f)), (image.Tint, button.Node.LocalScale));
        Move(At(500, 0));
        Play(30);
        Assert.Equal((Color.White, Vector2.One), (image.Tint, button.Node.LocalScale));
        // The press is still held: leaving the button only suspends it, and coming back makes it
        // pressed again.
        Move(At(0, 0));
        Assert.Equal(ControlState.Pressed, button.CurrentState);
        Release(At(0, 0));
        // After the release the pointer still rests on the button, hence highlighted and not
        // normal.
        Assert.Equal(ControlState.Highlighted, button.CurrentState);

        Page.Node.Add<CanvasGroup>().Interactable = false;
        Play(20);
        Assert.Equal((ControlState.Disabled, button.DisabledColor), (button.CurrentState, image.Tint));
    }

    [Fact]
    public void A_toggle_tells_each_change_once()
    {
        var told = new List<bool>();
        Toggle toggle = Box("toggle").Node.Add<Toggle>();
        toggle.Mark = Box("mark", parent: toggle.Node);
        toggle.Changed += told.Add;
        // Sets what is already so and must not be told, as with the later true after the first
        // tap. Only the two taps change anything.
        toggle.IsOn = false;
        Play();
        Tap(At(0, 0));
        toggle.IsOn = true;
        Assert.True(toggle.Mark.Enabled);
        Tap(At(0, 0));
        Assert.Equal([true, false], told);
        Assert.False(toggle.Mark.Enabled);
    }

    [Fact]
    public void A_slider_follows_the_finger()
    {
        var told = new List<float>();
        Slider slider = Box("slider", width: 400).Node.Add<Slider>();
        Image fill = Box("fill", width: 0, parent: slider.Node);
        Node handle = Box("handle", width: 20, parent: slider.Node).Node;
        slider.Fill = fill;
        slider.Handle = handle;
        slider.Min = 10;
        slider.Max = 20;
        slider.WholeNumbers = true;
        slider.Value = 15;
        slider.Changed += told.Add;
        Play();
        // 15 is halfway from 10 to 20, so half of the 400 is filled and the handle stands in the
        // middle.
        Assert.Equal((200, 0), (fill.Node.Rect!.Width, handle.LocalPosition.X));

        // The slider runs from -200 to 200. At -120 the share is 80 / 400 = .2, which is 12; at
        // -95 it is .2625, so 12.6 rounds to 13. A point beyond the end gives 20, and letting go
        // there tells nothing new.
        Press(At(-120, 0));
        Move(At(-95, 0));
        Move(At(900, 0));
        Release(At(900, 0));
        Assert.Equal([12, 13, 20], told);
        Assert.Equal((400, 200), (fill.Node.Rect.Width, handle.LocalPosition.X));

        // From here the share goes into the image's fill amount instead of its width.
        fill.Fill = ImageFill.FromLeft;
        slider.Value = 0;
        slider.Share = .5f;
        Assert.Equal(.5f, fill.FillAmount);
        slider.Interactable = false;
        Tap(At(-120, 0));
        Assert.Equal(15, slider.Value);
    }

    [Fact]
    public void A_list_is_dragged_glides_and_comes_back()
    {
        ScrollView view = Scroll(400, 1000);
        Node content = view.Content!;
        // The content is 600 higher than the view and lies centred, so it stands at -300 when its
        // top shows and at 300 when its end does.
        Assert.Equal((0, 1), (content.LocalPosition.Y + 300, view.VerticalPosition));
        int moved = 0;
        view.Moved += _ => moved++;

        Press(At(0, 0));
        for (int y = 40; y <= 120; y += 40) Move(At(0, y));
        // The finger moves 120, but the content first stays until the drag passes a threshold of
        // 1.2 percent of the page's height, and that part is not made up for.
        Assert.Equal(120 - 300 - 1080 * .012f * Page.Node.Rect!.Height / 1080, content.LocalPosition.Y, .1f);
        Release(At(0, 120));
        float released = content.LocalPosition.Y;
        Play(5);
        // After the release the list glides on by itself; StopMovement must then hold it where it
        // is.
        Assert.True(content.LocalPosition.Y > released + 20);
        view.StopMovement();
        released = content.LocalPosition.Y;
        Play(5);
        Assert.Equal(released, content.LocalPosition.Y);

        view.VerticalPosition = 1;
        Press(At(0, 0));
        Move(At(0, -200));
        // Pulled 200 beyond its start, an elastic list gives way by only 60 to 120, and it comes
        // back once released. Without elasticity it does not leave its end at all.
        Assert.InRange(content.LocalPosition.Y, -300 - 120, -300 - 60);
        Release(At(0, -200));
        Play(90);
        Assert.Equal(-300, content.LocalPosition.Y, .01f);
        view.Elastic = false;
        Press(At(0, 0));
        Move(At(0, -200));
        Assert.Equal(-300, content.LocalPosition.Y, .01f);
        Assert.True(moved > 10);
    }

    [Fact]
    public void A_list_jumps_and_turns_with_the_wheel()
    {
        ScrollView view = Scroll(400, 1000);
        view.VerticalPosition = .5f;
        Assert.Equal(0, view.Content!.LocalPosition.Y, .01f);
        Pointer.Add(new PointerEvent(PointerAction.Wheel, At(0, 0), Wheel: 2));
        Play();
        // Two notches move the content by 100 towards its start. The fifty the other way would go
        // far past the end, where the list stops.
        Assert.Equal(-100, view.Content.LocalPosition.Y, .01f);
        Pointer.Add(new PointerEvent(PointerAction.Wheel, At(0, 0), Wheel: -50));
        Play();
        Assert.Equal(0, view.VerticalPosition, .001f);

        view.Content.Rect!.Height = 100;
        Play(60);
        // Content lower than the view rests at its top: 400 / 2 - 100 / 2 = 150.
        Assert.Equal(150, view.Content.LocalPosition.Y, .01f);
        Assert.Equal(Vector2.UnitY, view.Position);
    }

    [Fact]
    public void A_field_takes_what_is_typed()
    {
        var told = new List<string>();
        InputField field = Box("field", width: 400).Node.Add<InputField>();
        Label label = new Node("text", field.Node).Add<Label>();
        label.Font = TestFont.Regular;
        field.Label = label;
        field.Placeholder = Box("hint", parent: field.Node);
        field.MaxLength = 5;
        field.Finished += told.Add;
        Play();
        Type("x");
        Assert.Equal("", field.Text);

        // A quick click is over within one frame.
        Pointer.Add(new PointerEvent(PointerAction.Press, At(0, 0)));
        Pointer.Add(new PointerEvent(PointerAction.Release, At(0, 0)));
        Play();
        Assert.True(Keys.IsTyping);
        Assert.False(field.Placeholder.Enabled);
        Type("a<b>");
        // The cursor goes from behind "a<b>" to before "b", Backspace takes the "<", and Home
        // leads to the start. Of the five digits only two fit into the limit of 5, which gives
        // "12ab>".
        Strike(Key.Left, Key.Left, Key.Backspace, Key.Home);
        Type("12345");
        Assert.Equal("12ab>", field.Text);
        Assert.Empty(told);
        Strike(Key.Enter);
        Assert.Equal(["12ab>"], told);
        Assert.False(Keys.IsTyping);

        // Setting the text from code does not count as finished. What looks like a tag must show
        // letter by letter, since a player may type it.
        field.Text = "<b>";
        label.Node.Rect!.Size = new Vector2(300, 60);
        Assert.Equal("<b>", string.Concat(label.Letters.ToArray().Select(letter => letter.Character)));
        Tap(At(0, 0));
        // A tap elsewhere finishes the field just as Enter does.
        Tap(At(900, 0));
        Assert.Equal(["12ab>", "<b>"], told);
    }

    [Fact]
    public void Things_are_tapped_by_their_names()
    {
        using var game = new Headless();
        new Node("camera").Add<Camera>();
        Canvas page = new Node("page").Add<Canvas>();
        page.Node.Active = true;
        int clicked = 0;
        Node window = Box("Window", 300, 200, 600, 400, page.Node).Node;
        Button exit = Box("Exit", -100, 50, parent: window).Node.Add<Button>();
        exit.Clicked += () => clicked++;
        // Has the same name but is not active, so the tap has to pass it over.
        Box("Exit", 1, 1, parent: page.Node).Node.Active = false;
        // Things need a frame to get their places before they can be tapped; the same holds for
        // the veil below.
        game.Step();

        game.Tap("Exit");
        game.Tap("Window/Exit");
        Assert.Equal(2, clicked);
        Assert.Equal("There is no active object \"Exot\".", Assert.Throws<InvalidOperationException>(() => game.Tap("Exot")).Message);
        // Added last, it lies above the rest and covers the button, so the tap must fail and say
        // what is in the way.
        Box("Veil", width: 4000, height: 4000, parent: page.Node);
        game.Step();
        Assert.Equal("\"Exit\" lies behind \"Veil\".", Assert.Throws<InvalidOperationException>(() => game.Tap("Exit")).Message);
    }

    /// <summary>
    /// Builds a view that scrolls only up and down, with its content at the start, and plays a
    /// frame so that places are settled.
    /// </summary>
    private ScrollView Scroll(float height, float content)
    {
        ScrollView view = Box("view", width: 300, height: height).Node.Add<ScrollView>();
        view.Horizontal = false;
        view.Content = Box("content", width: 300, height: content, parent: view.Node).Node;
        view.VerticalPosition = 1;
        Play();
        return view;
    }

    private void Type(string text)
    {
        foreach (char character in text) Keys.Add(new KeyEvent(KeyAction.Text, Character: character));
        Play();
    }

    /// <summary>
    /// Sends presses without releases, all in one frame, so the field has to handle them in the
    /// order given.
    /// </summary>
    private void Strike(params Key[] keys)
    {
        foreach (Key key in keys) Keys.Add(new KeyEvent(KeyAction.Press, key));
        Play();
    }
}
