using System.Diagnostics.CodeAnalysis;

namespace Quarnel.AdCommon;

/// <summary>Short ways to tell the game something.</summary>
public static class AdLog
{
    public static void Info(this AdCommonSettings settings,
        [StringSyntax(StringSyntaxAttribute.CompositeFormat)] string format, params object?[] arguments) =>
        settings.LogFormatCallback(TraceType.Log, format, arguments);

    public static void Warning(this AdCommonSettings settings,
        [StringSyntax(StringSyntaxAttribute.CompositeFormat)] string format, params object?[] arguments) =>
        settings.LogFormatCallback(TraceType.Warning, format, arguments);

    public static void Error(this AdCommonSettings settings,
        [StringSyntax(StringSyntaxAttribute.CompositeFormat)] string format, params object?[] arguments) =>
        settings.LogFormatCallback(TraceType.Error, format, arguments);
}
