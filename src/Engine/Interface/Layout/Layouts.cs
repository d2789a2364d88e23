namespace Tillory.Engine;

/// <summary>Puts interface objects in order once a frame, after everything has moved, and only those whose content or size has changed.</summary>
public static class Layouts
{
    // One layout may change the size of another; more rounds than this mean that two of them fight.
    private const int MostRounds = 10;

    private static readonly List<LayoutPart> Working = [];
    private static readonly List<UiRect> Changed = [];
    private static bool _arranging;

    /// <summary>How many objects have been put in order so far.</summary>
    internal static int Count { get; private set; }

    /// <summary>Says that an object wants another size than before. Sizes, texts and pictures that change say so themselves.</summary>
    public static void MarkChanged(Node node)
    {
        if (node.Rect is { } rect and not { Layout: null, Fitter: null }) MarkChanged(rect);
        else node.Parent?.Rect?.MarkContentChanged();
    }

    /// <summary>Puts in order what has changed. For whoever has to measure it now; each frame does it anyway.</summary>
    public static void Settle()
    {
        for (int round = 0; round < MostRounds; round++)
        {
            foreach (LayoutPart part in Working)
                if (part.IsOutdated) MarkChanged(part.Rect);
            if (Changed.Count == 0) return;
            _arranging = true;
            foreach (UiRect rect in Changed)
                if (rect.IsLayoutChanged) ArrangeAll(TopOf(rect));
            _arranging = false;
            Changed.Clear();
        }
    }

    internal static void MarkChanged(UiRect rect)
    {
        if (_arranging || rect.IsLayoutChanged) return;
        rect.IsLayoutChanged = true;
        Changed.Add(rect);
    }

    internal static void Add(LayoutPart part) => Working.Add(part);

    internal static void Remove(LayoutPart part) => Working.Remove(part);

    internal static void Reset()
    {
        Working.Clear();
        Changed.Clear();
        _arranging = false;
        Count = 0;
    }

    /// <summary>The highest object whose order depends on this one's size.</summary>
    private static UiRect TopOf(UiRect rect)
    {
        while (rect.Node.Parent?.Rect is { Layout: not null } parent && LayoutElement.IsPlaced(rect.Node)) rect = parent;
        return rect;
    }

    // All widths come first: a text's height follows from its width.
    private static void ArrangeAll(UiRect top)
    {
        try
        {
            Arrange(top, 0);
            Arrange(top, 1);
        }
        catch (Exception exception)
        {
            Report.Exception(exception, top.Node);
        }
    }

    private static void Arrange(UiRect rect, int axis)
    {
        Count++;
        rect.IsLayoutChanged = false;
        rect.Fitter?.Arrange(axis);
        if (rect.Layout is not { } layout) return;
        layout.Arrange(axis);
        for (int i = 0; i < rect.Node.Children.Count; i++)
        {
            Node child = rect.Node.Children[i];
            if (child is { ActiveInTree: true, Rect: { } inner } and not { Rect: { Layout: null, Fitter: null } }) Arrange(inner, axis);
        }
    }
}
