namespace Tillory.Engine;

/// <summary>
/// A component or data asset that can tell what its author got wrong. The content builder calls it for every one that a text describes, and
/// refuses what is reported as an error.
/// </summary>
public interface IChecked
{
    void CheckDescription();
}
