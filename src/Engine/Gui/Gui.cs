using System.Numerics;
using System.Runtime.InteropServices;

namespace Tillory.Engine;

/// <summary>
/// Tools and debug pages that are drawn anew in each frame, by components with <see cref="IDrawGui"/>: a control is shown by calling it, and
/// answers what the player did to it. Rectangles are pixels; X and Y are their upper left corner, counted from that of the area they are in.
/// </summary>
public static class Gui
{
    private const float BarWidth = 12;

    private static readonly List<GuiArea> Areas = [];
    private static readonly List<GuiText> Texts = [];
    private static readonly TextEntry Entry = new();
    private static DrawList _list = new(0);
    private static Font? _font;
    private static string _language = "";
    private static int _control, _pressed, _focused, _text, _lastFrame;
    private static bool _takesInput, _hasFocused, _isTyping;

    private static ref GuiArea Area => ref CollectionsMarshal.AsSpan(Areas)[^1];

    public static void Label(Rect place, string text, GuiStyle? style = null) => Show(place, text, style ?? GuiStyle.Label, false);

    /// <summary>True once for each press, when it is let go on the button.</summary>
    public static bool Button(Rect place, string text, GuiStyle? style = null) => Button(place, text, style ?? GuiStyle.Button, false);

    /// <summary>Buttons in rows, of which one is chosen. Answers the number of the one that was pressed, else that of the chosen one.</summary>
    public static int SelectionGrid(Rect place, int selected, IReadOnlyList<string> texts, int columns, GuiStyle? style = null)
    {
        int rows = (texts.Count + columns - 1) / columns, answer = selected;
        var size = new Vector2(place.Width / columns, place.Height / Math.Max(1, rows));
        for (int i = 0; i < texts.Count; i++)
        {
            var cell = new Rect(place.X + i % columns * size.X + 1, place.Y + i / columns * size.Y + 1, size.X - 2, size.Y - 2);
            if (Button(cell, texts[i], style ?? GuiStyle.Button, i == selected)) answer = i;
        }
        return answer;
    }

    /// <summary>Answers the text as the player has changed it. The caller keeps it and hands it in again.</summary>
    public static string TextField(Rect place, string text, GuiStyle? style = null)
    {
        int id = ++_control;
        if (WasPressedOn(place)) _focused = id;
        else if (_focused == id && _takesInput && Pointer.WasPressed()) _focused = 0;

        if (_focused != id)
        {
            Show(place, text, style ?? GuiStyle.TextField, false);
            return text;
        }
        _hasFocused = true;
        Entry.Set(text);
        for (int i = 0; i < Keys.Events.Count && _takesInput; i++)
            if (Entry.Take(Keys.Events[i])) _focused = 0;
        Show(place, Entry.Show(_focused == id), style ?? GuiStyle.TextField, _focused == id);
        return Entry.Text;
    }

    /// <summary>Places count from the area's corner, and nothing is seen outside of it, until the answer is disposed of.</summary>
    public static GuiScope BeginArea(Rect place) => Open(place, Vector2.Zero, null);

    /// <summary>An area that shows a part of larger content. The wheel moves it, and the bar at its side.</summary>
    public static GuiScope BeginScroll(Rect place, GuiScroll scroll)
    {
        Vector2 most = Vector2.Max(Vector2.Zero, scroll.Content - place.Size);
        if (_takesInput && Pointer.Wheel != 0 && IsOver(place, FromTop(Pointer.Position))) scroll.Position -= new Vector2(0, Pointer.Wheel * place.Height / 5);
        if (most.Y > 0) DrawBar(place, scroll, most.Y);
        scroll.Position = Vector2.Clamp(scroll.Position, Vector2.Zero, most);
        return Open(place, scroll.Position, scroll);
    }

    /// <summary>Room of exactly this size below what got its room before in the same area.</summary>
    public static Rect Reserve(float width, float height)
    {
        var place = new Rect(0, Area.Next, width, height);
        Area.Next += height;
        return place;
    }

    internal static void CloseArea(int depth)
    {
        while (Areas.Count > depth)
        {
            if (Area.Scroll is { } scroll) scroll.Content = Area.Used;
            Areas.RemoveAt(Areas.Count - 1);
        }
        _list.Clip = Areas.Count > 1 ? Upright(Area.Seen) : null;
    }

