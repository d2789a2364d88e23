/*
 * Carries the version after a write, which the controller caches and returns.
 */
namespace QN.Backend;

public sealed record UpdateSingletonData(int version = 0)
{
    public override string ToString() => $"version: {version}";
}
