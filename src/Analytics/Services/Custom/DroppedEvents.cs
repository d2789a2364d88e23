namespace QN.Analytics.Custom.Exceptions;

// Reports of events that were given up. They are never thrown: each reason has a class of its own so that reports of one kind stand together.

public sealed class EventValidationFailedException(string message) : Exception(message);

public sealed class ServerErrorException(string message) : Exception(message);

public sealed class ConnectionErrorCannotResolveHostException(string message) : Exception(message);

public sealed class ConnectionErrorCannotConnectException(string message) : Exception(message);

public sealed class ConnectionErrorSslException(string message) : Exception(message);

public sealed class ConnectionErrorTimeoutException(string message) : Exception(message);

public sealed class ConnectionErrorNoDataException(string message) : Exception(message);

public sealed class ConnectionErrorOtherException(string message) : Exception(message);
