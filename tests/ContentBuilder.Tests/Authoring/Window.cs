/*
 * Declares the components and data assets that the templates of the tests fill from XML. In
 * Window, public properties are filled as they are, while private ones carry Authored, often with
 * an attribute that says what their text must name. Rules that no attribute expresses stand in
 * CheckDescription, which tells a fault through Report.Error.
 */
namespace Tillory.ContentBuilder.Tests.Authoring;

public enum WindowAnim { None, ScaleUp, ScaleDown }

/// <summary>A component as the game has them.</summary>
public sealed class Window : Component, IChecked
{
    public WindowAnim StartAnim { get; set; }
    public float Speed { get; set; } = 1;
    public Color Tint { get; set; }
    public Curve Path { get; set; } = Curve.Empty;
    public int[] Steps { get; set; } = [];
    public Sprite? Icon { get; set; }
    public Node? Panel { get; set; }
    public Window? Next { get; set; }
    public Template? Row { get; set; }
    public FigureData? Cow { get; set; }

    [Authored, TextId] private string Title { get; set; } = "";
    /// <summary>
    /// The value goes into the pattern before the look-up, so caption='Title' means the text
    /// Farm.Title.
    /// </summary>
    [Authored, TextId("Farm.{0}")] private string Caption { get; set; } = "";
    [Authored, AnimationName(nameof(Cow))] private string[] Moves { get; set; } = [];
    [Authored, AssetName<SoundClip>] private string Sound { get; set; } = "";
    [Authored] private List<Page> Pages { get; set; } = [];

    public void CheckDescription()
    {
        if (Speed < 0) Report.Error("Speed must not be negative");
    }

    /// <summary>
    /// Shares its short name with Door.Twin, so a plain &lt;Twin/&gt; is refused and a template
    /// must write the full name.
    /// </summary>
    public sealed class Twin : Component;
}

/// <summary>Cannot do without a button.</summary>
public sealed class Door : Component
{
    public required Window Window { get; set; }

    public sealed class Twin : Component;
}

public record Page(string Text, int Lines = 3);

public sealed record Cover(string Text, Sprite? Picture) : Page(Text);

public sealed class Shelf : Engine.Record
{
    public List<Page> Pages { get; set; } = [];

    public override void CheckDescription()
    {
        if (Pages.Count == 0) Report.Error("A shelf needs pages");
    }
}
