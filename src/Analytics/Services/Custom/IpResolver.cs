/*
 * Asks the echo service for the public address, one request at a time. Update moves between three
 * states: Dirty starts Ask and becomes InProgress, Ask ends in Idle, and Idle compares the network
 * addresses once a minute and becomes Dirty when they differ from those of the last success. A
 * valid address goes to onIpResolved.
 */
using System.Net;
using System.Net.NetworkInformation;

namespace QN.Analytics.Custom;

/// <summary>Finds out this device's public address, and again when its networks have changed.</summary>
public sealed class IpResolver(CustomAnalyticsSettings settings, Component context, Action<string> onIpResolved)
{
    private static readonly TimeSpan IpCheckMinInterval = TimeSpan.FromMinutes(1);

    private State _state = State.Dirty;
    private float _idleTimer;
    /// <summary>
    /// Set only after a success, so after a failure the next check asks again as long as the
    /// addresses differ from it.
    /// </summary>
    private string _environment = "";

    private enum State
    {
        Idle,
        Dirty,
        InProgress,
    }

    public void Update()
    {
        if (!settings.IsEnabled()) return;
        if (_state == State.Dirty)
        {
            // Without a way to the service it goes to Idle, and the check a minute later can make
            // it Dirty again.
            _state = SystemInfo.MayReach(settings.IpEchoAddress) ? State.InProgress : State.Idle;
            if (_state == State.InProgress) context.StartRoutine(Ask());
        }
        else if (_state == State.Idle && (_idleTimer += Time.Delta) >= IpCheckMinInterval.TotalSeconds)
        {
            _idleTimer = 0;
            if (DescribeEnvironment() != _environment) _state = State.Dirty;
        }
    }

    // Only the cards' own addresses: to ask the name service for them could hold up the frame.
    private static string DescribeEnvironment() => string.Join(' ', NetworkInterface.GetAllNetworkInterfaces()
        .Where(static card => card.OperationalStatus == OperationalStatus.Up)
        .SelectMany(static card => card.GetIPProperties().UnicastAddresses)
        .Select(static address => address.Address.ToString()).Order());

    private IEnumerator<Wait> Ask()
    {
        // Taken before the request: if the networks change while it runs, the next check sees the
        // difference.
        string environment = DescribeEnvironment();
        using var exchange = new HttpExchange(System.Net.Http.HttpMethod.Get, settings.IpEchoAddress);
        exchange.Send();
        yield return Wait.Until(() => exchange.IsDone);
        // Set before the answer is judged, so that a failure too leads back to Idle and its check.
        _state = State.Idle;
        string text = exchange.Text.Trim();
        if (exchange.Outcome == HttpOutcome.Success && IPAddress.TryParse(text, out _))
        {
            _environment = environment;
            onIpResolved(text);
            yield break;
        }
        // Whatever it is, it may hold the address.
        string size = $"{exchange.Bytes.Length} bytes";
        if (exchange.Outcome == HttpOutcome.Success)
            settings.LogFormatCallback(TraceType.Warning, "IpResolver.HandleRequestResult: text = '{0}' does not contain valid IP address", size);
        else
            settings.LogFormatCallback(TraceType.Error, "IpResolver.HandleRequestResult: result = {0}, responseCode = {1}, text = {2}",
                exchange.Outcome, exchange.StatusCode, size);
    }
}
