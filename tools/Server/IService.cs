using System.Threading.Channels;

namespace Tillory.Server;

/// <summary>One thing that the server can do. Called from many threads at once.</summary>
public interface IService
{
    /// <summary>Null for what is another service's business.</summary>
    Reply? Answer(Request request);

    /// <summary>For callers who keep the line open: what they are told, until it ends. Null for what is another service's business.</summary>
    ChannelReader<string>? Listen(Request request) => null;
}
