namespace Tillory.Server;

/// <summary>One thing that the server can do. Called from many threads at once.</summary>
public interface IService
{
    /// <summary>Null for what is another service's business.</summary>
    Reply? Answer(Request request);
}
