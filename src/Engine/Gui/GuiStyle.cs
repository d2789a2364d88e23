using System.Numerics;

namespace Tillory.Engine;

/// <summary>How a control of <see cref="Gui"/> looks. Lengths are pixels.</summary>
public sealed record GuiStyle
{
    /// <summary>The looks that controls have when they are told no others.</summary>
    public static readonly GuiStyle
        Label = new(),
        Button = new()
        {
            Background = new Color(.23f, .31f, .42f, .92f),
            Active = new Color(.42f, .71f, .27f, .95f),
            Align = HorizontalAlign.Center,
            VerticalAlign = VerticalAlign.Middle,
        },
        TextField = new()
        {
            Background = new Color(.1f, .13f, .18f, .95f),
            Active = new Color(.1f, .2f, .3f, .95f),
            VerticalAlign = VerticalAlign.Middle,
        };

    public float FontSize { get; init; } = 24;
    public Color TextColor { get; init; } = new(1, .95f, .84f);
    public Color Background { get; init; } = Color.Clear;

    /// <summary>The background while a button is held down or chosen, or a field has the keyboard.</summary>
    public Color Active { get; init; } = Color.Clear;

    public HorizontalAlign Align { get; init; } = HorizontalAlign.Left;
    public VerticalAlign VerticalAlign { get; init; } = VerticalAlign.Top;

    /// <summary>What the text leaves free at the edges.</summary>
    public Border Border { get; init; } = new(6, 4, 6, 4);

    /// <summary>Moves the text, to the right and down.</summary>
    public Vector2 ContentOffset { get; init; }
}
