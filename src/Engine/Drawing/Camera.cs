using System.Numerics;

namespace Tillory.Engine;

/// <summary>
/// Shows the part of the world around its object. Objects are seen whatever their z; it only decides who covers whom.
/// </summary>
public sealed class Camera : Component
{
    private const float NarrowestAspect = 4f / 3, WidestAspect = 19.5f / 9;

    private static readonly Rect Whole = new(0, 0, 1, 1);
    private static readonly List<Camera> Working = [];
    private static readonly List<Camera> ByDepth = [];
    private static Camera? _toldMain;
    private static Rect _toldView;

    /// <summary>The camera through which the player looks at the game: the first working one that can be.</summary>
    public static Camera? Main => Working.Find(static camera => camera is { CanBeMain: true, Target: null });

    /// <summary>Told once a frame, after everything has moved, with the new main camera if there is one.</summary>
    public static event Action<Camera?>? MainChanged;

    /// <summary>Another main camera, or the same one sees another part of the world. Told once a frame, after everything has moved.</summary>
    public static event Action? MainViewChanged;

    public bool CanBeMain { get; set; } = true;

    /// <summary>Half the height of what it shows, in world units.</summary>
    public float Size { get; set; } = 768;

    /// <summary>
    /// The part of the window that it fills. A camera that fills the whole window keeps its picture between the shapes for which the game is
    /// drawn: a wider or narrower window has bars.
    /// </summary>
    public Rect Viewport { get; set; } = Whole;

    /// <summary>Cameras with a lower depth draw first.</summary>
    public int Depth { get; set; }

    /// <summary>What fills the picture before anything is drawn. None: what is there shines through.</summary>
    public Color? Background { get; set; }

    /// <summary>The layers it shows, a bit for each <see cref="SortingLayer.Id"/>.</summary>
    public uint Layers { get; set; } = uint.MaxValue;

    /// <summary>The texture it draws into; none for the window.</summary>
    public Texture? Target { get; set; }

    /// <summary>Width of the picture divided by its height.</summary>
    public float Aspect => Pixels.Width / Pixels.Height;

    /// <summary>The part of the world that it shows.</summary>
    public Rect View
    {
        get
        {
            Vector3 at = Node.Position;
            float halfWidth = Size * Aspect;
            return new Rect(at.X - halfWidth, at.Y - Size, halfWidth * 2, Size * 2);
        }
    }

    /// <summary>The part of the window, or of the target, that it fills: in pixels from the lower left corner.</summary>
    public Rect Pixels
    {
        get
        {
            Vector2 whole = Target is { } target ? new Vector2(target.Width, target.Height) : Screen.Size;
            if (Target != null || Viewport != Whole)
                return new Rect(Viewport.X * whole.X, Viewport.Y * whole.Y, Viewport.Width * whole.X, Viewport.Height * whole.Y);
            var size = new Vector2(Math.Min(whole.X, whole.Y * WidestAspect), Math.Min(whole.Y, whole.X / NarrowestAspect));
            return new Rect((whole.X - size.X) / 2, (whole.Y - size.Y) / 2, size.X, size.Y);
        }
    }

    public bool Shows(SortingLayer layer) => (Layers >> layer.Id & 1) != 0;

    /// <summary>From the world to pixels from the window's lower left corner.</summary>
    public Vector2 ToScreen(Vector3 world)
    {
        Rect pixels = Pixels;
        return new Vector2(pixels.X, pixels.Y) + ToViewport(world) * pixels.Size;
    }

    public Vector3 ToWorld(Vector2 screen, float z = 0)
    {
        Rect pixels = Pixels, view = View;
        Vector2 share = (screen - new Vector2(pixels.X, pixels.Y)) / pixels.Size;
        return new Vector3(new Vector2(view.X, view.Y) + share * view.Size, z);
    }

    /// <summary>From the world to a share of the picture: from 0 0 at its lower left corner to 1 1.</summary>
    public Vector2 ToViewport(Vector3 world)
    {
        Rect view = View;
        return (new Vector2(world.X, world.Y) - new Vector2(view.X, view.Y)) / view.Size;
    }

    protected internal override void OnEnabled() => Working.Add(this);

    protected internal override void OnDisabled() => Working.Remove(this);

    internal static void TellChanges()
    {
        Camera? main = Main;
        Rect view = main?.View ?? default;
        bool isOther = main != _toldMain;
        if (!isOther && view == _toldView) return;
        _toldMain = main;
        _toldView = view;
        try
        {
            if (isOther) MainChanged?.Invoke(main);
            MainViewChanged?.Invoke();
        }
        catch (Exception exception)
        {
            Report.Exception(exception, main);
        }
    }

    internal static void DrawAll(DrawList list)
    {
        DrawOrder.BeginRound();
        ByDepth.Clear();
        foreach (Camera camera in Working)
        {
            int place = ByDepth.Count;
            while (place > 0 && ByDepth[place - 1].Depth > camera.Depth) place--;
            ByDepth.Insert(place, camera);
        }
        foreach (Camera camera in ByDepth) camera.Draw(list);
    }

    internal static void Reset()
    {
        Working.Clear();
        MainChanged = null;
        MainViewChanged = null;
        _toldMain = null;
        _toldView = default;
    }

    private void Draw(DrawList list)
    {
        Rect view = View;
        // To fill a window at once costs next to nothing, to draw over it costs as much as any picture.
        bool isSolid = Background is { A: 1 };
        list.BeginPass(new DrawPass(view, Pixels, Target, isSolid ? Background : null));
        if (Background is { } color && !isSolid) list.AddRect(view, color);
        DrawOrder.Draw(list, this);
    }
}
