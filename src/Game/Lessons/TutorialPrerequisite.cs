namespace Tillory.Tutorial;

/// <summary>Something that must be true before a lesson can begin.</summary>
public sealed class TutorialPrerequisite
{
    public TutorialPrerequisiteType Type { get; init; } = TutorialPrerequisiteType.Unknown;
    [LessonSubject] public string Param { get; init; } = "";

    /// <summary>A parameter of two parts: "Cow,1". Null when it has not just two.</summary>
    public (string First, string Second)? Pair => Param.Split(',', StringSplitOptions.RemoveEmptyEntries) is [var first, var second] ? (first, second) : null;

    private bool IsAboutBooster => Type is TutorialPrerequisiteType.BoosterUnlockLevel or TutorialPrerequisiteType.IsBoosterUnlocked
        or TutorialPrerequisiteType.IsBoosterActive or TutorialPrerequisiteType.IsBoosterNotActive or TutorialPrerequisiteType.PlayerHasBooster;

    /// <summary>Reports what the author got wrong.</summary>
    public void Check()
    {
        if (IsAboutBooster && Param.Length > 0)
        {
            if (!BaseEnumFactory<BoosterType>.TryParse(Param, out BoosterType booster, silent: true) || booster == BoosterType.Unknown)
                Log.TraceErrorFormat(FarmLogTag.Tutorial, "TutorialPrerequisite: can't parse BoosterType '{0}'", Param);
            return;
        }
        bool isRight = Type switch
        {
            TutorialPrerequisiteType.NextLevelIdIs => LevelId.FromString(Param) is { IsValid: true },
            TutorialPrerequisiteType.UpgradeAcquired or TutorialPrerequisiteType.UpgradeNotAcquired => Pair is { } upgrade
                && upgrade.Second.TrySafeParseToInt(out _),
            TutorialPrerequisiteType.MetaCanRestoreRestorationStep or TutorialPrerequisiteType.MetaNextRestorationObjectStepEquals => Pair != null,
            _ => !IsAboutBooster,
        };
        if (!isRight) Log.TraceError(FarmLogTag.Tutorial, "TutorialPrerequisite: wrong description");
    }
}
