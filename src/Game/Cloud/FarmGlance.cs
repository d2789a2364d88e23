using System.Security.Cryptography;
using System.Text;
using System.Xml;

namespace Tillory.Core.Controller;

/// <summary>What a player knows a farm by, and which others it knows.</summary>
public sealed class FarmGlance
{
    // Only what needs the player's hand. The town lives on by itself, events come and go, and better machines arrive some time after they were paid for.
    private const string Owned = "boosters//@amount | collectibles//@amount | reward/*/@id | shop//@timestamp | meta/stored_objects//@*";
    private const string Placed = "meta/*[starts-with(name(), 'placed_')]/*";
    private const string Place = "/@*[name() = 'type' or name() = 'x' or name() = 'y']";

    // What the player has built, which has a long new id, or repaired. Older games saved ruins too.
    private const string Town = Placed + "[string-length(@id) = 36 or @id = ../../restoration_objects/name[step/@unlock_shown = 'true']/@name]" + Place;
    private const string Done = Owned + " | progress//@* | " + Town;

    private readonly XmlNode _root;
    private readonly DateTime _born;
    private readonly List<PaymentInfo> _payments;
    private readonly int _soft;

    private FarmGlance(XmlNode root)
    {
        _root = root;
        Soft = _soft = int.CreateSaturating(Sum("balance/@soft | reward/pending_reward/@soft"));
        // Old buildings stand in every town, under names of their own. What the player builds gets a new id.
        Built = int.CreateSaturating(Sum("upgrades//@level[. > 0] | meta/stored_objects/*/@amount")
            + Select("delivery/deliveries | meta/restoration_objects//step[@unlock_shown = 'true']").Count()
            + Select("meta/*[starts-with(name(), 'placed_')]/*[not(self::road)]/@id").Count(static id => Guid.TryParse(id.Value, out _)));
        _born = root.SelectFirstNode("advertisement")?.GetAttrValue("first_launch_time", DateTime.MinValue) ?? DateTime.MinValue;
        _payments = root.SelectFirstNode("shop")?.LoadNodeList("payments", "payment", static _ => new PaymentInfo()) ?? [];
    }

    /// <summary>The next one, as the player counts them.</summary>
    public int Level => 1 + (IsOnUnknownFarm ? CountPlayedLevels() : FindNextLevel());

    /// <summary>The next level is on a farm that this game does not have: the configs with it are still on their way, or it was closed.</summary>
    public bool IsOnUnknownFarm => FindNextLevel() < 0;

    /// <summary>With what the player is still to be given.</summary>
    public int Soft { get; private init; }

    /// <summary>What the player has built: each better machine, each repair, and all that was bought for the town.</summary>
    public int Built { get; }

    /// <summary>Somebody has mended it for the player, outside the game.</summary>
    public bool IsChangedExternally => _root.GetAttrValue("changed_externally", false);

    /// <summary>A level was won there, or something paid for or given.</summary>
    public bool IsWorthKeeping => Level > 1 || _payments.Count > 0 || Select("reward/pending_reward").Any();

    /// <summary>Changes with everything that the player does.</summary>
    public string Mark => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes($"{_born.Ticks} {Remember("chosen_over")} {Write(Done)}")))[..16];

    /// <summary>The marks of all that it knows, the newest first.</summary>
    public IEnumerable<string> KnownMarks => [Mark, .. Remember("exchanged").Split(' '), .. Remember("rivals").Split(' ')];

    /// <summary>Null for what is no saved game.</summary>
    public static FarmGlance? Read(XmlDocument? document) => document.SelectFirstNode("root") is { } root ? new FarmGlance(root) : null;

    /// <summary>One has grown out of the other, or both out of a third: a farm carries along when it was first played. Very old ones do not know.</summary>
    public bool IsSameFarm(FarmGlance other) => _born == other._born || _born == DateTime.MinValue || other._born == DateTime.MinValue;

    /// <summary>The other one is this one, now or as it was at an earlier exchange: the player has only gone on.</summary>
    public bool HasGrownFrom(FarmGlance other) => Remember("exchanged").Split(' ').Prepend(Mark).Contains(other.Mark);

    /// <summary>It has grown from the other one, or was preferred to it, and has got what was paid for there.</summary>
    public bool Knows(FarmGlance other) => KnownMarks.Contains(other.Mark);

    /// <summary>The player is as far, owns the same, and has the same town.</summary>
    public bool HasSame(FarmGlance other) => Level == other.Level && Write(Owned + " | " + Town) == other.Write(Owned + " | " + Town);

    /// <summary>What the player has paid for there, and does not have here.</summary>
    public IReadOnlyList<PaymentInfo> FindLacking(FarmGlance other)
    {
        // Two older payments may look the same. Each stands for one.
        List<PaymentInfo> known = [.. _payments];
        return other._payments.FindAll(payment => !known.Remove(known.Find(payment.IsSame)!));
    }

    /// <summary>The same farm with coins that were paid for on another one.</summary>
    public FarmGlance WithSoft(int soft) => new(_root) { Soft = int.CreateSaturating((long)Soft + soft) };

    private string Remember(string what) => _root.SelectFirstNode("player_state")?.GetAttrValue(what, "") ?? "";

    /// <summary>Each machine with the level that was paid for. It arrives by itself.</summary>
    private string ListMachines()
    {
        var levels = new SortedDictionary<string, int>(StringComparer.Ordinal);
        foreach (XmlNode machine in Select("upgrades/farm/upgrade[@level > 0]"))
            levels[$"{machine.ParentNode!.GetAttrValue("name", "")} {machine.GetAttrValue("name", "")}"] = machine.GetAttrValue("level", 0);
        foreach (XmlNode machine in Select("delivery/deliveries"))
            levels[$"{machine.GetAttrValue("farm", "")} {machine.GetAttrValue("upgrade_name", "")}"] = machine.GetAttrValue("upgrade_level", 0);
        return string.Join(' ', levels);
    }

    private IEnumerable<XmlNode> Select(string path) => _root.SelectNodes(path)!.Cast<XmlNode>();

    private long Sum(string attributes) => Select(attributes).Sum(static attribute => attribute.Value.TrySafeParseToInt(out int amount) ? (long)amount : 0);

    /// <summary>The farms have no order before the saved game is loaded.</summary>
    private int FindNextLevel() =>
        _root.SelectFirstNode("progress") is { } progress && LevelId.FromXmlNode(progress) is { IsValid: true } next ? next.GlobalIndex : 0;

    private int CountPlayedLevels() =>
        Select("progress/farm/@progress").Sum(static farm => farm.Value!.Split('|', StringSplitOptions.RemoveEmptyEntries).Length);

    private string Write(string attributes) =>
        string.Join(' ', Select(attributes).OrderBy(FindPlace, StringComparer.Ordinal).Select(static attribute => attribute.Value)
            .Prepend($"{_soft} {Built} {ListMachines()}"));

    /// <summary>Where something stands in the town, which saves it in another order after each start. Empty for all else.</summary>
    private static string FindPlace(XmlNode attribute) =>
        ((XmlAttribute)attribute).OwnerElement is { } thing ? $"{thing.GetAttribute("x")} {thing.GetAttribute("y")}" : "";
}
