namespace Quarnel.VentrixAdNetwork.Internal;

/// <param name="TimeOut">Seconds for all of it. 0: as long as something comes.</param>
internal sealed record FetchRequest(string Url, float TimeOut = 0)
{
    private const long MegaByte = 1 << 20;

    public const long LongestText = MegaByte;
    public const long LongestPicture = 10 * MegaByte;
    public const long LongestFilm = 60 * MegaByte;

    public HttpMethod Method { get; init; } = HttpMethod.Get;
    public byte[]? Body { get; init; }
    public IReadOnlyDictionary<string, string> Headers { get; init; } = new Dictionary<string, string>();

    /// <summary>Bytes. An answer that is longer counts as none.</summary>
    public long Longest { get; init; } = LongestText;

    /// <summary>A file for the answer, in place of memory.</summary>
    public string? SaveTo { get; init; }

    /// <summary>Where to note how long it took, and as what.</summary>
    public (RequestTimer Timer, string Name)? Measure { get; init; }
}
