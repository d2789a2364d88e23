namespace Tillory.Engine;

public enum ConsoleKind
{
    Error,
    Assert,
    Warning,
    Log,
    Exception,
}

/// <summary>One message of the console, with the scene object it is about, if any.</summary>
public readonly record struct ConsoleRecord(ConsoleKind Kind, string Tag, string Text, EngineObject? Context = null, Exception? Exception = null)
{
    public override string ToString()
    {
        string kind = Kind == ConsoleKind.Log ? "" : $"{Kind}: ";
        string tag = Tag.Length > 0 ? $"[{Tag}] " : "";
        string context = Context.IsAlive() ? $" ({Context})" : "";
        return $"{tag}{kind}{Text}{context}";
    }
}
