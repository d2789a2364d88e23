using System.Globalization;
using System.Text;

namespace Quarnel.VentrixAdNetwork.Internal;

/// <param name="StatusCode">0 when no server answered.</param>
/// <param name="Error">Empty when all went well.</param>
internal sealed record FetchAnswer(HttpOutcome Outcome, long StatusCode, string Error, byte[] Bytes)
{
    public bool IsSuccess => Outcome == HttpOutcome.Success;

    /// <summary>The server was there, and did not want to.</summary>
    public bool IsProtocolError => Outcome == HttpOutcome.ProtocolError;

    /// <summary>There was no whole answer.</summary>
    public bool IsConnectionError => !IsSuccess && !IsProtocolError;

    public string Text => Encoding.UTF8.GetString(Bytes).TrimStart('\uFEFF');

    /// <summary>All that a log may have of an answer that cannot be read: it may hold anything, also the address of whoever has asked.</summary>
    public string Size => $"{Bytes.Length} bytes";

    public ErrorDto ToError() => IsSuccess ? ErrorDto.None
        : IsProtocolError ? new ErrorDto("ProtocolError", StatusCode.ToString(CultureInfo.InvariantCulture))
        : new ErrorDto("ConnectionError", "");
}

internal sealed record ErrorDto(string ErrorName, string ErrorDetails)
{
    public static readonly ErrorDto None = new("", "");

    public static ErrorDto Of(Exception exception) => new(exception.GetType().Name, exception.ToString());
}
