using System.Reflection;
using System.Xml.Linq;
using System.Xml.Schema;
using QN.Configs;
using QN.Core.ConfigSerializer;

namespace Tillory.ContentBuilder.Schemas;

/// <summary>
/// Makes the schemas that our own configs keep to. They follow from the records into which the game reads them: what is mapped there is in the config,
/// and further attributes say what may be missing, which numbers make sense and how texts are written.
/// </summary>
public sealed class SchemaMaker
{
    private static readonly XNamespace Xs = XmlSchema.Namespace;

    private int _rules;

    private SchemaMaker() { }

    /// <summary>The classes of all configs that the game reads by their mapping.</summary>
    public static IReadOnlyList<Type> Configs { get; } = [.. typeof(ConfigPack).Assembly.GetTypes()
        .Where(static type => type is { IsAbstract: false } && type.IsAssignableTo(typeof(IConfig)) && type.IsAssignableTo(typeof(IParseableConfig)))];

    /// <summary>The schema that holds the forms of texts. All others stand on it.</summary>
    public static XElement MakeBase() => Schema(TextForms.Patterns.Select(static form =>
        new XElement(Xs + "simpleType", new XAttribute("name", form.Key), Restriction("string", [Facet("pattern", form.Value)]))));

    public static XElement Make(Type config) => Schema([new SchemaMaker().Record("root", config)]);

    internal static XElement Schema(IEnumerable<XElement> parts) => new(Xs + "schema", new XAttribute(XNamespace.Xmlns + "xs", Xs), parts);

    private XElement Record(string name, Type type)
    {
        ConfigMember[] members = [.. ConfigMember.Of(type)], children = [.. members.Where(static member => !member.IsAttribute)];
        return Element(name,
            [
                children.Length == 0 ? null : Children(children),
                .. members.Where(static member => member.IsAttribute).Select(static member => Attribute(member.Name, member, member.IsOptional)),
            ],
            [
                .. type.GetCustomAttributes<UniqueAttribute>().Select(rule => Unique(rule.Elements, rule.Value)),
                .. children.Where(static child => child.IsDictionary).Select(child => Unique($"{child.Wrapper}/{child.Name}".TrimStart('/'), "@name")),
            ]);
    }

    private static XElement Element(string name, IEnumerable<XElement?> content, params IEnumerable<XElement> rules) =>
        new(Xs + "element", new XAttribute("name", name), new XElement(Xs + "complexType", content), rules);

    private XElement Unique(string elements, string value) => new(Xs + "unique", new XAttribute("name", $"Unique{++_rules}"),
        new XElement(Xs + "selector", new XAttribute("xpath", elements)), new XElement(Xs + "field", new XAttribute("xpath", value)));

    /// <summary>They may stand in any order where a schema can say so, and where none of them has a position.</summary>
    private XElement Children(ConfigMember[] members)
    {
        if (members[^1].Position > 0)
            return new XElement(Xs + "sequence", members.GroupBy(static member => member.Position).Select(Together));
        if (members.All(static member => !member.IsMany || member.Wrapper.Length > 0)) return new XElement(Xs + "all", members.Select(Child));
        return members.All(static member => member is { IsMany: true, IsOptional: true, Range: null })
            ? Occurs(new XElement(Xs + "choice", members.Select(Child)), 0, float.PositiveInfinity)
            : new XElement(Xs + "sequence", members.Select(Child));
    }

    /// <summary>Those that share a position come together or not at all.</summary>
    private XElement Together(IEnumerable<ConfigMember> members)
    {
        XElement[] children = [.. members.Select(Child)];
        return children is [var single] ? single : Occurs(new XElement(Xs + "sequence", children.Select(static child => Occurs(child, 1, 1))), 0, 1);
    }

    private XElement Child(ConfigMember member)
    {
        XElement child = member.IsRecord ? Record(member.Name, member.Type) : Element(member.Name, [Attribute("value", member, isOptional: false)]);
        int least = member.IsOptional ? 0 : 1;
        if (!member.IsMany) return Occurs(child, least, 1);
        if (member.IsDictionary && !child.Elements().Elements(Xs + "attribute").Any(static attribute => (string?)attribute.Attribute("name") == "name"))
            child.Element(Xs + "complexType")!.Add(new XElement(Xs + "attribute", new XAttribute("name", "name"),
                new XAttribute("type", TextForms.Name), new XAttribute("use", "required")));
        float min = member.Range?.Min ?? 1, max = member.Range?.Max ?? float.PositiveInfinity;
        return member.Wrapper.Length == 0
            ? Occurs(child, member.IsOptional ? 0 : min, max)
            : Occurs(Element(member.Wrapper, [new XElement(Xs + "sequence", Occurs(child, min, max))]), least, 1);
    }

    private static XElement Occurs(XElement item, float min, float max)
    {
        item.SetAttributeValue("minOccurs", min == 1 ? null : min);
        item.SetAttributeValue("maxOccurs", max == 1 ? null : float.IsPositiveInfinity(max) ? "unbounded" : max);
        return item;
    }

    private static XElement Attribute(string name, ConfigMember member, bool isOptional) => new(Xs + "attribute",
        new XAttribute("name", name), isOptional ? null : new XAttribute("use", "required"), Form(member));

    private static XObject Form(ConfigMember member)
    {
        Type type = member.Type;
        if (member.TextForm is { } form)
        {
            return TextForms.Patterns.ContainsKey(form)
                ? new XAttribute("type", form)
                : throw new InvalidOperationException($"No text is written like a \"{form}\", as {member.Name} would be; see {nameof(TextForms)}.");
        }
        if (type == typeof(string)) return new XAttribute("type", TextForms.Name);
        if (type == typeof(bool)) return new XAttribute("type", TextForms.Flag);
        if (type == typeof(TimeDelta)) return new XAttribute("type", TextForms.Duration);
        if (type == typeof(DateTime)) return new XAttribute("type", TextForms.Date);
        return new XElement(Xs + "simpleType", type.IsEnum
            ? Restriction("string", MembersOf(type, member).Select(static name => Facet("enumeration", name)))
            : Restriction(type == typeof(float) ? "decimal" : type == typeof(uint) ? "unsignedInt" : "integer", Limits(member)));
    }

    /// <summary>"None" is no choice where there has to be one.</summary>
    private static IEnumerable<string> MembersOf(Type type, ConfigMember member) =>
        Enum.GetNames(type).Where(name => name != "Unknown" && (name != "None" || member.IsOptional && !member.IsMany));

    private static IEnumerable<XElement> Limits(ConfigMember member)
    {
        float min = member.Range?.Min ?? (member.Type == typeof(float) ? float.NegativeInfinity : 0), max = member.Range?.Max ?? float.PositiveInfinity;
        if (float.IsFinite(min)) yield return Facet("minInclusive", min);
        if (float.IsFinite(max)) yield return Facet("maxInclusive", max);
    }

    private static XElement Restriction(string type, IEnumerable<XElement> facets) =>
        new(Xs + "restriction", new XAttribute("base", $"xs:{type}"), facets);

    private static XElement Facet(string name, object value) => new(Xs + name, new XAttribute("value", value));
}
