namespace Tillory.Core.Controller.State;

/// <summary>Whether the cat comes to the next level is decided once.</summary>
public sealed class FarmCatControllerState : XmlNodeSerializable<FarmCatControllerState>
{
    /// <summary>The level for which it was decided.</summary>
    [Saved] public LevelId? NextLevelId { get; set; }

    [Saved("has_cat")] public bool NextLevelHasCat { get; set; }
}
