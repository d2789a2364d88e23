namespace Tillory.Common.Meta;

/// <summary>Something that stands or moves in the town and hides what is behind it.</summary>
public interface IIsoObject
{
    /// <summary>False for what moves: on its way it takes its place in the order from the road below it.</summary>
    bool IsStatic { get; }

    /// <summary>In cells. What is high hides things far behind it.</summary>
    int Height { get; }

    /// <summary>How many graphics sorting orders it wants for itself.</summary>
    int GraphicsSortingOrderReserve { get; }

    /// <summary>The cells of the town that it takes.</summary>
    GridBoundingBox Area { get; }

    /// <summary>Among those who share a cell, the one with the greater number is nearer to the player.</summary>
    float Nearness => 0;

    /// <param name="positionSortingOrder">Greater ones are nearer to the player. See <see cref="IsoObjectExtensions.SortTransform"/>.</param>
    /// <param name="graphicsSortingOrder">The first of the <see cref="GraphicsSortingOrderReserve"/> orders that are its own.</param>
    void IsoSort(int positionSortingOrder, int graphicsSortingOrder);
}
