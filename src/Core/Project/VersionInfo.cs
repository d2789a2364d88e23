/*
 * Holds a client version and converts it between text, four numbers and one packed number.
 * Ordering and the hash code work on the packed number, equality on the four parts. The parts
 * cannot change after construction, which is why the two texts can be cached on first use.
 */
using System.Globalization;

namespace QN.Utils;

/// <summary>The version of the client: four numbers, as text or packed into one number that keeps their order.</summary>
public sealed class VersionInfo(int major, int minor, int revision, int qaRevision) : IComparable<VersionInfo>, IEquatable<VersionInfo>
{
    public const int MajorMul = 100_000_000;
    public const int MinorMul = 1_000_000;
    public const int RevMul = 1_000;

    private string? _fullText;
    private string? _shortText;

    public int Major { get; } = major;
    public int Minor { get; } = minor;
    public int Revision { get; } = revision;
    public int QARevision { get; } = qaRevision;

    public string ClientVerString => _fullText ??= $"{Major}.{Minor}.{Revision}.{QARevision}";

    public string ClientShortVerString => _shortText ??= $"{Major}.{Minor}.{Revision}";

    public int ClientUniqueVer => ToUniqueVersion(true, true, true, true);

    /// <summary>
    /// Takes the digits off from the left: 102,003,004 gives major 1, the rest 2,003,004 gives
    /// minor 2, then 3,004 gives revision 3 and QA revision 4.
    /// </summary>
    public static VersionInfo FromUniqueVersion(int version) => new(
        version / MajorMul,
        version % MajorMul / MinorMul,
        version % MajorMul % MinorMul / RevMul,
        version % MajorMul % MinorMul % RevMul);

    /// <summary>Reads "1.2.3" or "1.2.3.4"; null for anything with fewer numbers.</summary>
    public static VersionInfo? FromString(string? text)
    {
        // A null text becomes an empty array and so fails the length test like any text that is
        // too short.
        string[] parts = text?.Split('.') ?? [];
        if (parts.Length < 3 || !TryParse(parts[0], out int major) || !TryParse(parts[1], out int minor) || !TryParse(parts[2], out int revision)) return null;
        int qaRevision = 0;
        // The fourth number is optional: when it cannot be read it stays 0, so "1.2.3.x" gives
        // 1.2.3.0. With five or more parts it is not read at all.
        if (parts.Length == 4) TryParse(parts[3], out qaRevision);
        return new VersionInfo(major, minor, revision, qaRevision);
    }

    /// <summary>The packed number made of the chosen parts only, the others counting as 0.</summary>
    public int ToUniqueVersion(bool withMajor, bool withMinor, bool withRev, bool withQa) =>
        (withMajor ? Major * MajorMul : 0) + (withMinor ? Minor * MinorMul : 0) + (withRev ? Revision * RevMul : 0) + (withQa ? QARevision : 0);

    /// <summary>
    /// A null sorts before every version.
    /// </summary>
    public int CompareTo(VersionInfo? other) => other is null ? 1 : ClientUniqueVer.CompareTo(other.ClientUniqueVer);

    public bool Equals(VersionInfo? other) =>
        other is not null && (Major, Minor, Revision, QARevision) == (other.Major, other.Minor, other.Revision, other.QARevision);

    public override bool Equals(object? obj) => Equals(obj as VersionInfo);

    /// <summary>
    /// Equal versions have the same four parts and therefore the same packed number, as Equals
    /// requires of a hash code.
    /// </summary>
    public override int GetHashCode() => ClientUniqueVer;

    public override string ToString() => ClientVerString;

    public static bool operator ==(VersionInfo? left, VersionInfo? right) => left is null ? right is null : left.Equals(right);

    public static bool operator !=(VersionInfo? left, VersionInfo? right) => !(left == right);

    /// <summary>
    /// With a null on either side both &lt; and &gt; are false, unlike CompareTo, which gives null
    /// a place.
    /// </summary>
    public static bool operator <(VersionInfo? left, VersionInfo? right) =>
        left is not null && right is not null && left.ClientUniqueVer < right.ClientUniqueVer;

    public static bool operator >(VersionInfo? left, VersionInfo? right) => right < left;

    /// <summary>
    /// Accepts a leading sign and white space around the digits, independent of the culture of the
    /// device.
    /// </summary>
    private static bool TryParse(string text, out int number) => int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out number);
}
