namespace Tillory.Core.Controller.State;

/// <summary>Which comics are behind the player.</summary>
public sealed class ComicsControllerState : XmlNodeSerializable<ComicsControllerState>
{
    /// <summary>The opening one.</summary>
    [Saved("shown")] public bool IsComicsShown { get; set; }
}
