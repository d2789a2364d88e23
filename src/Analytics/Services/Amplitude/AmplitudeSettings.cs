namespace QN.Analytics.Amplitude;

/// <summary>All that the outside analytics service needs to know of the game. Asked at each use, so the game need not be there yet.</summary>
public sealed record AmplitudeSettings
{
    public required string ApiKey { get; init; }

    /// <summary>Of the service, without a path.</summary>
    public required string Address { get; init; }

    public required Func<object, string> JsonSerializer { get; init; }
    public required WebRequestManager RequestManager { get; init; }
    public required Func<string> LocaleCodeSelector { get; init; }
    public required Func<bool> IsFirstTier { get; init; }
    public required Func<bool> IsPayer { get; init; }
    public required Func<bool> IsAvailableInCurrentCountry { get; init; }
    public required Func<string> ClientVerString { get; init; }
    public required LogFormatCallback LogFormatCallback { get; init; }
    public Func<string>? DeviceId { get; init; }

    /// <summary>Players outside the first countries are marked by a property. Otherwise by the names of their events.</summary>
    public bool UseCustomPropertyForNonFirstTier { get; init; }

    /// <summary>The property whose value is sent as the user. Empty for none.</summary>
    public string UserIdPropertyKey { get; init; } = "braincloud_id";

    /// <summary>The service's own client, which phones bring along. Null where its web interface is used.</summary>
    public IAmplitudeSdk? Sdk { get; init; }

    /// <summary>The build is for one of the two phone stores, whose receipts the service checks by itself.</summary>
    public bool IsPhoneStore { get; init; }
}
