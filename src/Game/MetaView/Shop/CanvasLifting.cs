namespace Tillory.MetaView;

internal static class CanvasLifting
{
    /// <summary>Brings a part of a window above a veil that lies over the rest of it.</summary>
    public static void Lift(this Canvas canvas)
    {
        Canvas page = Canvas.Of(canvas.Node.Parent)!;
        canvas.Layer = page.Layer;
        canvas.Order = page.Order + 1;
        canvas.OwnSorting = true;
    }
}
