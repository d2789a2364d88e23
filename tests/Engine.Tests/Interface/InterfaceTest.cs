using System.Numerics;

namespace Tillory.Engine.Tests.Interface;

/// <summary>A camera as in the game, 1536 units high, in a window of 1920 by 1080 pixels, and a canvas on it.</summary>
public abstract class InterfaceTest : WorldTest
{
    private readonly DrawList _list = new();

    protected InterfaceTest()
    {
        Camera = new Node("camera").Add<Camera>();
        Page = new Node("page").Add<Canvas>();
        Page.Layer = SortingLayer.UI;
    }

    protected Camera Camera { get; }
    protected Canvas Page { get; }

    /// <summary>Everything that was told to a <see cref="Listener"/>.</summary>
    protected List<string> Log { get; } = [];

    protected static Sprite Picture(float width = 100, float height = 100, Border border = default) =>
        new(new Texture(64, 64) { Name = "picture" }, new Rect(0, 0, 1, 1))
        {
            Size = new Vector2(width, height),
            Area = new Rect(0, 0, width, height),
            Pivot = new Vector2(width / 2, height / 2),
            Border = border,
        };

    /// <summary>An image below the canvas, or below another object.</summary>
    protected Image Box(string name, float x = 0, float y = 0, float width = 100, float height = 100, Node? parent = null)
    {
        var node = new Node(name, parent ?? Page.Node);
        node.AddRect().Size = new Vector2(width, height);
        node.LocalPosition = new Vector3(x, y, 0);
        Image image = node.Add<Image>();
        image.Sprite = Picture(width, height);
        return image;
    }

    protected T Listen<T>(Node node) where T : Listener, new()
    {
        T listener = node.Add<T>();
        listener.Log = Log;
        return listener;
    }

    protected DrawList Draw()
    {
        World.Draw(_list);
        return _list;
    }

    /// <summary>Whole frames, drawing included: only what was drawn can be tapped.</summary>
    protected void Play(int frames = 1, float seconds = 1 / 60f)
    {
        for (int i = 0; i < frames; i++)
        {
            World.Step(seconds);
            Draw();
            World.EndFrame();
        }
    }

    protected void Press(Vector2 point) => Do(PointerAction.Press, point);

    protected void Move(Vector2 point) => Do(PointerAction.Move, point);

    protected void Release(Vector2 point) => Do(PointerAction.Release, point);

    protected void Tap(Vector2 point)
    {
        Press(point);
        Release(point);
    }

    /// <summary>Where a point of the page lies in the window.</summary>
    protected Vector2 At(float x, float y) => Camera.ToScreen(Page.Node.ToWorld(new Vector3(x, y, 0)));

    protected List<string> TakeLog()
    {
        List<string> log = [.. Log];
        Log.Clear();
        return log;
    }

    private void Do(PointerAction action, Vector2 point)
    {
        Pointer.Add(new PointerEvent(action, point));
        Play();
    }
}

public abstract class Listener : Component
{
    public List<string> Log { get; set; } = [];

    protected void Tell(string what) => Log.Add($"{Node.Name} {what}");
}

public sealed class Tapped : Listener, IPressed, IReleased, IClicked
{
    public void OnPressed(Touch touch) => Tell("pressed");
    public void OnReleased(Touch touch) => Tell("released");
    public void OnClicked(Touch touch) => Tell("clicked");
}

public sealed class Clicked : Listener, IClicked
{
    public void OnClicked(Touch touch) => Tell("clicked");
}

public sealed class Dragged : Listener, IDragBegun, IDragged, IDragEnded
{
    public void OnDragBegun(Touch touch) => Tell("drag begins");
    public void OnDragged(Touch touch) => Tell("dragged");
    public void OnDragEnded(Touch touch) => Tell("drag ends");
}

public sealed class Hovered : Listener, IEntered, ILeft
{
    public void OnEntered(Touch touch) => Tell("entered");
    public void OnLeft(Touch touch) => Tell("left");
}
