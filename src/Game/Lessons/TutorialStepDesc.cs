using System.Numerics;

namespace Tillory.Tutorial;

/// <summary>A step of a lesson: what the player sees, and what the lesson waits for.</summary>
public sealed class TutorialStepDesc
{
    public bool HasText { get; init; } = true;

    /// <summary>One of several texts, by chance.</summary>
    public bool VariableText { get; init; }

    /// <summary>Where the bubble stands, from the middle of the window. Left out, whoever speaks stands on the side away from the lights.</summary>
    public Vector2? BubblePos { get; init; }

    public Vector2 BubbleScale { get; init; } = Vector2.One;

    /// <summary>Where the bubble goes instead when it would cover a light or a hand, the best place first.</summary>
    public List<Vector2> FallbackBubblePos { get; init; } = [];

    /// <summary>Who speaks stands on the right of <see cref="BubblePos"/>.</summary>
    public bool IsBubbleFlipped { get; init; }

    public bool ShowTapToContinue { get; init; }
    public TutorialCharacterType CharacterType { get; init; }
    public TutorialEmotionType EmotionType { get; init; }

    /// <summary>The game gets no taps, not even where there is light.</summary>
    public bool BlockTaps { get; init; }

    public float BlackScreenAlpha { get; init; } = .5f;

    /// <summary>It is dark also without lights.</summary>
    public bool ShowBlackScreen { get; init; }

    /// <summary>Ends the step. With none the step ends when its last light is out.</summary>
    public TutorialEventType EventType { get; init; }

    /// <summary>Empty: it may be about anything.</summary>
    [LessonSubject] public string EventParam { get; init; } = "";

    /// <summary>The step is left out when this is true before it begins.</summary>
    public TutorialPrerequisite? DoneWhen { get; init; }

    public List<TutorialHoleInfo> Holes { get; init; } = [];

    /// <summary>The farmer walks to the cell that is marked with <see cref="TutorialAStarCellId"/>.</summary>
    public bool OverrideFarmerStopForTutorial { get; init; }

    public string TutorialAStarCellId { get; init; } = "";

    /// <summary>The place of the town that the camera shows.</summary>
    public string MetaCameraPositionId { get; init; } = "";

    /// <summary>Seconds in which the player sees the town as it is. Then the camera sets out, and nobody says a word until it is there.</summary>
    public float MetaCameraPositioningDelay { get; init; }

    public float MetaCameraPositioningDuration { get; init; } = .5f;
    public float MetaCameraSize { get; init; }

    /// <inheritdoc cref="HoleScreen.EnableCameraSizeMultiplier"/>
    public bool EnableHoleScreenCameraSizeMult { get; init; } = true;

    /// <summary>What follows holds during this step, in place of what the lesson says.</summary>
    public bool UseOverrideSettings { get; init; }

    public float OverrideCookingSpeedMult { get; init; } = 1;
    public bool OverridePauseGameplay { get; init; }
    public bool OverridePauseLevelTimer { get; init; }
    public bool OverridePauseVisitorsWaitTimer { get; init; }
    public bool OverridePauseVisitorsSpawnTimer { get; init; }
    public bool OverridePauseOvercooking { get; init; }
    public bool OverrideProhibitTrashing { get; init; }

    public bool HasHoles => Holes.Count > 0;
    public bool HasBlackScreen => HasHoles || ShowBlackScreen;
    public bool HasMetaCameraPositionId => MetaCameraPositionId.Length > 0;

    /// <summary>Reports what the author got wrong.</summary>
    public void Check()
    {
        DoneWhen?.Check();
        foreach (TutorialHoleInfo hole in Holes)
            if (hole.Target == TutorialHoleTargetType.Unknown || hole.Event == TutorialEventType.Unknown)
                Log.TraceError(FarmLogTag.Tutorial, "HoleInfo: wrong description");
        if (EventType == TutorialEventType.FarmerTotalFoodsEquals && EventParam.Split(',').Length != 2)
            Log.TraceError(FarmLogTag.Tutorial, "TutorialStepDesc: wrong description");
    }
}
