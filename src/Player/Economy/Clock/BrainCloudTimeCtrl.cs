namespace Tillory.Core.Controller;

/// <summary>The time that the backend told at the last login.</summary>
/// <param name="begin">Counts until the first login.</param>
public sealed class BrainCloudTimeCtrl(DateTime begin) : ITimeCtrl
{
    private readonly BrainCloudTimeController _server = new(begin.AddSeconds(-Time.Real));

    public bool IsAvailable => _server.IsAvailable;
    public bool IsUnavailable => _server.IsUnavailable;
    public DateTime ServerTime => _server.ServerTime;
    public DateTime InterpolatedTime => _server.InterpolatedTime;

    public void Reset() => _server.Reset();
}
