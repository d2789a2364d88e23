namespace Tillory.Server;

/// <summary>How a server can let its callers down.</summary>
public abstract record Fault
{
    /// <summary>Answers with this status and a short text.</summary>
    public sealed record Status(int Code) : Fault;

    /// <summary>Sends its callers on to another address.</summary>
    public sealed record Redirect(string Address, int Code = 307) : Fault;

    /// <summary>Sends so many bytes, then nothing more, until the caller gives up.</summary>
    public sealed record Stall(int AfterBytes = 0) : Fault;

    /// <summary>Announces the whole file, sends so many bytes and breaks the connection.</summary>
    public sealed record Cut(int AfterBytes) : Fault;

    /// <summary>Answers with status 200 and something else: a hotel's login page, damaged bytes.</summary>
    public sealed record Instead(byte[] Body) : Fault;

    /// <summary>Sends everything, but not how long it is.</summary>
    public sealed record Unannounced : Fault;
}
