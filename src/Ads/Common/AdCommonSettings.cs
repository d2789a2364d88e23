namespace Quarnel.AdCommon;

/// <summary>What all that shows ads is told by the game: where to report, and how to silence the game.</summary>
public sealed record AdCommonSettings
{
    private readonly LogCallback _logCallback = static (type, message) => EngineConsole.Write((ConsoleKind)type, "", message);
    private readonly LogFormatCallback _logFormatCallback =
        static (type, format, arguments) => EngineConsole.Write((ConsoleKind)type, "", string.Format(null, format, arguments));

    /// <summary>Silences the game's own sounds, and lets them be heard again.</summary>
    public Action<bool>? BackgroundMuteCallback { get; init; }

    public LogCallback LogCallback
    {
        get => _logCallback;
        init => _logCallback = (type, message) => value(Raise(type), message);
    }

    public LogFormatCallback LogFormatCallback
    {
        get => _logFormatCallback;
        init => _logFormatCallback = (type, format, arguments) => value(Raise(type), format, arguments);
    }

    public LogExceptionCallback LogExceptionCallback { get; init; } = static exception => EngineConsole.WriteException(exception);

    /// <summary>While it says so, everything that is told counts at least as a warning: for players whose trouble is being looked into.</summary>
    public Func<bool>? IsElevatedLogLevelEnabled { get; init; }

    public Func<Reachability> InternetReachabilityCallback { get; init; } = NetworkReachabilityDetector.GetNetworkReachability;

    internal bool IsInternetReachable => InternetReachabilityCallback() != Reachability.None;

    private TraceType Raise(TraceType type) => type != TraceType.Error && IsElevatedLogLevelEnabled?.Invoke() == true ? TraceType.Warning : type;
}
