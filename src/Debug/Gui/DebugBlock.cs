using System.Numerics;

namespace Tillory.Utils.DebugGUI;

/// <summary>An invisible sheet under all that the tools show. What is pressed there does not reach the game.</summary>
public sealed class DebugBlock : Component
{
    private static readonly List<Rect> Covered = [];

    /// <summary>From now on, until the next frame is drawn.</summary>
    /// <param name="place">In pixels from the window's upper left corner.</param>
    public static void Cover(Rect place) => Covered.Add(place);

    internal static void Uncover() => Covered.Clear();

    protected override void OnEnabled() => EventSystem.Above = Find;

    protected override void OnDisabled() => EventSystem.Above = null;

    private Node? Find(Vector2 screen)
    {
        var point = new Vector2(screen.X, Screen.Height - screen.Y);
        foreach (Rect place in Covered)
            if (place.Contains(point)) return Node;
        return null;
    }
}
