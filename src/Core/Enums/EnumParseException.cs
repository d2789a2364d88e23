/*
 * Names the text and the enumeration that did not match; BaseEnumFactory.TryParse logs it unless
 * silent.
 */
namespace QN.Utils;

public sealed class EnumParseException(string? text, Type enumeration, Exception innerException)
    : WrapperException($"Failed to convert '{text}' to {enumeration.Name}", innerException);
