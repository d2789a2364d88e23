namespace QN.Backend;

/// <summary>What other players may do with something that is stored, as the backend writes it.</summary>
public static class CustomAcl
{
    public static readonly string Default = Create(0);
    public static readonly string Private = Create(0);
    public static readonly string PublicReadOnly = Create(1);
    public static readonly string PublicReadWrite = Create(2);

    /// <param name="other">0 for nothing, 1 to read, 2 to read and write.</param>
    public static string Create(int other) => $$"""{"other":{{other}}}""";
}
