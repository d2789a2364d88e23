namespace QN.Backend;

/// <summary>An account, and what proves that it is the player's.</summary>
public readonly record struct Credentials(string UserId, string Token)
{
    public override string ToString() => UserId;
}
