namespace Tillory.Engine;

/// <summary>A component that has something to do when a template made it: to find the links that its author left out.</summary>
public interface IAuthored
{
    /// <summary>Called when all objects of the template stand and their fields are set, before any other hook.</summary>
    void OnAuthored();
}
