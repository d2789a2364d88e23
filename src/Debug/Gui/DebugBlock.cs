using System.Numerics;

namespace Tillory.Utils.DebugGUI;

/// <summary>An invisible sheet under all that the tools show. What is pressed there does not reach the game.</summary>
public sealed class DebugBlock : Graphic, ITapFilter
{
    private static readonly List<Rect> Covered = [];

    /// <summary>From now on, until the next frame is drawn.</summary>
    /// <param name="place">In pixels from the window's upper left corner.</param>
    public static void Cover(Rect place) => Covered.Add(place);

    internal static DebugBlock Create(Node parent)
    {
        var sheet = new Node("DebugBlock", parent);
        sheet.Add(new Canvas { Layer = SortingLayer.LoadingAnim, Order = int.MaxValue });
        return sheet.Add<DebugBlock>();
    }

    internal void Uncover() => Covered.Clear();

    bool ITapFilter.TakesTap(Vector2 screen)
    {
        var point = new Vector2(screen.X, Screen.Height - screen.Y);
        foreach (Rect place in Covered)
            if (place.Contains(point)) return true;
        return false;
    }

    protected override void Draw(DrawList list, Color color) { }
}
