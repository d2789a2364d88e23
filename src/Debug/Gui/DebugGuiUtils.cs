namespace Tillory.Utils.DebugGUI;

/// <summary>
/// Places tools on a grid of square cells, 12 from the top of the window to its bottom and 16 in its middle from left to right. Nobody who draws tools
/// counts pixels. "Scoped" controls count their cells from the corner of the area that they are in.
/// </summary>
public static class DebugGuiUtils
{
    public const int DefaultFontSize = 30;

    private const int Columns = 16, Rows = 12;
    private const float CellSize = 90, Spacing = 5, ScreenHeight = CellSize * Rows;

    private static int _expandedScopeCounter;
    private static GridStyles _styles = new(DefaultFontSize);

    public static (int Width, int Height) DefaultSmallControlSize => (2, 1);
    public static (int Width, int Height) DefaultRegularControlSize => (4, 1);

    /// <summary>Half a page.</summary>
    public static (int Width, int Height) DefaultWideControlSize => (6, 1);

    public static float Scale => Screen.Height / ScreenHeight;
    public static float GridSpacing => Scale * Spacing;
    public static int FontSize => (int)MathF.Round(Scale * DefaultFontSize);

    /// <summary>The grid is as wide as the window.</summary>
    public static bool IsExpanded => _expandedScopeCounter > 0;

    public static (int Width, int Height) MaxRegularGridSize => (Columns, Rows);
    public static (int Width, int Height) MaxExpandedGridSize => (Screen.Width * Rows / Screen.Height, Rows);
    public static (int Width, int Height) MaxGridSize => IsExpanded ? MaxExpandedGridSize : MaxRegularGridSize;
    public static int MaxGridWidth => MaxGridSize.Width;
    public static int MaxGridHeight => MaxGridSize.Height;
    public static int RightColumnIndex => MaxGridWidth - 1;
    public static int BottomRowIndex => MaxGridHeight - 1;

    public static float RegularLeftOffset => GetLeftOffset(Columns);
    public static float ExpandedLeftOffset => GetLeftOffset(MaxExpandedGridSize.Width);
    public static float LeftOffset => IsExpanded ? ExpandedLeftOffset : RegularLeftOffset;

    public static GuiStyle ButtonStyle => Styles.Button;

    /// <summary>A button that nobody can press.</summary>
    public static GuiStyle LabelStyle => Styles.Label;

    public static GuiStyle InputFieldStyle => Styles.InputField;

    private static GridStyles Styles => _styles.FontSize == FontSize ? _styles : _styles = new GridStyles(FontSize);

    public static Rect GetGridRect((int X, int Y) position, (int Width, int Height) size)
    {
        float cell = CellSize * Scale;
        return new Rect(position.X * cell, position.Y * cell, size.Width * cell, size.Height * cell);
    }

    public static Rect GetGridRectWithSpacing((int X, int Y) position, (int Width, int Height) size)
    {
        Rect cells = GetGridRect(position, size);
        return new Rect(cells.X + GridSpacing / 2, cells.Y + GridSpacing / 2, cells.Width - GridSpacing, cells.Height - GridSpacing);
    }

    /// <summary>Where a control stands that is in an area, or on the window itself.</summary>
    public static Rect GetGridControlRect((int X, int Y) position, (int Width, int Height) size, bool scoped)
    {
        if (!scoped)
        {
            Rect place = GetGridRectWithSpacing(position, size);
            return place with { X = place.X + LeftOffset };
        }
        Rect cells = GetGridRect(position, size);
        return cells with { Width = cells.Width - GridSpacing, Height = cells.Height - GridSpacing };
    }

    public static GuiScope GridAreaScope((int X, int Y) position, (int Width, int Height) size) => Gui.BeginArea(Cover(position, size));

    public static void GridLabel(string text, int x, int y, (int, int)? size = null) =>
        Gui.Label(Cover((x, y), size ?? DefaultRegularControlSize), text, LabelStyle);

