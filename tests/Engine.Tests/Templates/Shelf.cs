/*
 * Holds the types that the template and scene tests describe in their texts. Shelf has fields of
 * many forms, with defaults that show whether a text left them alone, and it writes its hooks to a
 * static log that the tests compare and must clear first. Jar, BigJar and Amount are values within
 * a shelf, and Finder does its work when its fields are set.
 */
using System.Numerics;

namespace Tillory.Engine.Tests.Templates;

public enum ShelfKind { Low, Tall }

public class Jar
{
    public string Label { get; set; } = "";
    public Node? Lid { get; set; }
}

public sealed class BigJar : Jar
{
    public int Handles { get; set; } = 2;
}

/// <summary>
/// A text that gives just the count leaves the unit at "g".
/// </summary>
public readonly record struct Amount(int Count, string Unit = "g");

/// <summary>A component with fields of all forms.</summary>
public sealed class Shelf : Component
{
    public static List<string> Log { get; } = [];

    public float Depth = 1;

    [Authored] private string _title = "";

    public string Title => _title;
    public Color Color { get; set; }
    public ShelfKind Kind { get; set; }
    public int[] Steps { get; set; } = [7];
    public IReadOnlyList<string> Words { get; set; } = [];
    public List<Vector2> Places { get; set; } = [];
    public Rect Box { get; set; }
    public Node? Top { get; set; }
    public Shelf? Neighbour { get; set; }
    public List<Jar> Jars { get; set; } = [];
    public Jar Best { get; set; } = new();
    public Amount Sugar { get; set; }
    public Template? Spare { get; set; }
    public Sprite? Picture { get; set; }

    protected internal override void OnCreated() => Log.Add($"{Node.Name} created with {Title}");
    protected internal override void OnEnabled() => Log.Add($"{Node.Name} enabled");
    protected internal override void OnStarted() => Log.Add($"{Node.Name} started");
}

/// <summary>Finds its shelf by itself.</summary>
public sealed class Finder : Component, IAuthored
{
    public Shelf? Found { get; set; }

    public void OnAuthored()
    {
        // A shelf set beforehand is kept; otherwise the parent must carry one, since the next line
        // reads its title.
        Found ??= Node.Parent!.Get<Shelf>();
        Shelf.Log.Add($"found {Found!.Title}");
    }
}
