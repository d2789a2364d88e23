/*
 * Keeps three separate lists: owned boosters, boosters with an end time, and delayed grants that
 * hold a duration. Lookups go through Find, so the first record of a type answers for it. The
 * owned list creates a record on demand, while the other two answer null or a default when there
 * is none. Load replaces all three lists, and Save writes each back under one parent element.
 */
using System.Xml;

namespace Tillory.Core.Controller.State;

/// <summary>The player's boosters. Of several records of one booster the first counts.</summary>
public sealed class BoostersControllerState : XmlNodeSerializable<BoostersControllerState>
{
    private List<BoosterState> _boosters = [];
    private List<UnlimitedBoosterState> _unlimited = [];
    private List<DelayedUnlimitedBoosterState> _delayed = [];

    /// <summary>A tutorial wants this one to be chosen.</summary>
    public BoosterType ForceActiveTutorialBoosterType { get; set; } = BoosterType.Unknown;

    /// <summary>Set in an old save, until the menu has seen to it.</summary>
    public bool NeedMigrate0280 { get; set; }

    /// <summary>
    /// This is the live list, not a copy. Finishing a booster while looping over it breaks the
    /// loop, and Load swaps in a new list, so a reference taken earlier goes stale.
    /// </summary>
    public IReadOnlyList<UnlimitedBoosterState> UnlimitedBoosters => _unlimited;

    /// <summary>
    /// Adds the new record to the list before returning it, so changes made through the result are
    /// saved. The getters below come through here too: merely asking about a type that has no
    /// record adds one with amount 0 and both flags false.
    /// </summary>
    public BoosterState GetOrCreateBoosterState(BoosterType type)
    {
        if (_boosters.Find(booster => booster.BoosterType == type) is { } known) return known;
        var created = new BoosterState { BoosterType = type };
        _boosters.Add(created);
        return created;
    }

    public int GetBoosterAmount(BoosterType type) => GetOrCreateBoosterState(type).BoosterAmount;

    /// <summary>
    /// Replaces the amount, it does not add to it: with 3 in store, setting 2 leaves 2. No range is
    /// checked here.
    /// </summary>
    public void SetBoosterAmount(BoosterType type, int amount) => GetOrCreateBoosterState(type).BoosterAmount = amount;

    public bool IsBoosterUnlocked(BoosterType type) => GetOrCreateBoosterState(type).IsUnlocked;

    public void SetBoosterUnlocked(BoosterType type, bool value) => GetOrCreateBoosterState(type).IsUnlocked = value;

    public bool IsBoosterShownInMenu(BoosterType type) => GetOrCreateBoosterState(type).IsShownInMenu;

    public void SetBoosterShownInMenu(BoosterType type, bool value) => GetOrCreateBoosterState(type).IsShownInMenu = value;

    public UnlimitedBoosterState? GetUnlimitedBoosterState(BoosterType type) => _unlimited.Find(booster => booster.BoosterType == type);

    /// <summary>
    /// The smallest date stands for no record, so comparing it with the present reads as long over.
    /// </summary>
    public DateTime GetUnlimitedBoosterTime(BoosterType type) => GetUnlimitedBoosterState(type)?.Time ?? DateTime.MinValue;

    /// <summary>
    /// Keeps one record per type by changing the time of a known one. The new time replaces the
    /// old, so a caller who wants to extend must add up the times first.
    /// </summary>
    public void SetUnlimitedBoosterTime(BoosterType type, DateTime time)
    {
        if (GetUnlimitedBoosterState(type) is { } known) known.Time = time;
        else _unlimited.Add(new UnlimitedBoosterState { BoosterType = type, Time = time });
    }

    /// <summary>Also when its time is over, until somebody has finished it.</summary>
    public bool IsUnlimitedBoosterActive(BoosterType type) => GetUnlimitedBoosterState(type) != null;

    /// <summary>
    /// Removes the record whatever its time says, so the caller decides whether the time is over.
    /// False means there was nothing to remove.
    /// </summary>
    public bool TryFinishUnlimitedBooster(BoosterType type) => GetUnlimitedBoosterState(type) is { } known && _unlimited.Remove(known);

    /// <summary>
    /// Appends without looking for an earlier grant. After two calls for one type, lookups give the
    /// first until it is removed, and then the second.
    /// </summary>
    public void AddDelayedUnlimitedBooster(BoosterType type, TimeDelta time, string source) =>
        _delayed.Add(new DelayedUnlimitedBoosterState { BoosterType = type, Time = time, Source = source });

    public DelayedUnlimitedBoosterState? GetDelayedUnlimitedBoosterState(BoosterType type) => _delayed.Find(booster => booster.BoosterType == type);

    /// <summary>
    /// On false the outputs are a zero time and an empty source, so they can be read either way.
    /// </summary>
    public bool TryGetDelayedUnlimitedBoosterTime(BoosterType type, out TimeDelta time, out string source)
    {
        DelayedUnlimitedBoosterState? known = GetDelayedUnlimitedBoosterState(type);
        time = known?.Time ?? TimeDelta.Zero;
        source = known?.Source ?? "";
        return known != null;
    }

    /// <summary>
    /// Takes away one grant, the oldest of that type, and does nothing when there is none.
    /// </summary>
    public void RemoveDelayedUnlimitedBoosterState(BoosterType type)
    {
        if (GetDelayedUnlimitedBoosterState(type) is { } known) _delayed.Remove(known);
    }

    public BoostersControllerState Load(XmlNode node)
    {
        // The return value is not looked at: Unknown is handed in as the fallback, and a name that
        // cannot be read is not worth a log line here.
        BaseEnumFactory<BoosterType>.TryParse(node.GetAttrValue("tutorial_booster", nameof(BoosterType.Unknown)),
            out BoosterType tutorial, BoosterType.Unknown, silent: true);
        ForceActiveTutorialBoosterType = tutorial;
        // Pieces are joined in document order. If one piece holds boosters A and B and a later one
        // holds A again, the list is A, B, A, and lookups use the first A.
        _boosters = LoadAll("boosters", "booster", static () => new BoosterState());
        _unlimited = LoadAll("unlimited_boosters", "unlimited_booster", static () => new UnlimitedBoosterState());
        _delayed = LoadAll("delayed_unlimited_boosters", "delayed_unlimited_booster", static () => new DelayedUnlimitedBoosterState());
        NeedMigrate0280 = node.GetAttrValue("migrate_0280", false);
        return this;

        // Old saves may hold a list in several pieces.
        List<T> LoadAll<T>(string parent, string name, Func<T> create) where T : XmlNodeLoadable<T> =>
            [.. node.Children(parent).SelectMany(piece => piece.LoadNodeList(name, _ => create()))];
    }

    public void Save(XmlElement element)
    {
        element.AddAttrValue("tutorial_booster", ForceActiveTutorialBoosterType.ConvertToString());
        element.SaveNodeList("boosters", "booster", _boosters);
        element.SaveNodeList("unlimited_boosters", "unlimited_booster", _unlimited);
        element.SaveNodeList("delayed_unlimited_boosters", "delayed_unlimited_booster", _delayed);
        // The default given here must match the one Load uses, or a value left out would come back
        // changed.
        element.AddNonDefaultValue("migrate_0280", NeedMigrate0280, false);
    }
}
