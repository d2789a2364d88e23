/*
 * Finds the machine's public IP address by asking a web service, keeps it in IP and announces it
 * through OnIpResolved. Update runs in the frames and drives three states: Dirty starts Ask, Idle
 * starts Check once a minute, and InProgress waits for either. Work stores the state that the task
 * returns. Without a server address, or with neither a platform nor AlwaysResolveIp, nothing is
 * subscribed and IP stays null.
 */
using System.Net;
using System.Net.NetworkInformation;

namespace Quarnel.VentrixAdNetwork.Internal;

/// <summary>Asks once, and again after the machine's networks have changed.</summary>
internal sealed class IpResolver : IIpResolver
{
    private static readonly TimeSpan IpCheckMinInterval = TimeSpan.FromMinutes(1);

    private readonly AdCommonSettings _common;
    private readonly AdNetworkSettings _settings;
    private readonly AdNetworkHelper _helper;
    private readonly Fetch _fetch;

    private State _state = State.Dirty;
    /// <summary>
    /// Starts full, so the first Idle frame checks at once instead of after a minute.
    /// </summary>
    private double _idleTimer = IpCheckMinInterval.TotalSeconds;
    /// <summary>
    /// Empty until the first valid answer. A description has at least its two separating spaces, so
    /// it cannot equal this, and Check keeps returning Dirty until an address is found.
    /// </summary>
    private string _environment = "";

    public IpResolver(AdCommonSettings common, AdNetworkSettings settings, AdNetworkHelper helper, Fetch fetch)
    {
        (_common, _settings, _helper, _fetch) = (common, settings, helper, fetch);
        if (settings.Servers.Ip.Length > 0 && (settings.Platform.Length > 0 || settings.AlwaysResolveIp)) helper.SubscribeForUpdate(Update);
    }

    public event Action<IPAddress>? OnIpResolved;

    private enum State
    {
        Idle = 0,
        Dirty = 1,
        InProgress = 2,
    }

    public IPAddress? IP { get; private set; }

    private void Update()
    {
        if (_state == State.Dirty)
        {
            // Offline leads to Idle, not back to Dirty, so the next attempt comes through the
            // timed Check and not in the very next frame.
            _state = _common.InternetReachabilityCallback() == Reachability.None ? State.Idle : State.InProgress;
            if (_state == State.InProgress) Work(Ask()).Forget(_helper);
        }
        else if (_state == State.Idle && (_idleTimer += Time.UnscaledDelta) >= IpCheckMinInterval.TotalSeconds)
        {
            _idleTimer = 0;
            // Set before Work is called: a task that finishes at once writes its own state there,
            // which a later assignment would overwrite.
            _state = State.InProgress;
            Work(Check()).Forget(_helper);
        }
    }

    private async Task Work(Task<State> work)
    {
        try
        {
            _state = await work;
        }
        catch (Exception exception)
        {
            // Without this a failed task would leave the state InProgress, and Update would never
            // start anything again.
            _state = State.Idle;
            _common.LogExceptionCallback(exception);
        }
    }

    /// <summary>
    /// Ask saves a description only with a valid address, so after a failed question this still
    /// finds the difference and has it asked again.
    /// </summary>
    private async Task<State> Check() => await DescribeEnvironment() == _environment ? State.Idle : State.Dirty;

    private async Task<State> Ask()
    {
        // Taken before the question. If the networks change while it is under way, the older
        // description is saved and the next check notices.
        string environment = await DescribeEnvironment();
        FetchAnswer answer = await _fetch.Ask(_settings.Servers.Ip, nameof(IpResolver));
        if (!answer.IsSuccess) return State.Idle;
        if (!IPAddress.TryParse(answer.Text.Trim(), out IPAddress? address))
        {
            _common.Error("Quarnel.IpResolver.OnRequestDone: invalid IP found = '{0}'", answer.Size);
            return State.Idle;
        }
        _environment = environment;
        // Set before the event, so a handler that reads IP sees the new address. An exception from
        // a handler ends in Work, and the address stays.
        IP = address;
        OnIpResolved?.Invoke(address);
        return State.Idle;
    }

    /// <summary>The network, the machine's name in it, and the addresses of its cards.</summary>
    private async Task<string> DescribeEnvironment()
    {
        Reachability reachability = _common.InternetReachabilityCallback();
        string name = await Describe("Quarnel.IpResolver.GetHostName: exception = '{0}'", Dns.GetHostName);
        // Sorted, so the same addresses listed in another order give the same text and do not
        // count as a change.
        string cards = await Describe("Quarnel.IpResolver.GetAddressListByNetworkInterfaces: exception = {0}", static () =>
            string.Join(' ', NetworkInterface.GetAllNetworkInterfaces()
                .Where(static card => card.OperationalStatus == OperationalStatus.Up)
                .SelectMany(static card => card.GetIPProperties().UnicastAddresses)
                .Select(static address => address.Address.ToString()).Order()));
        return $"{reachability} {name} {cards}";
    }

    /// <summary>Asked beside the frame: it can take long. A machine that does not tell has a public address all the same.</summary>
    private async Task<string> Describe(string complaint, Func<string> read)
    {
        try
        {
            return await Frames.InBackground(read);
        }
        catch (Exception exception)
        {
            _common.Error(complaint, exception);
            _common.LogExceptionCallback(exception);
            return "";
        }
    }
}
