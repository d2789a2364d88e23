/*
 * Adds the method's name to an error; SafeCallWrapper logs it but returns the bare exception in
 * its result.
 */
namespace QN.Utils;

public sealed class InvocationException(string methodName, Exception innerException)
    : WrapperException($"Failed to call '{methodName}'", innerException);