    internal static void DrawAll(DrawList list)
    {
        if (!Hooks.HasGuiPages) return;
        _list = list;
        if (_font == null || _language != Fonts.Language) (_font, _language) = (Fonts.Plain, Fonts.Language);
        _control = _text = 0;
        // A frame may be drawn more than once, but what the player did in it counts once.
        _takesInput = _lastFrame != Time.Frame;
        _lastFrame = Time.Frame;
        _hasFocused = false;
        list.BeginPass(new DrawPass(new Rect(0, 0, Screen.Width, Screen.Height), new Rect(0, 0, Screen.Width, Screen.Height)));
        Hooks.DrawGui(Draw);
        if (!_takesInput) return;
        if (!Pointer.IsHeld()) _pressed = 0;
        if (!_hasFocused) _focused = 0;
        if (_isTyping == (_focused != 0)) return;
        Keys.IsTyping = _isTyping = !_isTyping;
    }

    internal static void Reset()
    {
        Areas.Clear();
        _font = null;
        _pressed = _focused = _lastFrame = 0;
        _isTyping = false;
    }

    private static void Draw(IDrawGui page)
    {
        Areas.Clear();
        Areas.Add(new GuiArea(Vector2.Zero, new Rect(0, 0, Screen.Width, Screen.Height), null));
        _list.Clip = null;
        page.DrawGui();
    }

    private static GuiScope Open(Rect place, Vector2 scrolled, GuiScroll? scroll)
    {
        Use(place);
        Rect inWindow = InWindow(place);
        Areas.Add(new GuiArea(new Vector2(inWindow.X, inWindow.Y) - scrolled, Area.Seen.Intersect(inWindow), scroll));
        _list.Clip = Upright(Area.Seen);
        return new GuiScope(Areas.Count - 1);
    }

    private static bool Button(Rect place, string text, GuiStyle style, bool isChosen)
    {
        int id = ++_control;
        bool isClicked = false;
        if (WasPressedOn(place)) _pressed = id;
        if (_pressed == id && _takesInput && Pointer.WasReleased())
        {
            isClicked = IsOver(place, FromTop(Pointer.Position));
            _pressed = 0;
        }
        Show(place, text, style, isChosen || _pressed == id);
        return isClicked;
    }

    private static void DrawBar(Rect place, GuiScroll scroll, float most)
    {
        int id = ++_control;
        var groove = new Rect(place.Right - BarWidth, place.Y, BarWidth, place.Height);
        float length = place.Height * place.Height / scroll.Content.Y;
        if (WasPressedOn(groove)) _pressed = id;
        if (_pressed == id)
            scroll.Position = new Vector2(scroll.Position.X, (FromTop(Pointer.Position).Y - InWindow(place).Y - length / 2) / (place.Height - length) * most);
        float way = Math.Clamp(scroll.Position.Y / most, 0, 1) * (place.Height - length);
        Fill(groove, GuiStyle.TextField.Background);
        Fill(new Rect(groove.X, groove.Y + way, BarWidth, length), GuiStyle.Button.Active);
    }

    private static void Show(Rect place, string text, GuiStyle style, bool isActive)
    {
        Use(place);
        Fill(place, isActive ? style.Active : style.Background);
        if (_text == Texts.Count) Texts.Add(new GuiText());
        Texts[_text++].Draw(_list, Upright(InWindow(place)), text, style, _font);
    }

    private static void Fill(Rect place, Color color)
    {
        if (color.A > 0) _list.AddRect(Upright(InWindow(place)), color);
    }

    private static void Use(Rect place) => Area.Used = Vector2.Max(Area.Used, new Vector2(place.Right, place.Y + place.Height));

    private static bool WasPressedOn(Rect place)
    {
        if (!_takesInput || !Pointer.WasPressed()) return false;
        for (int i = 0; i < Pointer.Events.Count; i++)
            if (Pointer.Events[i] is { Action: PointerAction.Press, Button: PointerButton.Left } press && IsOver(place, FromTop(press.Position))) return true;
        return false;
    }

    private static bool IsOver(Rect place, Vector2 point) => Area.Seen.Intersect(InWindow(place)).Contains(point);

    private static Rect InWindow(Rect place) => new(place.X + Area.Origin.X, place.Y + Area.Origin.Y, place.Width, place.Height);

    private static Vector2 FromTop(Vector2 point) => new(point.X, Screen.Height - point.Y);

    /// <summary>The same rectangle counted from the window's lower left corner, as everything is drawn.</summary>
    private static Rect Upright(Rect place) => new(place.X, Screen.Height - place.Y - place.Height, place.Width, place.Height);
}
