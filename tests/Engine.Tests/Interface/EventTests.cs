using System.Numerics;

namespace Tillory.Engine.Tests.Interface;

public class EventTests : InterfaceTest
{
    private static readonly Vector2 Middle = new(960, 540);

    /// <summary>
    /// From back to front: a cow in the world, a panel with a button and its title, and a veil on a canvas of its own. All lie in the middle.
    /// </summary>
    [Theory]
    [InlineData("", "veil")]
    [InlineData("veil invisible", "veil")]
    [InlineData("veil without sprite", "veil")]
    [InlineData("veil lets taps through", "button")]
    [InlineData("veil group lets taps through", "button")]
    [InlineData("veil off", "button")]
    [InlineData("veil gone", "button")]
    [InlineData("veil behind", "button")]
    [InlineData("veil elsewhere", "button")]
    [InlineData("veil masked away", "button")]
    [InlineData("veil in masked circle", "veil")]
    [InlineData("veil filtered", "button")]
    [InlineData("veil gone, title takes taps", "button")]
    [InlineData("veil gone, title takes taps, title listens", "title")]
    [InlineData("veil gone, button deaf", "panel")]
    [InlineData("veil gone, button behind panel", "panel")]
    [InlineData("veil gone, button turned", "panel")]
    [InlineData("veil gone, panel group lets taps through", "cow")]
    [InlineData("veil gone, page gone", "cow")]
    [InlineData("veil gone, page gone, hen in front", "hen")]
    [InlineData("veil gone, page gone, hen in front, hen off", "cow")]
    [InlineData("veil gone, page gone, cow elsewhere", "")]
    public void The_topmost_gets_the_tap(string scene, string receiver)
    {
        Node cow = Animal("cow"), hen = Animal("hen");
        Node panel = Box("panel", width: 600, height: 600).Node;
        Node button = Box("button", parent: panel).Node;
        Label title = new Node("title", button).Add<Label>();
        title.Node.Rect!.Size = new Vector2(100, 100);
        Canvas front = new Node("front").Add<Canvas>();
        front.Layer = SortingLayer.UI;
        front.Order = 1;
        Node frame = new Node("frame", front.Node);
        frame.AddRect().Size = new Vector2(2000, 2000);
        Image veil = Box("veil", width: 2000, height: 2000, parent: frame);
        foreach (Node node in (Node[])[cow, hen, panel, button, veil.Node]) Listen<Clicked>(node);
        hen.GetBelow<SpriteView>()!.Order = -1;

        foreach (string change in scene.Split(", "))
        {
            switch (change)
            {
                case "veil invisible": veil.Alpha = 0; break;
                case "veil without sprite": veil.Sprite = null; break;
                case "veil lets taps through": veil.TakesTaps = false; break;
                case "veil group lets taps through": frame.Add<CanvasGroup>().TakesTaps = false; break;
                case "veil off": veil.Enabled = false; break;
                case "veil gone": front.Node.Active = false; break;
                case "veil behind": front.Order = -1; break;
                case "veil elsewhere": veil.Node.LocalPosition = new Vector3(1500, 0, 0); break;
                case "veil masked away": frame.Add<Mask>(); frame.Rect!.Pivot = Vector2.Zero; frame.LocalPosition = new Vector3(10, 10, 0); break;
                case "veil in masked circle": frame.Add<Mask>().Shape = MaskShape.Ellipse; break;
                case "veil filtered": frame.Add<Filter>(); break;
                case "title takes taps": title.TakesTaps = true; break;
                case "title listens": Listen<Clicked>(title.Node); break;
                case "button deaf": button.Get<Clicked>()!.Enabled = false; break;
                case "button behind panel": button.SetParent(Page.Node); button.SiblingIndex = 0; break;
                case "button turned": button.LocalPosition = new Vector3(45, 45, 0); button.LocalRotation = 45; button.LocalScale = new Vector2(-1, 1); break;
                case "panel group lets taps through": panel.Add<CanvasGroup>().TakesTaps = false; break;
                case "page gone": Page.Node.Active = false; break;
                case "hen in front": hen.GetBelow<SpriteView>()!.Order = 1; break;
                case "hen off": hen.Get<Collider>()!.Enabled = false; break;
                case "cow elsewhere": cow.LocalPosition = hen.LocalPosition = new Vector3(200, 0, 0); break;
                case "": break;
                default: Assert.Fail(change); break;
            }
        }
        Play();
        Tap(Middle);
        Assert.Equal(receiver.Length > 0 ? [$"{receiver} clicked"] : [], Log);
    }

