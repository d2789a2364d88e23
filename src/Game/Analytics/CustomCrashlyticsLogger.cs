/*
 * Collects a few facts about the player as keys and hands them to the crash service with its
 * reports. The setters only store a value; UpdateInfo, called by the base class, picks up what is
 * stored by then.
 */
using System.Collections.Concurrent;
using QN.CrashlyticsSupport;

namespace Tillory.Analytics;

/// <summary>Tells crash reports who was playing what.</summary>
public sealed class CustomCrashlyticsLogger(ICrashlytics service) : CrashlyticsLogger(service, traceFilter: null, recordOnlyImportantExceptions: true,
    maxCallsPerFrame: 5, UserIdKey, verbose: false)
{
    private const string UserIdKey = "user_id";

    /// <summary>
    /// Concurrent, so setters and UpdateInfo may run on different threads.
    /// </summary>
    private readonly ConcurrentDictionary<string, string> _keys = new();

    /// <summary>Null in builds without a crash service.</summary>
    public static CustomCrashlyticsLogger? Current => (ProjectContextResolver.Logger as CrashLogger)?.GetLogger<CustomCrashlyticsLogger>();

    public void SetUserId(string id) => _keys[UserIdKey] = id;

    /// <summary>
    /// No level is stored as an empty text, which also overwrites the level set before.
    /// </summary>
    public void SetLevelId(LevelId? level) => _keys["level_id"] = level?.ToString() ?? "";

    public void SetBrainCloudId(string id) => _keys["bc_id"] = id;

    public void SetNetworkReachabilityValue(string value) => _keys["internet_available"] = value;

    /// <summary>
    /// ToArray takes a snapshot, so later changes do not touch a report's dictionary.
    /// </summary>
    protected override ExtendedInfo UpdateInfo() => new(new Dictionary<string, string>(_keys.ToArray()), new Dictionary<string, Func<string>>());
}
