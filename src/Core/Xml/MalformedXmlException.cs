/*
 * Carries either the caller's message or a fixed one around a causing exception.
 */
namespace QN.Utils.Xml.Exceptions;

public sealed class MalformedXmlException : WrapperException
{
    public MalformedXmlException(string message) : base(message) { }

    public MalformedXmlException(Exception inner) : base("Malformed XML found", inner) { }
}
