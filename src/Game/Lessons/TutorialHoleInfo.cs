using System.Numerics;

namespace Tillory.Tutorial;

/// <summary>A light in a step of a lesson, and the hand that points there.</summary>
public sealed class TutorialHoleInfo
{
    public bool HasCursor { get; init; }

    /// <summary>How often the hand taps before it rests. A hand that never taps is a still one.</summary>
    public int NumberOfCursorAnimationTaps { get; init; }

    /// <summary>How far from the middle of the light the hand points.</summary>
    public Vector2 CursorOffset { get; init; }

    /// <summary>Where the light is, if it shows a <see cref="TutorialHoleTargetType.Point"/>.</summary>
    public Vector2 Center { get; init; }

    public float Radius { get; init; }

    /// <summary>Taps on it don't reach the game.</summary>
    public bool ConsumeTaps { get; init; }

    /// <summary>The hand goes with the first tap on the light.</summary>
    public bool DisableCursorOnTap { get; init; }

    public TutorialHoleTargetType Target { get; init; }

    /// <summary>Which one of them.</summary>
    public string TargetParam { get; init; } = "";

    /// <summary>Puts the light out.</summary>
    public TutorialEventType Event { get; init; }

    /// <summary>Empty: it may be about anything.</summary>
    [LessonSubject] public string EventParam { get; init; } = "";

    public bool IsPointTarget => Target == TutorialHoleTargetType.Point;
}