    /// <summary>True once for each press.</summary>
    public static bool GridButton(string text, int x, int y, (int, int)? size = null) =>
        Gui.Button(Cover((x, y), size ?? DefaultRegularControlSize), text, ButtonStyle);

    public static void ScopedGridLabel(string text, int x, int y, (int, int)? size = null) => Gui.Label(GetScoped(x, y, size), text, LabelStyle);

    /// <inheritdoc cref="GridButton"/>
    public static bool ScopedGridButton(string text, int x, int y, (int, int)? size = null) => Gui.Button(GetScoped(x, y, size), text, ButtonStyle);

    /// <summary>A field above its button.</summary>
    /// <returns>Whether the button was pressed.</returns>
    public static bool ScopedGridInputField(ref string fieldText, string buttonText, int x, int y, (int Width, int Height)? size = null)
    {
        (int width, int height) = size ?? (4, 2);
        ScopedGridLabel("", x, y, (width, height));
        fieldText = Gui.TextField(GetScoped(x, y, (width, height / 2)), fieldText, InputFieldStyle);
        return ScopedGridButton(buttonText, x, y + 1, (width, height - height / 2));
    }

    /// <summary>A field beside its button.</summary>
    /// <inheritdoc cref="ScopedGridInputField"/>
    public static bool ScopedGridInputFieldSingleLine(ref string fieldText, string buttonText, int x, int y, (int Width, int Height)? size = null)
    {
        int width = (size ?? DefaultRegularControlSize).Width, half = width / 2;
        fieldText = Gui.TextField(GetScoped(x, y, (half, 1)), fieldText, InputFieldStyle);
        return ScopedGridButton(buttonText, x + half, y, (width - half, 1));
    }

    /// <summary>Answers the number of the button that was pressed, else that of the chosen one.</summary>
    public static int ScopedGridSelectionGrid(int x, int y, (int Width, int Height) elementSize, int selected, IReadOnlyList<string> texts, int columns)
    {
        int rows = (texts.Count + columns - 1) / columns;
        Rect place = GetScoped(x, y, (columns * elementSize.Width, rows * elementSize.Height));
        return Gui.SelectionGrid(place, selected, texts, columns, ButtonStyle);
    }

    /// <summary>A line below what its area has got so far.</summary>
    public static void ScopedLayoutGridLabel(string text)
    {
        Rect place = GetScoped(0, 0, (12, 1));
        Gui.Label(Gui.Reserve(place.Width, place.Height), text, LabelStyle);
    }

    /// <summary>A button below what its area has got so far.</summary>
    public static bool ScopedLayoutGridButton(string text, (int, int)? size = null)
    {
        Rect place = GetScoped(0, 0, size);
        return Gui.Button(Gui.Reserve(place.Width, place.Height), text, ButtonStyle);
    }

    private static Rect GetScoped(int x, int y, (int, int)? size) => GetGridControlRect((x, y), size ?? DefaultRegularControlSize, scoped: true);

    private static Rect Cover((int, int) position, (int, int) size)
    {
        Rect place = GetGridControlRect(position, size, scoped: false);
        DebugBlock.Cover(place);
        return place;
    }

    private static float GetLeftOffset(int columns) => (Screen.Width - columns * CellSize * Scale) / 2;

    /// <summary>As long as one is open, the grid is as wide as the window.</summary>
    public readonly struct ExpandedScope : IDisposable
    {
        public ExpandedScope() => _expandedScopeCounter++;

        public void Dispose() => _expandedScopeCounter--;
    }

    /// <summary>Made anew only when the window gets another height.</summary>
    private sealed class GridStyles(int fontSize)
    {
        public int FontSize => fontSize;

        public GuiStyle Button { get; } = GuiStyle.Button with { FontSize = fontSize };

        public GuiStyle Label { get; } = GuiStyle.Button with { FontSize = fontSize, Background = new Color(.14f, .18f, .24f, .85f) };

        public GuiStyle InputField { get; } = GuiStyle.TextField with { FontSize = MathF.Round(fontSize * 1.5f), Align = HorizontalAlign.Center };
    }
}
