/*
 * Holds the window's size and tells subscribers when SetSize changes it.
 */
using System.Numerics;

namespace Tillory.Engine;

/// <summary>The window's drawing area in pixels.</summary>
public static class Screen
{
    public static int Width { get; private set; } = 1920;
    public static int Height { get; private set; } = 1080;
    public static float Aspect => (float)Width / Height;
    public static Vector2 Size => new(Width, Height);

    /// <summary>Fired after the window got another size.</summary>
    public static event Action? Resized;

    public static void SetSize(int width, int height)
    {
        // Keeps both sides above zero, so Aspect can divide by Height; a repeated size fires
        // nothing.
        if (width <= 0 || height <= 0 || (width, height) == (Width, Height)) return;
        (Width, Height) = (width, height);
        Resized?.Invoke();
    }

    internal static void Reset()
    {
        // Subscribers are dropped, and going back to 1920 by 1080 fires no event.
        Resized = null;
        (Width, Height) = (1920, 1080);
    }
}
