using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Numerics;
using System.Xml;

namespace QN.Utils.Xml;

/// <summary>
/// Reads typed values, lists and records from XML nodes. A missing or unreadable value gives the default; only the key of a dictionary entry
/// and the text of a list entry must be there.
/// </summary>
public static class XmlNodeExtensions
{
    /// <summary>The text form of dates; a day may stand alone.</summary>
    public const string DatePattern = "yyyy-MM-dd HH-mm";

    private const string DayPattern = "yyyy-MM-dd";
    private const long MaxMilliseconds = long.MaxValue / TimeSpan.TicksPerMillisecond;

    private static readonly long MinUnixTime = TimeUtils.ConvertToUnixTimestamp(DateTime.MinValue);
    private static readonly long MaxUnixTime = TimeUtils.ConvertToUnixTimestamp(DateTime.MaxValue);

    public static bool TryGetAttrValue(this XmlNode node, string name, out string result)
    {
        string? text = node.GetAttrText(name);
        result = text ?? "";
        return text != null;
    }

    public static bool TryGetAttrValue(this XmlNode node, string name, out bool result) => bool.TryParse(node.GetAttrText(name), out result);

    /// <summary>Reads numbers as people write them: "1,000", " 42 ", "(7)" for -7.</summary>
    public static bool TryGetAttrValue<T>(this XmlNode node, string name, out T result) where T : struct, INumber<T> =>
        T.TryParse(node.GetAttrText(name), NumberStyles.Any, CultureInfo.InvariantCulture, out result);

    /// <summary>Reads seconds since 1970, else "2021-03-05 14-30", else "2021-03-05".</summary>
    public static bool TryGetAttrValue(this XmlNode node, string name, out DateTime result)
    {
        if (!node.TryGetAttrValue(name, out long seconds)) return TryParseDate(node.GetAttrText(name), out result);
        bool isDate = seconds >= MinUnixTime && seconds <= MaxUnixTime;
        result = isDate ? TimeUtils.ConvertFromUnixTimestamp(seconds) : default;
        return isDate;
    }

    /// <summary>Reads "2021-03-05 14-30" or "2021-03-05".</summary>
    public static bool TryParseDate(string? text, out DateTime date) =>
        DateTime.TryParseExact(text, [DatePattern, DayPattern], CultureInfo.InvariantCulture, DateTimeStyles.None, out date);

    /// <summary>Reads milliseconds, else a text such as "1d 2h 3m 4.5s".</summary>
    public static bool TryGetAttrValue(this XmlNode node, string name, out TimeDelta result)
    {
        if (!node.TryGetAttrValue(name, out long milliseconds)) return TimeDelta.TryParse(node.GetAttrText(name), out result);
        bool isDuration = milliseconds is >= -MaxMilliseconds and <= MaxMilliseconds;
        result = isDuration ? TimeDelta.FromMsLong(milliseconds) : TimeDelta.Zero;
        return isDuration;
    }

    public static bool TryGetAttrValue(this XmlNode node, string name, out SystemLanguage result)
    {
        result = SystemLanguage.Unknown;
        return node.GetAttrText(name) is { } text && SystemLanguageFactory.TryParse(text, out result, SystemLanguage.Unknown);
    }

    public static string GetAttrValue(this XmlNode node, string name, string defaultValue) => node.GetAttrText(name) ?? defaultValue;

    public static bool GetAttrValue(this XmlNode node, string name, bool defaultValue) => node.TryGetAttrValue(name, out bool value) ? value : defaultValue;

    public static T GetAttrValue<T>(this XmlNode node, string name, T defaultValue) where T : struct, INumber<T> =>
        node.TryGetAttrValue(name, out T value) ? value : defaultValue;

    public static DateTime GetAttrValue(this XmlNode node, string name, DateTime defaultValue) =>
        node.TryGetAttrValue(name, out DateTime value) ? value : defaultValue;

    public static TimeDelta GetAttrValue(this XmlNode node, string name, TimeDelta defaultValue) =>
        node.TryGetAttrValue(name, out TimeDelta value) ? value : defaultValue;

