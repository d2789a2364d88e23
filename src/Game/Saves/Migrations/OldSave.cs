using System.Xml;

namespace Tillory.Core.State.Migrations;

/// <summary>Finds and changes what is in an old save. What it does not have is null, and looking into that finds nothing.</summary>
internal static class OldSave
{
    public static XmlElement? Child(this XmlElement? parent, string element) => parent?[element];

    /// <summary>The first child of that kind with that name, or whatever else tells it from the others.</summary>
    public static XmlElement? Child(this XmlElement? parent, string element, string name, string key = "name") =>
        parent.All(element).FirstOrDefault(child => child.GetAttribute(key) == name);

    /// <summary>All that are there now: they can be removed one by one.</summary>
    public static XmlElement[] All(this XmlElement? parent, string xpath) => parent == null ? [] : [.. parent.SelectNodes(xpath)!.OfType<XmlElement>()];

    public static XmlElement GetOrAdd(this XmlElement parent, string element) => parent[element] ?? parent.AddChild(element);

    public static XmlElement OrFail(this XmlElement? element, string message) => element ?? throw new ArgumentException(message);

    public static int Number(this XmlElement? element, string attribute) => element?.GetAttrValue(attribute, 0) ?? 0;

    public static bool IsSet(this XmlElement? element, string attribute) => element?.GetAttrValue(attribute, false) ?? false;

    public static void Increase(this XmlElement element, string attribute, int amount = 1) =>
        element.AddAttrValue(attribute, int.CreateSaturating((long)element.Number(attribute) + amount));

    public static void Remove(this XmlElement? element) => element?.ParentNode?.RemoveChild(element);
}
