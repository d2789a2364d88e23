namespace QN.Utils.Logger;

/// <summary>
/// Which records are written, and where to. The developers of a build write them into the resource
/// "LogSettings"; see <see cref="LogState"/> for what one device changes.
/// </summary>
public sealed class LogSettings : Record
{
    public List<int> Tags { get; set; } = [];

    public List<TraceType> Types { get; set; } = [];

    /// <summary>Every registered tag instead of <see cref="Tags"/>.</summary>
    public bool AnyTag { get; set; }

    /// <summary>Every type instead of <see cref="Types"/>.</summary>
    public bool AnyType { get; set; }

    public List<HandlerType> BuildHandlers { get; set; } = [];

    public static LogSettings CreateDefaultSettings() => new()
    {
        AnyTag = true,
        Types = [TraceType.Error, TraceType.Exception],
        BuildHandlers = [HandlerType.ConsoleHandler],
    };

    public void SetTags(bool any, List<int> tags)
    {
        AnyTag = any;
        Tags = tags;
    }

    public void SetTypes(bool any, List<TraceType> types)
    {
        AnyType = any;
        Types = types;
    }
}
