/*
 * Builds its message from position, excerpt and context; the error goes in as text, not as an
 * inner exception.
 */
namespace QN.Utils.Encoding;

public sealed class MalformedBase64Exception(string context, int invalidCharIndex, string excerpt, Exception error)
    : WrapperException($"Invalid base64 string at {invalidCharIndex} {excerpt} in '{context}', exception: {error}");