    [Theory]
    [InlineData("press 0, release 0", "a pressed, a released, a clicked")]
    [InlineData("press 0, move 30, release 30", "a pressed, a released, a clicked")]
    [InlineData("press 0, move 200, release 200", "a pressed, a released")]
    [InlineData("press 0, move 200, move 0, release 0", "a pressed, a released, a clicked")]
    [InlineData("press 500, release 0", "")]
    [InlineData("press 0, deactivate, release 0", "a pressed")]
    [InlineData("press 0, block, release 0", "a pressed")]
    [InlineData("block, press 0, free, release 0", "")]
    [InlineData("block, block, free, press 0, release 0, free, press 0", "a pressed")]
    [InlineData("press 0, press 0, release 0", "a pressed, a pressed, a released, a clicked")]
    [InlineData("neighbour, press 200, release 200, press 0, move 500, release 500, press 0, release 0",
        "b pressed, b released, b clicked, a pressed, a released, a pressed, a released, a clicked")]
    [InlineData("draggable, press 0, move 5, release 5", "a pressed, a released, a clicked")]
    [InlineData("draggable, press 0, move 30, move 0, release 0", "a pressed, a drag begins, a dragged, a dragged, a released, a drag ends")]
    [InlineData("draggable, press 0, move 30, block, release 30", "a pressed, a drag begins, a dragged, a drag ends")]
    [InlineData("list, press 0, move 30, release 0", "a pressed, a released, list drag begins, list dragged, list drag ends")]
    [InlineData("list, keeps drags, press 0, move 30, release 0", "a pressed, a released, a clicked")]
    public void A_press_ends_as_it_should(string steps, string notices)
    {
        Node list = Box("list", width: 300).Node;
        Node a = Box("a", parent: list).Node;
        Listen<Tapped>(a);
        Play();
        var blocks = new Stack<IDisposable>();
        foreach (string step in steps.Split(", "))
        {
            string[] words = step.Split(' ');
            Vector2 point = At(float.TryParse(words[^1], out float x) ? x : 0, 0);
            switch (words[0])
            {
                case "press": Press(point); break;
                case "move": Move(point); break;
                case "release": Release(point); break;
                case "deactivate": a.Active = false; break;
                case "block": blocks.Push(EventSystem.Block()); break;
                case "free": blocks.Pop().Dispose(); break;
                case "neighbour": Listen<Tapped>(Box("b", 200).Node); Play(); break;
                case "draggable": Listen<Dragged>(a); break;
                case "list": Listen<Dragged>(list); break;
                case "keeps": a.Add<KeepsDrags>(); break;
                default: Assert.Fail(step); break;
            }
        }
        Assert.Equal(notices, string.Join(", ", Log));
    }

    /// <summary>Three clicks. With the first one a window comes before the door.</summary>
    [Theory]
    [InlineData(.1f, 0, "door clicked")]
    [InlineData(.1f, 40, "door clicked, window clicked, window clicked")]
    [InlineData(.5f, 0, "door clicked, window clicked, window clicked")]
    public void Quick_clicks_on_one_spot_are_meant_for_what_was_there_at_first(float pause, float way, string notices)
    {
        Node door = Box("door").Node, window = Box("window").Node;
        Listen<Clicked>(door);
        Listen<Clicked>(window);
        window.Active = false;
        Play();
        Tap(At(0, 0));
        window.Active = true;
        for (int i = 0; i < 2; i++)
        {
            Play(1, pause);
            Tap(At(way, 0));
        }
        Assert.Equal(notices, string.Join(", ", Log));
    }

    [Fact]
    public void Everything_of_a_frame_is_told_before_its_updates()
    {
        Listen<Tapped>(Box("a").Node);
        Listen<Updated>(new Node("b"));
        Play();
        Log.Clear();

        Pointer.Add(new PointerEvent(PointerAction.Press, Middle));
        Pointer.Add(new PointerEvent(PointerAction.Release, Middle));
        Play();
        Assert.Equal(["a pressed", "a released", "a clicked", "b updated"], Log);
    }

    [Fact]
    public void The_pointer_enters_and_leaves_what_moves_below_it()
    {
        Node a = Box("a").Node;
        Box("part", parent: a);
        Node b = Box("b", 100).Node;
        Listen<Hovered>(a);
        Listen<Hovered>(b);
        Play();
        Move(At(0, 0));
        Move(At(10, 0));
        Move(At(90, 0));
        Assert.Equal(["a entered", "a left", "b entered"], TakeLog());
        b.Active = false;
        a.LocalPosition = new Vector3(100, 0, 0);
        Play(2);
        Assert.Equal(["a entered"], TakeLog());
    }

    [Fact]
    public void A_filter_is_asked_once_for_each_press()
    {
        Node screen = Box("screen", width: 500, height: 500).Node;
        Box("part", parent: screen);
        Filter filter = screen.Add<Filter>();
        Listen<Tapped>(Box("behind").Node).Node.SiblingIndex = 0;
        Play();

        filter.Presses = 0;
        Press(Middle);
        Assert.Equal(1, filter.Presses);
        Pointer.Add(new PointerEvent(PointerAction.Release, Middle));
        Pointer.Add(new PointerEvent(PointerAction.Press, Middle));
        Pointer.Add(new PointerEvent(PointerAction.Release, Middle));
        Play();
        Assert.Equal(2, filter.Presses);
        Assert.Equal(2, Log.Count(line => line == "behind clicked"));
        screen.Get<Image>()!.Enabled = screen.Find("part")!.Get<Image>()!.Enabled = false;
        Tap(Middle);
        Assert.Equal(2, filter.Presses);
    }

    [Fact]
    public void One_that_throws_stops_nobody()
    {
        Node a = Box("a").Node;
        a.Add<Thrower>();
        Listen<Tapped>(a);
        Play();
        Tap(Middle);
        Assert.Equal(["a pressed", "a released", "a clicked"], Log);
        Assert.Equal(["no"], TakeErrors());
    }

    private static Node Animal(string name)
    {
        var animal = new Node(name);
        animal.Add<BoxCollider>().Size = new Vector2(200, 200);
        new Node("figure", animal).Add<SpriteView>().Sprite = Picture();
        return animal;
    }

    private sealed class KeepsDrags : Component, IKeepsDrags;

    private sealed class Updated : Listener, IUpdate
    {
        public void Update() => Tell("updated");
    }

    private sealed class Thrower : Component, IClicked
    {
        public void OnClicked(Touch touch) => throw new InvalidOperationException("no");
    }

    private sealed class Filter : Component, ITapFilter
    {
        public int Presses { get; set; }

        public bool TakesTap(Vector2 screen)
        {
            if (Pointer.WasPressed()) Presses++;
            return false;
        }
    }
}
