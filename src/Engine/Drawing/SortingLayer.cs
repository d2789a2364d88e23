using System.Diagnostics.CodeAnalysis;

namespace Tillory.Engine;

/// <summary>A layer of the drawing order, known by name or by number; later ones lie above earlier ones.</summary>
public sealed class SortingLayer
{
    private static readonly List<SortingLayer> All = [];

    /// <summary>What everything stands on.</summary>
    public static readonly SortingLayer Ground = new("Ground");

    /// <summary>What is marked on the ground, such as the cells that a building will take.</summary>
    public static readonly SortingLayer Marks = new("Marks");

    public static readonly SortingLayer Default = new("Default");

    /// <summary>What hangs above the things of the world and belongs to them.</summary>
    public static readonly SortingLayer Signs = new("Signs");

    public static readonly SortingLayer UI = new("UI");
    public static readonly SortingLayer LoadingAnim = new("LoadingAnim");

    private SortingLayer(string name)
    {
        Name = name;
        Id = All.Count;
        All.Add(this);
    }

    public string Name { get; }
    public int Id { get; }

    public static IReadOnlyList<SortingLayer> List => All;

    public static SortingLayer? Find(string name) => All.Find(layer => layer.Name == name);

    /// <summary>How templates write a layer: by its name.</summary>
    public static bool TryParse(string name, [NotNullWhen(true)] out SortingLayer? layer) => (layer = Find(name)) != null;

    public static SortingLayer? Find(int id) => id >= 0 && id < All.Count ? All[id] : null;
}
