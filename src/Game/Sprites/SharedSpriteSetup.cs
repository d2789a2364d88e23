namespace Tillory.Common.SpriteSetups;

/// <summary>The pictures that many screens share. What is not in the table is logged and answered with null.</summary>
public sealed class SharedSpriteSetup : Record
{
    public List<Entry> Entries { get; init; } = [];

    public Sprite? GetSharedSprite(SharedSpriteType type)
    {
        if (Entries.Find(entry => entry.Type == type) is { } found) return found.Sprite;
        Log.TraceErrorFormat(FarmLogTag.SpriteSetup, "SharedSpriteSetup.GetEntry: can't find entry for type {0}", type);
        return null;
    }

    public Sprite? GetLevelLimitSprite(LevelLimitType type) =>
        GetLimit(type, SharedSpriteType.FarmLevelLimitNoBurn, SharedSpriteType.FarmLevelLimitNoLoseCustomer, SharedSpriteType.FarmLevelLimitNoTrash);

    public Sprite? GetLevelLimitFlatSprite(LevelLimitType type) =>
        GetLimit(type, SharedSpriteType.FarmLevelLimitNoBurnFlat,
            SharedSpriteType.FarmLevelLimitNoLoseCustomerFlat, SharedSpriteType.FarmLevelLimitNoTrashFlat);

    public Sprite? GetLevelTargetSmallSprite(LevelTarget target) => GetTarget(target, SharedSpriteType.FarmLevelTargetPointsSmall);

    public Sprite? GetLevelTargetBigSprite(LevelTarget target) => GetTarget(target, SharedSpriteType.FarmLevelTargetPointsBig);

    public Sprite? GetLevelTargetFlatSprite(LevelTarget target) => GetTarget(target, SharedSpriteType.FarmLevelTargetPointsFlat);

    public Sprite? GetLevelTypeSmallSprite(LevelType type) =>
        GetLevelType(type, SharedSpriteType.FarmLevelTypeTimeSmall, SharedSpriteType.FarmLevelTypeVisitorsSmall);

    public Sprite? GetLevelTypeBigSprite(LevelType type) =>
        GetLevelType(type, SharedSpriteType.FarmLevelTypeTimeBig, SharedSpriteType.FarmLevelTypeVisitorsBig);

    public Sprite? GetLevelTypeFlatSprite(LevelType type) =>
        GetLevelType(type, SharedSpriteType.FarmLevelTypeTimeFlat, SharedSpriteType.FarmLevelTypeVisitorsFlat);

    /// <summary>For the windows of a level, whose heads tell how hard it is.</summary>
    public Sprite? GetLevelHeaderSprite(LevelDifficultyGrade grade) => GetSharedSprite(grade switch
    {
        LevelDifficultyGrade.Superhard => SharedSpriteType.FarmWindowSuperhardLevelHeader,
        LevelDifficultyGrade.Hard => SharedSpriteType.FarmWindowHardLevelHeader,
        _ => SharedSpriteType.FarmWindowNormalLevelHeader,
    });

    public Sprite? GetBoosterIconSprite(BoosterType type) => GetSharedSprite(BoosterKey(type));

    /// <summary>Its key follows that of the icon.</summary>
    public Sprite? GetBoosterDisabledIconSprite(BoosterType type) =>
        GetSharedSprite(BoosterKey(type) is not SharedSpriteType.None and var icon ? icon + 1 : SharedSpriteType.None);

    private static SharedSpriteType BoosterKey(BoosterType type) =>
        Enum.TryParse($"Booster{type}", out SharedSpriteType key) ? key : SharedSpriteType.None;

    private Sprite? GetLimit(LevelLimitType type, SharedSpriteType noBurn, SharedSpriteType noLoseCustomer, SharedSpriteType noTrash) =>
        GetSharedSprite(type switch
        {
            LevelLimitType.NoBurn => noBurn,
            LevelLimitType.NoLoseCustomer => noLoseCustomer,
            LevelLimitType.NoTrash => noTrash,
            _ => Refuse("Unsupported level limit type '{0}'", type.ConvertToString()),
        });

    /// <param name="points">The picture for points; those for likes and dishes follow it in steps of ten.</param>
    private Sprite? GetTarget(LevelTarget target, SharedSpriteType points) => GetSharedSprite(target switch
    {
        LevelTarget.Points => points,
        LevelTarget.Likes => points + 10,
        LevelTarget.Dishes => points + 20,
        _ => Refuse("Unsupported level target type '{0}'", target.ConvertToString()),
    });

    private Sprite? GetLevelType(LevelType type, SharedSpriteType time, SharedSpriteType visitors) => GetSharedSprite(type switch
    {
        LevelType.Time => time,
        LevelType.Visitors => visitors,
        _ => Refuse("Unsupported level type '{0}'", type.ConvertToString()),
    });

    private static SharedSpriteType Refuse(string format, string type)
    {
        Log.TraceError(FarmLogTag.SpriteSetup, string.Format(System.Globalization.CultureInfo.InvariantCulture, format, type));
        return SharedSpriteType.None;
    }

    public sealed class Entry
    {
        public SharedSpriteType Type { get; init; }
        public required Sprite Sprite { get; init; }
    }
}
