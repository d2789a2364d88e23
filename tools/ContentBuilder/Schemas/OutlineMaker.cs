using System.Xml.Linq;
using System.Xml.Schema;

namespace Tillory.ContentBuilder.Schemas;

/// <summary>
/// Makes the schemas by which the game checks the configs that it gets later. They name the elements that a record reads, and leave the rest to the record,
/// which makes the best of whatever is missing, moved or misspelt: one strange price must not keep all new configs from the players. What they refuse is a
/// document of another kind. <see cref="SchemaMaker"/> makes the strict ones for our own configs.
/// </summary>
public static class OutlineMaker
{
    /// <summary>What all others stand on.</summary>
    public const string BaseSchema = "BaseSchema";

    private const string AnyAttributes = "AnyAttributes";

    private static readonly XNamespace Xs = XmlSchema.Namespace;

    public static XElement MakeBase() => SchemaMaker.Schema([new XElement(Xs + "attributeGroup", new XAttribute("name", AnyAttributes),
        new XElement(Xs + "anyAttribute", new XAttribute("processContents", "skip")))]);

    public static XElement Make(Type config) => SchemaMaker.Schema([Record("root", config)]);

    private static XElement Record(string name, Type type) => Element(name, ConfigMember.Of(type).Where(static member => !member.IsAttribute).Select(Child));

    private static XElement Child(ConfigMember member)
    {
        XElement child = Record(member.Name, member.Type);
        return member.Wrapper.Length == 0 ? child : Element(member.Wrapper, [child]);
    }

    private static XElement Element(string name, IEnumerable<XElement> children) => new(Xs + "element", new XAttribute("name", name),
        new XElement(Xs + "complexType",
            new XElement(Xs + "choice", new XAttribute("minOccurs", 0), new XAttribute("maxOccurs", "unbounded"), children),
            new XElement(Xs + "attributeGroup", new XAttribute("ref", AnyAttributes))));
}