    public static SystemLanguage GetAttrValue(this XmlNode node, string name, SystemLanguage defaultValue) =>
        node.TryGetAttrValue(name, out SystemLanguage value) ? value : defaultValue;

    public static bool HasAttrValue(this XmlNode node, string name) => node.GetAttrText(name) != null;

    public static string GetNotEmptyStringAttr(this XmlNode node, string name) =>
        node.GetAttrText(name) is { Length: > 0 } text
            ? text
            : throw new InvalidOperationException($"GetNotEmptyStringAttr: string attribute wrong({name})");

    /// <summary>Changes an attribute that is there and readable. Written as "True" or "False".</summary>
    public static bool TryChangeAttr(this XmlNode node, string name, Func<bool, bool> map) =>
        node.TryGetAttrValue(name, out bool value) && node.ReplaceAttr(name, map(value).ToString());

    public static bool TryChangeAttr(this XmlNode node, string name, Func<int, int> map) =>
        node.TryGetAttrValue(name, out int value) && node.ReplaceAttr(name, map(value).ToString(CultureInfo.InvariantCulture));

    public static bool TryChangeAttr(this XmlNode node, string name, Func<string, string> map) =>
        node.TryGetAttrValue(name, out string value) && node.ReplaceAttr(name, map(value));

    public static List<int> LoadNodeList(this XmlNode node, string name, string attribute, int defaultValue) =>
        node.LoadNodeRawList(name, child => child.GetAttrValue(attribute, defaultValue));

    public static List<float> LoadNodeList(this XmlNode node, string name, string attribute, float defaultValue) =>
        node.LoadNodeRawList(name, child => child.GetAttrValue(attribute, defaultValue));

    /// <summary>Throws when a text is missing or empty.</summary>
    public static List<string> LoadNodeList(this XmlNode node, string name, string attribute) =>
        node.LoadNodeRawList(name, child => child.GetNotEmptyStringAttr(attribute));

    public static List<int> LoadNodeList(this XmlNode node, string parent, string name, string attribute, int defaultValue) =>
        node.SelectFirstNode(parent)?.LoadNodeList(name, attribute, defaultValue) ?? [];

    /// <summary>A missing text reads as empty.</summary>
    public static List<string> LoadNodeList(this XmlNode node, string parent, string name, string attribute) =>
        node.SelectFirstNode(parent)?.LoadNodeRawList(name, child => child.GetAttrValue(attribute, "")) ?? [];

    /// <summary>The factory gets the number of items loaded so far; when it answers null, the entry is left out.</summary>
    public static List<T> LoadNodeList<T>(this XmlNode node, string name, Func<int, T?> factory) where T : XmlNodeLoadable<T>
    {
        var items = new List<T>();
        foreach (XmlNode child in node.Children(name))
        {
            if (factory(items.Count) is { } item) items.Add(item.Load(child));
        }
        return items;
    }

    public static List<T> LoadNodeList<T>(this XmlNode node, string parent, string name, Func<int, T?> factory) where T : XmlNodeLoadable<T> =>
        node.SelectFirstNode(parent)?.LoadNodeList(name, factory) ?? [];

    /// <summary>An entry that reads as null is left out.</summary>
    public static List<T> LoadNodeRawList<T>(this XmlNode node, string name, Func<XmlNode, T?> read) =>
        [.. node.Children(name).Select(read).OfType<T>()];

    public static List<T> LoadNodeRawList<T>(this XmlNode node, string parent, string name, Func<XmlNode, T?> read) =>
        node.SelectFirstNode(parent)?.LoadNodeRawList(name, read) ?? [];

    public static Dictionary<string, bool> LoadNodeDict(this XmlNode node, string name, bool defaultValue) =>
        node.LoadEntries(name, (_, child) => child.GetAttrValue("value", defaultValue));

    public static Dictionary<string, string> LoadNodeDict(this XmlNode node, string name, string defaultValue) =>
        node.LoadEntries(name, (_, child) => child.GetAttrValue("value", defaultValue));

