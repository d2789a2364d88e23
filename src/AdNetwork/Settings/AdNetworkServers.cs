namespace Quarnel.VentrixAdNetwork.Init;

/// <summary>Where the network's servers are, without a slash at the end. One that has no address is never asked.</summary>
public sealed record AdNetworkServers
{
    /// <summary>Gives the ads.</summary>
    public string Ads { get; init; } = "";

    /// <summary>Has the switch, and what is known of the promoted apps.</summary>
    public string Content { get; init; } = "";

    /// <summary>Answers with the caller's own address.</summary>
    public string Ip { get; init; } = "";

    /// <summary>Answers with the caller's country.</summary>
    public string Country { get; init; } = "";

    /// <summary>Hears what became of the ads.</summary>
    public string Events { get; init; } = "";

    public string ExchangeEurope { get; init; } = "";
    public string ExchangeAmerica { get; init; } = "";
    public string ExchangeAsia { get; init; } = "";

    /// <summary>Whether this machine has one of them.</summary>
    public bool AreOn(string host) => new[] { Ads, Content, Ip, Country, Events, ExchangeEurope, ExchangeAmerica, ExchangeAsia }
        .Any(server => Uri.TryCreate(server, UriKind.Absolute, out Uri? address) && address.Host == host);
}
