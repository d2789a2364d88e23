using Tillory.Engine;

namespace Tillory.ContentBuilder.Tests.Authoring;

public enum WindowAnim { None, ScaleUp, ScaleDown }

/// <summary>A component as the game has them.</summary>
public sealed class Window : Component, IChecked
{
    public WindowAnim StartAnim { get; set; }
    public float Speed { get; set; } = 1;
    public Color Tint { get; set; }
    public Sprite? Icon { get; set; }
    public Node? Panel { get; set; }
    public Window? Next { get; set; }
    public Template? Row { get; set; }

    [Authored] private string[] Sounds { get; set; } = [];
    [Authored, TextId] private string Title { get; set; } = "";
    [Authored] private List<Page> Pages { get; set; } = [];

    public void CheckDescription()
    {
        if (Speed < 0) Report.Error("Speed must not be negative");
    }
}

public sealed record Page(string Text, int Lines = 3);

public sealed class Shelf : Engine.Record
{
    public required Sprite Back { get; set; }
    public List<Page> Pages { get; set; } = [];
}
