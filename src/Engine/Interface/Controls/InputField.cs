namespace Tillory.Engine;

/// <summary>A line or a page of text that the player types.</summary>
public sealed class InputField : Control
{
    /// <summary>Shows the text.</summary>
    public Label? Label { get; set; }

    /// <summary>Seen while there is no text.</summary>
    public Graphic? Placeholder { get; set; }

    /// <summary>0 for no limit.</summary>
    public int MaxLength { get; set; }

    public bool MultiLine { get; set; }

    public string Text
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Changed?.Invoke(value);
        }
    } = "";

    public event Action<string>? Changed;

    /// <summary>Enter was pressed in a single line, or the player went elsewhere.</summary>
    public event Action<string>? Finished;

    public void Finish() => Finished?.Invoke(Text);

    public void RemoveAllListeners()
    {
        Changed = null;
        Finished = null;
    }
}
