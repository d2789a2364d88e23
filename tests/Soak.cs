namespace Tillory;

/// <summary>For tests that find more the longer they go on.</summary>
internal static class Soak
{
    /// <summary>The variable TILLORY_SOAK makes them so many times as long.</summary>
    public static readonly int Times = int.TryParse(Environment.GetEnvironmentVariable("TILLORY_SOAK"), out int times) ? times : 1;
}
