using System.Numerics;

namespace Tillory.Engine;

/// <summary>The text of a control. Most controls say the same in the same place frame after frame: then there is nothing to work out.</summary>
internal sealed class GuiText
{
    private readonly TextLayout _layout = new();
    private GuiStyle? _style;
    private Font? _font;
    private string _text = "";
    private Rect _place;

    /// <param name="place">The control's, counted from the window's lower left corner.</param>
    public void Draw(DrawList list, Rect place, string text, GuiStyle style, Font? font)
    {
        if (text.Length == 0) return;
        if (!ReferenceEquals(text, _text) || style != (object?)_style || font != _font || place != _place)
        {
            (_text, _style, _font, _place) = (text, style, font, place);
            SetLayout();
        }
        list.AddText(_layout, Matrix3x2.Identity);
    }

    private void SetLayout()
    {
        GuiStyle style = _style!;
        Border border = style.Border;
        _layout.Text = _text;
        _layout.Style = new TextStyle(_font)
        {
            Size = style.FontSize,
            MinSize = style.FontSize / 2,
            Color = style.TextColor,
            Align = style.Align,
            VerticalAlign = style.VerticalAlign,
        };
        _layout.Box = new Rect(_place.X + border.Left + style.ContentOffset.X, _place.Y + border.Bottom - style.ContentOffset.Y,
            Math.Max(1, _place.Width - border.Left - border.Right), Math.Max(1, _place.Height - border.Top - border.Bottom));
    }
}
