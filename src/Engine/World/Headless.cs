using System.Numerics;

namespace Tillory.Engine;

/// <summary>The host without a window: it runs the same frames as the window does, as many and as fast as a test wants them.</summary>
public sealed class Headless : IDisposable, IFinger
{
    private readonly DrawList _list = new();

    /// <param name="contentFolder">Where the bundles of the game lie, if it needs any.</param>
    public Headless(string? contentFolder = null, int width = 1920, int height = 1080)
    {
        World.Start();
        Screen.SetSize(width, height);
        if (contentFolder != null) Assets.Open(contentFolder);
    }

    /// <summary>Frames are not drawn. Figures still play and tell what they reach, but nobody poses them: a long game passes in a moment.</summary>
    public bool IsBlind { get; set; }

    /// <summary>No frame begins or ends before what was asked of the disk is done: the same game takes the same frames on every machine.</summary>
    public bool WaitsForDisk { get; set; }

    /// <summary>Runs whole frames, each that many seconds after the one before.</summary>
    public void Step(int frames = 1, float seconds = 1 / 60f)
    {
        // For good: whoever plays also calls the game between frames, and what is awaited there must not go on in the threads of a test runner.
        MainThread.Enter();
        for (int i = 0; i < frames; i++)
        {
            if (WaitsForDisk) Background.Settle();
            World.Step(seconds);
            if (!IsBlind) Draw();
            World.EndFrame();
            if (WaitsForDisk) Background.Settle();
        }
    }

    /// <summary>What the window would show now. Valid until it is drawn again.</summary>
    public DrawList Draw()
    {
        World.Draw(_list);
        return _list;
    }

    /// <summary>Presses the left button at a point, in pixels from the lower left corner. Like all input it arrives with the next frame.</summary>
    public void Press(Vector2 point)
    {
        Move(point);
        Pointer.Add(new PointerEvent(PointerAction.Press, point));
    }

    public void Move(Vector2 point) => Pointer.Add(new PointerEvent(PointerAction.Move, point));

    public void Release(Vector2 point)
    {
        Move(point);
        Pointer.Add(new PointerEvent(PointerAction.Release, point));
    }

    /// <inheritdoc/>
    public void Tap(Vector2 point)
    {
        Press(point);
        Step();
        Release(point);
        Step();
    }

    /// <summary>Taps an active object by its name, or by its path ("PauseWindow/Exit"). Throws when the player could not tap it.</summary>
    public void Tap(string name)
    {
        Look();
        Tap(PointOn(name));
    }

    /// <inheritdoc/>
    public void Look()
    {
        if (IsBlind) Draw();
    }

    /// <summary>Where in the window a tap reaches the object.</summary>
    public static Vector2 PointOn(string name)
    {
        List<Node> nodes = Scenes.FindAll(name);
        if (nodes.Count == 0) throw new InvalidOperationException($"There is no active object \"{name}\".");
        string? covers = null;
        foreach (Node node in nodes)
        {
            Vector3 place = node.Rect is { } rect ? node.ToWorld(new Vector3(rect.Local.Center, 0)) : node.Position;
            Vector2 point = Camera.Main?.ToScreen(place) ?? throw new InvalidOperationException("Without a camera nothing can be tapped.");
            Node? found = EventSystem.ObjectAt(point);
            if (found != null && (found.IsWithin(node) || node.IsWithin(found))) return point;
            covers ??= found?.Name;
        }
        throw new InvalidOperationException(covers == null
            ? $"\"{name}\" takes no taps, or stands outside the window."
            : $"\"{name}\" lies behind \"{covers}\".");
    }

    public void Dispose() => World.Quit();
}
