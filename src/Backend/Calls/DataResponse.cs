namespace QN.Backend;

/// <summary>What every answer of the backend looks like from outside.</summary>
public sealed record DataResponse<T>(T? data = default, int status = 0)
{
    public override string ToString() => $"data: {{ {data} }}, status: {status}";
}
