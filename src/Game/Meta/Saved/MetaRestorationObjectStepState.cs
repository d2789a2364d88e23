namespace Tillory.Core.Controller.State;

public sealed class MetaRestorationObjectStepState : XmlNodeSerializable<MetaRestorationObjectStepState>
{
    [Loaded("name")] public string Name { get; set; } = "";

    /// <summary>The player has paid for it.</summary>
    [Saved("unlock_shown")] public bool IsUnlockShown { get; set; }
}
