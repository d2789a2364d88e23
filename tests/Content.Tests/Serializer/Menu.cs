using System.Xml;

namespace Tillory.Tests.Serializer;

/// <summary>Written the way the game's configs are: wrapped lists, numbered items, records with a Load of their own.</summary>
[VersionedConfigItem("root")]
public sealed class Menu : IParseableConfig
{
    [ConfigValue("dish", ParentName = "dishes", Position = 2)] public List<Dish> Dishes { get; set; } = [new Dish { Name = "default" }];
    [ConfigValue("price", ParentName = "prices", Position = 1)] public Dictionary<string, Dish> ByName { get; set; } = [];
    [ConfigValue("tip", ParentName = "ignored")] public HashSet<Taste> Tips { get; set; } = [];
    [ConfigValue("reward")] public Coins? Reward { get; set; }
    [ConfigValue("bonus", StoredInParent = true)] public Coins? Bonus { get; set; }
    [ConfigValue("gift", ParentName = "gifts")] public List<Coins> Gifts { get; set; } = [];
}

public enum Taste { Sweet, Sour }

public sealed class Dish : IParseableConfig
{
    [ConfigValue("index"), SequenceIndex] public int Index { get; set; } = -1;
    [ConfigValue("name")] public string Name { get; set; } = "unnamed";
    [ConfigValue("time", Format = TimeDeltaFormat.Complex)] public TimeDelta Time { get; set; } = TimeDelta.FromSec(7);

    public bool IsReady { get; private set; }

    private void OnAfterParsing() => IsReady = true;
}

[ForceLegacy]
public sealed class Coins : IParseableConfig, XmlNodeSerializable<Coins>
{
    public int Soft { get; set; }

    public Coins Load(XmlNode node)
    {
        Soft = node.GetAttrValue("soft", 0);
        return this;
    }

    public void Save(XmlElement element) => element.AddAttrValue("soft", Soft);
}
