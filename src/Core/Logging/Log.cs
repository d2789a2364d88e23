using System.Collections;
using System.Diagnostics.CodeAnalysis;

namespace QN.Utils.Logger;

/// <summary>
/// The log of the whole program. Every record has a tag, the area it comes from. Errors and exceptions are always written, everything else
/// only while its type and its tag are switched on; a format is filled in only for a record that is written.
/// </summary>
public static class Log
{
    public static ITraceHandler Handler => LogUtility.Handler;

    public static void Trace(int tag, string message) => Trace(tag, TraceType.Log, message);

    public static void Trace(int tag, TraceType type, string message)
    {
        if (IsTraceRequired(type, tag)) Handler.Trace(tag, type, message);
    }

    public static void Trace(int tag, TraceType type, EngineObject? context, string message)
    {
        if (IsTraceRequired(type, tag)) Handler.Trace(tag, type, context, message);
    }

    public static void TraceWarning(int tag, string message) => Trace(tag, TraceType.Warning, message);

    public static void TraceWarning(int tag, EngineObject? context, string message) => Trace(tag, TraceType.Warning, context, message);

    public static void TraceError(int tag, string message) => Trace(tag, TraceType.Error, message);

    public static void TraceError(int tag, EngineObject? context, string message) => Trace(tag, TraceType.Error, context, message);

    public static void TraceFormat(int tag, [StringSyntax(StringSyntaxAttribute.CompositeFormat)] string format, params ReadOnlySpan<object?> arguments) =>
        TraceFormat(tag, TraceType.Log, format, arguments);

    public static void TraceFormat(int tag, TraceType type, [StringSyntax(StringSyntaxAttribute.CompositeFormat)] string format,
        params ReadOnlySpan<object?> arguments)
    {
        if (IsTraceRequired(type, tag)) Handler.Trace(tag, type, Fill(format, arguments));
    }

    public static void TraceFormat(int tag, EngineObject? context, [StringSyntax(StringSyntaxAttribute.CompositeFormat)] string format,
        params ReadOnlySpan<object?> arguments) =>
        TraceFormat(tag, TraceType.Log, context, format, arguments);

    public static void TraceFormat(int tag, TraceType type, EngineObject? context,
        [StringSyntax(StringSyntaxAttribute.CompositeFormat)] string format, params ReadOnlySpan<object?> arguments)
    {
        if (IsTraceRequired(type, tag)) Handler.Trace(tag, type, context, Fill(format, arguments));
    }

    public static void TraceWarningFormat(int tag, [StringSyntax(StringSyntaxAttribute.CompositeFormat)] string format,
        params ReadOnlySpan<object?> arguments) =>
        TraceFormat(tag, TraceType.Warning, format, arguments);

    public static void TraceWarningFormat(int tag, EngineObject? context, [StringSyntax(StringSyntaxAttribute.CompositeFormat)] string format,
        params ReadOnlySpan<object?> arguments) =>
        TraceFormat(tag, TraceType.Warning, context, format, arguments);

    public static void TraceErrorFormat(int tag, [StringSyntax(StringSyntaxAttribute.CompositeFormat)] string format, params ReadOnlySpan<object?> arguments) =>
        TraceFormat(tag, TraceType.Error, format, arguments);

    public static void TraceErrorFormat(int tag, EngineObject? context, [StringSyntax(StringSyntaxAttribute.CompositeFormat)] string format,
        params ReadOnlySpan<object?> arguments) =>
        TraceFormat(tag, TraceType.Error, context, format, arguments);

    /// <summary>Writes the exception, if there is one, and hands it back.</summary>
    /// <param name="important">Recorded by the crash reporter even when it takes only what is important.</param>
    [return: NotNullIfNotNull(nameof(exception))]
    public static T? TraceException<T>(T? exception, bool important = true) where T : Exception
    {
        if (exception != null) Handler.TraceException(exception, important);
        return exception;
    }

    /// <summary>Fits where a promise wants a handler for its failure.</summary>
    public static void TracePromiseException(Exception? exception) => TraceException(exception);

    public static bool IsTraceRequired(int tag) => IsTraceRequired(TraceType.Log, tag);

    public static bool IsTraceRequired(TraceType type, int tag) =>
        IsMandatoryType(type) || (LogUtility.IsTypeRequired(type) && LogUtility.IsTagRequired(tag));

    public static bool IsMandatoryType(TraceType type) => type == TraceType.Error;

    /// <summary>True for null and for a scene object that has been destroyed.</summary>
    public static bool IsObjectNull([NotNullWhen(false)] object? item) => item is null or EngineObject { IsDestroyed: true };

    public static void TraceErrorIfNull(int tag, string objectName, object? item) => TraceErrorIfNull(tag, null, objectName, item);

    public static void TraceErrorIfNull(int tag, EngineObject? context, string objectName, object? item)
    {
        if (IsObjectNull(item)) TraceErrorFormat(tag, context, "Missing {0}", objectName);
    }

    public static void TraceErrorIfNullOrEmpty(int tag, EngineObject? context, string collectionName, ICollection? collection)
    {
        if (collection is { Count: > 0 }) return;
        TraceErrorFormat(tag, context, "Collection {0} is {1}", collectionName, collection == null ? "null" : "empty");
    }

    // A record with a broken format is still worth more than an exception out of the logger.
    private static string Fill(string format, ReadOnlySpan<object?> arguments)
    {
        try
        {
            return string.Format(null, format, arguments);
        }
        catch (FormatException)
        {
            return $"{format} ({string.Join(", ", arguments)})";
        }
    }
}
