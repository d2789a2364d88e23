namespace Tillory.Engine;

/// <summary>A text that the player types, and the place where the next character goes.</summary>
internal sealed class TextEntry
{
    // Takes the same room as the one that is seen.
    private const string HiddenCaret = "<color=#00000000>|</color>";

    public string Text { get; private set; } = "";

    /// <summary>How many characters stand before it.</summary>
    public int Caret { get; private set; }

    /// <summary>0 for no limit.</summary>
    public int MaxLength { get; set; }

    public void Set(string text)
    {
        if (text == Text) return;
        Text = text;
        Caret = text.Length;
    }

    /// <summary>The text for a label: with the caret if it is wanted, and without what the player typed being taken for marks.</summary>
    public string Show(bool withCaret)
    {
        if (!withCaret) return Plain(Text);
        return Plain(Text[..Caret]) + (Time.UnscaledNow % 1 < .5 ? "|" : HiddenCaret) + Plain(Text[Caret..]);
    }

    /// <summary>Answers true when the player has finished with Enter.</summary>
    public bool Take(KeyEvent item)
    {
        if (item.Action == KeyAction.Text && !char.IsControl(item.Character)) Insert(item.Character);
        if (item.Action is not (KeyAction.Press or KeyAction.Repeat)) return false;
        switch (item.Key)
        {
            case Key.Left: Caret = Math.Max(0, Caret - 1); break;
            case Key.Right: Caret = Math.Min(Text.Length, Caret + 1); break;
            case Key.Home: Caret = 0; break;
            case Key.End: Caret = Text.Length; break;
            case Key.Backspace when Caret > 0: Text = Text.Remove(--Caret, 1); break;
            case Key.Delete when Caret < Text.Length: Text = Text.Remove(Caret, 1); break;
            case Key.Enter: return true;
        }
        return false;
    }

    private void Insert(char character)
    {
        if (MaxLength > 0 && Text.Length >= MaxLength) return;
        Text = Text.Insert(Caret++, character.ToString());
    }

    // A sign that nobody sees keeps "<b>" from being a mark.
    private static string Plain(string text) => text.Replace("<", "<\u200B");
}
