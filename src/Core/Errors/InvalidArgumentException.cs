/*
 * Words its message in one place, FormatMessage, which is static because it runs before the base
 * constructor. Null and Empty fill in the reason for the two common cases.
 */
namespace QN.Utils;

/// <summary>An argument that cannot be used, and for what it was wanted.</summary>
public sealed class InvalidArgumentException(string argumentName, string reason, string? context = null)
    : WrapperException(FormatMessage(argumentName, reason, context))
{
    public static InvalidArgumentException Null(string argumentName, string? context = null) => new(argumentName, "null", context);

    public static InvalidArgumentException Empty(string argumentName, string? context = null) => new(argumentName, "empty", context);

    /// <summary>
    /// For "header", "empty" and "login" it gives "Argument 'header' is empty for 'login'.";
    /// without a context the text ends after the reason.
    /// </summary>
    public static string FormatMessage(string argumentName, string reason, string? context) =>
        string.IsNullOrEmpty(context) ? $"Argument '{argumentName}' is {reason}." : $"Argument '{argumentName}' is {reason} for '{context}'.";
}
