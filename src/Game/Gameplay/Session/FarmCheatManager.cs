namespace Tillory.Behaviour.Gameplay;

/// <summary>What the makers' tools have changed in the open level. Players' games have none.</summary>
public sealed class FarmCheatManager
{
    public FarmCheatManager() => Instance = this;

    public static FarmCheatManager? Instance { get; private set; }

    /// <summary>Nobody loses patience.</summary>
    public bool IsVisitorsFrozen { get; set; }

    public void Deinit() => Instance = null;
}
