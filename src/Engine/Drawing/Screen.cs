using System.Numerics;

namespace Tillory.Engine;

/// <summary>The window's drawing area in pixels.</summary>
public static class Screen
{
    private static readonly List<TaskCompletionSource<Pixels?>> Captures = [];

    public static int Width { get; private set; } = 1920;
    public static int Height { get; private set; } = 1080;
    public static Vector2 Size => new(Width, Height);

    /// <summary>Fired after the window got another size.</summary>
    public static event Action? Resized;

    /// <summary>Reads what the window shows. Given by a host that has one.</summary>
    public static Func<Pixels>? Reader { get; set; }

    public static void SetSize(int width, int height)
    {
        if (width <= 0 || height <= 0 || (width, height) == (Width, Height)) return;
        Width = width;
        Height = height;
        Resized?.Invoke();
    }

    /// <summary>The picture of this frame, taken when it is finished; what awaits it goes on at once. Null in a run without a window.</summary>
    public static Task<Pixels?> Capture()
    {
        var capture = new TaskCompletionSource<Pixels?>();
        Captures.Add(capture);
        return capture.Task;
    }

    internal static void FinishCaptures()
    {
        if (Captures.Count == 0) return;
        Pixels? picture = Reader?.Invoke();
        TaskCompletionSource<Pixels?>[] waiting = [.. Captures];
        Captures.Clear();
        foreach (TaskCompletionSource<Pixels?> capture in waiting) capture.SetResult(picture);
    }

    internal static void Reset()
    {
        Resized = null;
        Reader = null;
        Captures.Clear();
        Width = 1920;
        Height = 1080;
    }
}
