using System.Globalization;
using System.Xml;

namespace Tillory.Common;

/// <summary>Names a level: its farm, its place there, and the part of the game it belongs to.</summary>
public sealed record LevelId : XmlNodeSerializable<LevelId>
{
    static LevelId() => World.Cleared += static () => FirstIndexOf = null;

    public LevelId() : this("", -1) { }

    public LevelId(string farmName, int levelIndex, LevelIdType type = LevelIdType.Regular) : this(new FarmId(farmName), levelIndex, type) { }

    public LevelId(FarmId farmId, int levelIndex, LevelIdType type)
    {
        FarmId = farmId;
        LevelIndex = levelIndex;
        Type = type;
    }

    public LevelId(LevelId other)
    {
        FarmId = new FarmId(other.FarmId.FarmName);
        LevelIndex = other.LevelIndex;
        Type = other.Type;
    }

    /// <summary>Answers how many levels come before those of a farm. Null as long as nobody has told the order of the farms.</summary>
    public static Func<string, int?>? FirstIndexOf { get; set; }

    public FarmId FarmId { get; set; }

    /// <summary>Counted from 0.</summary>
    public int LevelIndex { get; set; }

    public LevelIdType Type { get; }

    public bool IsValid => FarmId.IsValid && LevelIndex >= 0;

    public string FarmName => IsValid ? FarmId.FarmName : "";

    public bool IsRegular => Type == LevelIdType.Regular;
    public bool IsEndless => Type == LevelIdType.Endless;
    public bool IsStrikeEvent => Type == LevelIdType.StrikeEvent;

    /// <summary>The level's number among those of all farms, counted from 0. Players see it plus one. -1 when there is none, which is logged.</summary>
    public int GlobalIndex
    {
        get
        {
            if (!IsValid) Log.TraceErrorFormat(FarmLogTag.Utils, "Level id '{0}' is not valid", this);
            else if (!IsRegular) Log.TraceErrorFormat(FarmLogTag.Utils, "GetGlobalIndex for non-regular level id '{0}' is not supported", this);
            else if (FirstIndexOf is not { } firstIndexOf) Log.TraceErrorFormat(FarmLogTag.Utils, "The farms have no order yet: level id '{0}'", this);
            else if (firstIndexOf(FarmName) is { } firstIndex) return firstIndex + LevelIndex;
            return -1;
        }
    }

    /// <summary>Reads the form of configs: "America,3". Null for an empty text, and for one that cannot be read, which is logged.</summary>
    public static LevelId? FromString(string? text)
    {
        if (string.IsNullOrEmpty(text)) return null;
        string trimmed = text.Trim('(', ')', ' ');
        if (trimmed.Split(',', StringSplitOptions.RemoveEmptyEntries) is [var farmName, var index]
            && int.TryParse(index, NumberStyles.Integer, CultureInfo.InvariantCulture, out int levelIndex)) return new LevelId(farmName, levelIndex);
        Log.TraceErrorFormat(FarmLogTag.Utils, "Can't parse LevelId from string '{0}'", trimmed);
        return null;
    }

    public static LevelId FromXmlNode(XmlNode node, string prefix = "") => new LevelId().Load(node, prefix);

    public LevelId Load(XmlNode node) => Load(node, "");

    public LevelId Load(XmlNode node, string prefix)
    {
        FarmId.Load(node, prefix);
        LevelIndex = node.GetAttrValue(prefix + "level", 0);
        return this;
    }

    /// <summary>The type is not saved: levels of events do not outlive them.</summary>
    public void Save(XmlElement element) => Save(element, "");

    public void Save(XmlElement element, string prefix)
    {
        FarmId.Save(element, prefix);
        element.AddAttrValue(prefix + "level", LevelIndex);
    }

    /// <summary>For logs, and for the keys of saved levels.</summary>
    public override string ToString() => IsValid ? $"({FarmId.FarmName},{LevelIndex},{Type})" : "Unknown";
}