    public static Dictionary<string, T> LoadNodeDict<T>(this XmlNode node, string name, T defaultValue) where T : struct, INumber<T> =>
        node.LoadEntries(name, (_, child) => child.GetAttrValue("value", defaultValue));

    public static Dictionary<string, bool> LoadNodeDict(this XmlNode node, string parent, string name, bool defaultValue) =>
        node.SelectFirstNode(parent)?.LoadNodeDict(name, defaultValue) ?? [];

    public static Dictionary<string, int> LoadNodeDict(this XmlNode node, string parent, string name, int defaultValue) =>
        node.SelectFirstNode(parent)?.LoadNodeDict(name, defaultValue) ?? [];

    /// <summary>The factory gets the key.</summary>
    public static Dictionary<string, T> LoadNodeDict<T>(this XmlNode node, string name, Func<string, T> factory) where T : XmlNodeLoadable<T> =>
        node.LoadRecords(name, (key, _) => factory(key));

    public static Dictionary<string, T> LoadNodeDict<T>(this XmlNode node, string parent, string name, Func<string, T> factory) where T : XmlNodeLoadable<T> =>
        node.SelectFirstNode(parent)?.LoadNodeDict(name, factory) ?? [];

    /// <summary>The factory gets the key and the place among the entries.</summary>
    public static Dictionary<string, T> LoadNodeDict<T>(this XmlNode node, string parent,
        string name, Func<string, int, T> factory) where T : XmlNodeLoadable<T> =>
        node.SelectFirstNode(parent)?.LoadRecords(name, factory) ?? [];

    /// <summary>The direct children of that name, in document order.</summary>
    public static IEnumerable<XmlNode> Children(this XmlNode node, string name)
    {
        for (XmlNode? child = node.FirstChild; child != null; child = child.NextSibling)
        {
            if (child.Name == name) yield return child;
        }
    }

    /// <summary>The first direct child of that name.</summary>
    public static XmlNode? SelectFirstNode(this XmlNode? parent, string name) => parent?.Children(name).FirstOrDefault();

    public static XmlNode? SelectFirstNode(this XmlNode? node, string parent, string name) => node.SelectFirstNode(parent).SelectFirstNode(name);

    /// <summary>Loads <paramref name="init"/> from the first direct child of that name; without such a child it stays as it is.</summary>
    [return: NotNullIfNotNull(nameof(init))]
    public static T? LoadFromXPath<T>(this XmlNode parent, string name, T? init) where T : XmlNodeLoadable<T> => Load(parent.SelectFirstNode(name), init);

    /// <summary>As <see cref="LoadFromXPath"/>, with a real XPath query.</summary>
    [return: NotNullIfNotNull(nameof(init))]
    public static T? LoadFromXPathStrict<T>(this XmlNode parent, string xpath, T? init) where T : XmlNodeLoadable<T> =>
        Load(parent.SelectSingleNode(xpath), init);

    public static Vector2 CreateVectorFromNode(this XmlNode node) => new(node.GetAttrValue("x", 0f), node.GetAttrValue("y", 0f));

    private static string? GetAttrText(this XmlNode node, string name) => node.Attributes?[name]?.Value;

    private static bool ReplaceAttr(this XmlNode node, string name, string text)
    {
        node.Attributes![name]!.Value = text;
        return true;
    }

    private static Dictionary<string, T> LoadEntries<T>(this XmlNode node, string name, Func<string, XmlNode, T> read)
    {
        var entries = new Dictionary<string, T>();
        foreach (XmlNode child in node.Children(name))
        {
            string key = child.GetNotEmptyStringAttr("name");
            entries[key] = read(key, child);
        }
        return entries;
    }

    private static Dictionary<string, T> LoadRecords<T>(this XmlNode node, string name, Func<string, int, T> factory) where T : XmlNodeLoadable<T>
    {
        int index = 0;
        return node.LoadEntries(name, (key, child) => factory(key, index++).Load(child));
    }

    [return: NotNullIfNotNull(nameof(init))]
    private static T? Load<T>(XmlNode? node, T? init) where T : XmlNodeLoadable<T> => node == null || init is null ? init : init.Load(node);
}
