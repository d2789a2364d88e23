/*
 * Gives callers a shared entity type and upload interval for saved games.
 */
namespace QN.Backend;

public static class StateDefaults
{
    public const string EntityType = "State";

    public static readonly TimeSpan MinInterval = TimeSpan.FromMinutes(5);
}
