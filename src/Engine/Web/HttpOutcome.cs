namespace Tillory.Engine;

public enum HttpOutcome
{
    /// <summary>Not sent yet, or still on its way.</summary>
    Pending,
    Success,

    /// <summary>An answer came, with a status of 400 or above.</summary>
    ProtocolError,

    /// <summary>No answer: unreachable, timed out, broken off or aborted.</summary>
    ConnectionError,

    /// <summary>An answer came, but what it holds could not be kept.</summary>
    DataError,
}
