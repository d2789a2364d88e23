namespace Tillory.Common.Meta;

/// <summary>Builds one kind of thing while the player moves the pointer. Nothing is saved until it is finished.</summary>
public abstract class BaseMetaPlacer
{
    public abstract bool CanFinishPlacing { get; }

    /// <summary>The player points to a cell.</summary>
    public abstract void TryPlaceSelectedObject(GridCoords cell);

    /// <param name="saveChanges">False puts everything back as it was.</param>
    /// <returns>False when it cannot stay like this, and the player must go on.</returns>
    public abstract bool TryFinishPlacing(bool saveChanges);

    /// <summary>What is being built cannot take this cell.</summary>
    public abstract bool CheckCellOverlap(GridCoords cell);
}
