using System.Numerics;

namespace Tillory.Engine;

/// <summary>Moves a picture or a figure of a play. Its curves count the film's seconds; one that is left out leaves its object as it is.</summary>
public sealed class FilmPart : Component, IChecked
{
    private CanvasGroup? _group;
    private IFigure? _figure;
    private float _shown;
    private int _cue;

    /// <summary>In units from the middle of the picture.</summary>
    public Curve X { get; init; } = Curve.Empty;

    /// <inheritdoc cref="X"/>
    public Curve Y { get; init; } = Curve.Empty;

    /// <summary>How many times as large as it was drawn.</summary>
    public Curve Grow { get; init; } = Curve.Empty;

    /// <summary>Degrees to the left.</summary>
    public Curve Turn { get; init; } = Curve.Empty;

    /// <summary>From 0, not seen, to 1.</summary>
    public Curve Alpha { get; init; } = Curve.Empty;

    /// <summary>1 looks as it was drawn, -1 to the other side.</summary>
    public Curve Face { get; init; } = Curve.Empty;

    /// <summary>What its figure does, one after the other: "0:walk 3:idle". Each is played again until the next one.</summary>
    public FilmCue[] Cues { get; init; } = [];

    /// <summary>When it has come to rest.</summary>
    internal float LastMoment =>
        Math.Max(Cues is [.., var last] ? last.Time : 0, new[] { X, Y, Grow, Turn, Alpha, Face }.Max(static curve => curve.MaxTime));

    public void CheckDescription()
    {
        if (Cues.Length == 0) return;
        if (Node.Get<IFigure>()?.Player.Data is not { } figure)
        {
            Report.Error("cues need a figure on the same object");
            return;
        }
        string all = string.Join(", ", figure.Animations.Select(static animation => animation.Name));
        foreach (FilmCue cue in Cues)
            if (figure.FindAnimation(cue.Animation) == null) Report.Error($"{figure.Address} has no animation \"{cue.Animation}\", only {all}");
        if (Cues.Zip(Cues.Skip(1)).Any(static pair => pair.First.Time >= pair.Second.Time)) Report.Error("cues stand in the order of their times");
    }

    protected internal override void OnCreated()
    {
        _figure = Node.Get<IFigure>();
        if (_figure != null) _figure.IsManual = true;
        if (!Alpha.IsEmpty) _group = Node.Get<CanvasGroup>() ?? Node.Add<CanvasGroup>();
    }

    /// <summary>Stands as at this second, which never lies before the last one.</summary>
    internal void Show(float second)
    {
        Vector3 place = Node.LocalPosition;
        Node.LocalPosition = new Vector3(X.IsEmpty ? place.X : X.At(second), Y.IsEmpty ? place.Y : Y.At(second), place.Z);
        if (!Turn.IsEmpty) Node.LocalRotation = Turn.At(second);
        if (!Grow.IsEmpty || !Face.IsEmpty)
        {
            float size = Grow.IsEmpty ? 1 : Grow.At(second);
            Node.LocalScale = new Vector2(Face.IsEmpty ? size : size * Face.At(second), size);
        }
        if (_group != null) _group.Alpha = Alpha.At(second);
        if (_figure != null) Act(_figure.Player, second);
    }

    private void Act(FigurePlayer player, float second)
    {
        for (; _cue < Cues.Length && Cues[_cue].Time <= second; _cue++)
        {
            MoveTo(player, Math.Max(_shown, Cues[_cue].Time));
            player.Play(Cues[_cue].Animation, loop: true);
        }
        MoveTo(player, second);
    }

    private void MoveTo(FigurePlayer player, float second)
    {
        player.Advance(second - _shown);
        _shown = second;
    }
}
