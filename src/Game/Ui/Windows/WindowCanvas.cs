namespace Tillory.Ui;

/// <summary>Where all windows stand, one above the other. It stays when scenes change and follows the camera of each.</summary>
public sealed class WindowCanvas : Component
{
    public static WindowCanvas Create()
    {
        var node = new Node("[UICanvas]");
        node.Add(new Canvas { Layer = SortingLayer.UI, Order = 1 });
        node.Keep();
        return node.Add<WindowCanvas>();
    }

    public Node InstantiateNew(Template template) => template.Create(Node);

    /// <summary>A window came to the top: the backdrop moves behind it if it wants one.</summary>
    public void OnWindowShow(WindowController window, WindowBackground? background, bool hasWindowsWithBackground, bool force)
    {
        SetupBackground(window, background, hasWindowsWithBackground, force);
        MoveToFirstPlane(window.Node);
    }

    /// <summary>A window is gone; the backdrop and the next window take their places.</summary>
    public void OnWindowHidden(WindowController? top, WindowBackground? background, bool hasWindowsWithBackground, bool force)
    {
        SetupBackground(top, background, hasWindowsWithBackground, force);
        if (top != null) MoveToFirstPlane(top.Node);
    }

    public static void MoveToFirstPlane(Node window) => window.SiblingIndex = int.MaxValue;

    private static void SetupBackground(WindowController? current, WindowBackground? background, bool hasWindowsWithBackground, bool force)
    {
        if (background == null) return;
        if (current is { WithBackground: true })
        {
            background.Show(force);
            MoveToFirstPlane(background.Node);
        }
        else if (current == null || !hasWindowsWithBackground)
        {
            background.Resetup(true);
        }
    }
}
