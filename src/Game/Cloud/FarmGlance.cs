using System.Xml;

namespace Tillory.Core.Controller;

/// <summary>What a player knows a farm by.</summary>
/// <param name="Level">The next one, as the player counts them.</param>
/// <param name="Soft">With what the player is still to be given.</param>
/// <param name="Goods">Everything that is owned, as it is saved.</param>
/// <param name="Born">When it was first played. Carried along to other machines, it tells one farm from another; the earliest date when nobody knows.</param>
/// <param name="IsWorthKeeping">A level was won there, or something paid for.</param>
public sealed record FarmGlance(int Level, int Soft, string Goods, DateTime Born, bool IsWorthKeeping)
{
    private static readonly string[] Owned = ["balance", "reward", "boosters", "collectibles", "upgrades", "shop"];

    /// <summary>Null for what is no saved game.</summary>
    public static FarmGlance? Read(XmlDocument? document)
    {
        if (document.SelectFirstNode("root") is not { } root) return null;
        LevelId next = root.SelectFirstNode("progress") is { } progress ? LevelId.FromXmlNode(progress) : new LevelId();
        int level = next.IsValid ? next.GlobalIndex + 1 : 1;
        return new FarmGlance(level, root.SelectNodes("balance | reward/pending_reward")!.Cast<XmlNode>().Sum(static purse => purse.GetAttrValue("soft", 0)),
            string.Concat(Owned.Select(name => root.SelectFirstNode(name)?.OuterXml)),
            root.SelectFirstNode("advertisement")?.GetAttrValue("first_launch_time", DateTime.MinValue) ?? DateTime.MinValue,
            level > 1 || root.SelectSingleNode("shop/payments/payment") != null);
    }

    public bool IsSameFarm(FarmGlance other) => Born == other.Born || Born == DateTime.MinValue || other.Born == DateTime.MinValue;

    public bool HasSame(FarmGlance other) => (Level, Goods) == (other.Level, other.Goods);
}
