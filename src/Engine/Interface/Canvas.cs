using System.Numerics;

namespace Tillory.Engine;

/// <summary>
/// A page of the interface: shows the graphics below it, in tree order. It fills the main camera's view and stands in its space, so that
/// interface and world share world positions. What it shows is put together only after something on it has changed.
/// </summary>
public sealed class Canvas : Drawable, IPage
{
    // In front of the scene, whose objects lie at greater depths.
    private const float Distance = 50;

    // Below a moved parent a place comes back a little different from what was set. That is no reason to draw anew.
    private const float Tolerance = .001f;

    private static readonly List<Canvas> Working = [];

    private readonly DrawList _picture = new(256);
    private float _alpha;
    private bool _changed = true;

    /// <summary>The window size, in units, for which the interface is laid out.</summary>
    public Vector2 Reference { get; set => SetFit(ref field, value); } = new(3326, 1536);

    /// <summary>Whether other window shapes keep the reference's width (0), its height (1) or something between.</summary>
    public float Match { get; set => SetFit(ref field, value); } = .5f;

    /// <summary>It stands where its object does and is as large as its rectangle, whatever the camera sees.</summary>
    public bool InWorld { get; set; }

    /// <summary>A canvas inside another one takes its own place in the drawing order, instead of being part of it.</summary>
    public bool OwnSorting
    {
        get;
        set
        {
            if (!Changes(ref field, value) || !IsActiveAndEnabled) return;
            MarkParentChanged();
            MarkChanged(); // its own picture is from the last time it drew itself
        }
    }

    /// <summary>How many pixels of the window a unit of this canvas covers. Grows in steps where the camera may zoom.</summary>
    public float PixelsPerUnit
    {
        get;
        private set
        {
            if (Changes(ref field, value)) MarkChanged();
        }
    } = 1;

    internal bool DrawsItself => OwnSorting || Above == null;

    private Canvas? Above => Of(Node.Parent);

    /// <summary>The canvas to which an object belongs.</summary>
    public static Canvas? Of(Node? node)
    {
        for (; node != null; node = node.Parent)
            if (node.Rect != null && node.Get<Canvas>() is { IsActiveAndEnabled: true } canvas) return canvas;
        return null;
    }

    internal static void FitAll()
    {
        foreach (Canvas canvas in Working) canvas.Fit();
    }

    internal static void Reset() => Working.Clear();

    /// <summary>Something about an object has changed that its canvas shows.</summary>
    internal static void MarkChanged(Node? node)
    {
        while (node is { Rect: null }) node = node.Parent;
        node?.Rect!.Page?.MarkChanged();
    }

    void IPage.MarkChanged() => MarkChanged();

    private void MarkChanged() => _changed = true;

    internal override void Join(Node node)
    {
        base.Join(node);
        node.AddRect();
    }

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        Working.Add(this);
        MarkParentChanged();
        MarkChanged();
        Fit();
    }

    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        Working.Remove(this);
        MarkParentChanged();
    }

    protected internal override void Draw(DrawList list)
    {
        if (!DrawsItself) return;
        float alpha = CanvasGroup.AlphaAbove(Node);
        if (_changed || _alpha != alpha)
        {
            _changed = false;
            _alpha = alpha;
            _picture.Clear();
            Paint(Node, _picture, alpha);
            _picture.Finish();
        }
        list.Add(_picture);
    }

    private void Paint(Node node, DrawList list, float alpha)
    {
        Mask? mask = null;
        IReadOnlyList<Component> components = node.Components;
        for (int i = 0; i < components.Count; i++)
        {
            Component component = components[i];
            if (!component.IsActiveAndEnabled) continue;
            if (component is CanvasGroup group) alpha *= group.Alpha;
            else if (component is Mask found) mask = found;
            else if (component is Canvas { OwnSorting: true } && component != this) return;
        }
        if (node.Rect is { } rect) rect.Page = this;
        if (alpha <= 0) return;

        for (int i = 0; i < components.Count; i++)
            if (components[i] is Graphic { IsActiveAndEnabled: true } graphic) Paint(graphic, list, alpha);

        DrawList below = mask?.Begin(list) ?? list;
        IReadOnlyList<Node> children = node.Children;
        for (int i = 0; i < children.Count; i++)
            if (children[i].ActiveInTree) Paint(children[i], below, alpha);
        mask?.End(list);
    }

    private static void Paint(Graphic graphic, DrawList list, float alpha)
    {
        try
        {
            graphic.Paint(list, alpha);
        }
        catch (Exception exception)
        {
            Report.Exception(exception, graphic);
        }
    }

    private void SetFit<T>(ref T field, T value)
    {
        if (Changes(ref field, value) && IsActiveAndEnabled) Fit();
    }

    private void MarkParentChanged() => MarkChanged(Node.Parent);

    private void Fit()
    {
        Camera? camera = Camera.Main;
        if (InWorld || Above != null)
        {
            float scale = camera == null ? 1 : camera.Pixels.Height / camera.View.Height * Math.Abs(Node.WorldScale.Y);
            PixelsPerUnit = MathF.Ceiling(scale * 4) / 4;
            return;
        }

        Vector2 pixels = camera?.Pixels.Size ?? Screen.Size;
        Vector2 ratio = pixels / Reference;
        PixelsPerUnit = MathF.Pow(ratio.X, 1 - Match) * MathF.Pow(ratio.Y, Match);
        Node.Rect!.Size = pixels / PixelsPerUnit;
        if (camera == null) return;
        Rect view = camera.View;
        var place = new Vector3(view.Center, camera.Node.Position.Z + Distance);
        var unit = new Vector2(view.Height / pixels.Y * PixelsPerUnit);
        if (Vector3.Distance(Node.Position, place) > Tolerance) Node.Position = place;
        if (Node.LocalScale != unit) Node.LocalScale = unit;
    }
}
