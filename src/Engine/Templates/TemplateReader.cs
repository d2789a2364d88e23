using System.Xml;
using System.Xml.Linq;

namespace Tillory.Engine;

/// <summary>Turns the text of a template or scene into plans. Whatever is wrong is told with its line and left out.</summary>
/// <param name="asset">The address of the text.</param>
/// <param name="users">Where other texts use this one, each by the one before it.</param>
internal sealed class TemplateReader(string asset, params AuthoredPlace[] users)
{
    public const string Object = "Object", Use = "Use", Part = "Part", Scene = "Scene";

    private readonly FieldReader _fields = new(asset, users is [var user, ..] ? user : null);
    private readonly HashSet<ObjectPlan> _own = [];

    /// <summary>The root element of a text; none when it is no XML.</summary>
    public static XElement? Parse(string asset, string text)
    {
        // The content builder has told what is wrong with this one.
        if (text.Length == 0) return null;
        try
        {
            XmlLimits.Check(text);
            return XDocument.Parse(text, LoadOptions.SetLineInfo).Root;
        }
        catch (XmlException error)
        {
            new AuthoredPlace(asset, error.LineNumber).Tell(error.Message);
            return null;
        }
    }

    /// <summary>The object of a template; an empty one when the text is broken.</summary>
    public ObjectPlan ReadTemplate(string text) =>
        ReadObjects(Parse(asset, text) is { } root ? [root] : []).FirstOrDefault() ?? new ObjectPlan { Name = OwnName };

    /// <summary>The objects at the top of a scene.</summary>
    public IReadOnlyList<ObjectPlan> ReadScene(string text) => ReadObjects(Parse(asset, text)?.Elements() ?? []);

    private string OwnName => asset[(asset.LastIndexOf('/') + 1)..];

    private List<ObjectPlan> ReadObjects(IEnumerable<XElement> elements)
    {
        var top = new ObjectPlan();
        foreach (XElement element in elements)
        {
            if (element.Name.LocalName is Object or Use) ReadBelow(top, element);
            else _fields.PlaceOf(element).Tell($"here must be an <{Object}>, not \"{element.Name.LocalName}\"");
        }
        ILookup<string, ObjectPlan> all = NamesBelow(top);
        foreach (Reference reference in _fields.References)
            if (Find(reference.Path, all, reference.Place) is { } target) reference.Resolve(target);
        return top.Children;
    }

    /// <summary>What stands inside of an object: its components and the objects below it.</summary>
    /// <param name="isUsed">True when the object comes from another template: then elements may also change what it has.</param>
    private void ReadContents(ObjectPlan plan, XElement element, bool isUsed)
    {
        foreach (XElement child in element.Elements())
        {
            switch (child.Name.LocalName)
            {
                case Object or Use:
                    ReadBelow(plan, child);
                    break;
                case Part:
                    ReadPart(plan, child, isUsed);
                    break;
                default:
                    ReadComponent(plan, child, isUsed);
                    break;
            }
        }
    }

    private void ReadBelow(ObjectPlan parent, XElement element)
    {
        bool isUse = element.Name.LocalName == Use;
        ObjectPlan plan = isUse ? ReadUsed(element) : new ObjectPlan();
        parent.Children.Add(plan);
        _own.Add(plan);
        ReadAttributes(plan, element, isUse ? "template" : "");
        if (plan.Name.Length == 0 && element.Parent == null) plan.Name = OwnName;
        ReadContents(plan, element, isUse);
    }

    private ObjectPlan ReadUsed(XElement element)
    {
        AuthoredPlace place = _fields.PlaceOf(element);
        if ((string?)element.Attribute("template") is not { } address) place.Tell($"<{Use}> needs a template");
        else if (AssetValue.Find(typeof(Template), address, place) is Template template)
        {
            AuthoredPlace[] all = [.. users, place];
            if (!all.Any(user => user.Asset == template.Address)) return new TemplateReader(template.Address, all).ReadTemplate(template.Text);
            // A ring is told where it starts; a text that only leads into one has no fault of its own.
            if (all[0].Asset == template.Address) all[0].Tell($"the template \"{template.Address}\" uses itself");
        }
        return new ObjectPlan();
    }

    private void ReadPart(ObjectPlan plan, XElement element, bool isUsed)
    {
        AuthoredPlace place = _fields.PlaceOf(element);
        string name = (string?)element.Attribute("name") ?? "";
        if (!isUsed) place.Tell($"a <{Part}> changes an object of another template: it belongs into a <{Use}>");
        else if (Find(name, NamesBelow(plan), place) is { } part)
        {
            ReadAttributes(part, element, "name");
            ReadContents(part, element, true);
        }
    }

    private void ReadComponent(ObjectPlan plan, XElement element, bool isUsed)
    {
        if (_fields.FindClass(element, typeof(Component), "component") is not { } type) return;
        if (isUsed && plan.Components.Find(component => component.Class == type) is { } changed) _fields.ReadFields(changed, element);
        else plan.Components.Add(_fields.ReadItem(type, element));
    }

    private void ReadAttributes(ObjectPlan plan, XElement element, string except)
    {
        var words = new ItemPlan(AuthoredType.Of(typeof(ObjectPlan)), _fields.PlaceOf(element));
        _fields.ReadAttributes(words, element, except);
        words.Fill(plan, default);
    }

    private static ILookup<string, ObjectPlan> NamesBelow(ObjectPlan plan) => plan.All().Skip(1).ToLookup(below => below.Name);

    /// <summary>The one object of this name or path; none after a report.</summary>
    private ObjectPlan? Find(string path, ILookup<string, ObjectPlan> all, AuthoredPlace place)
    {
        int slash = path.IndexOf('/');
        string name = slash < 0 ? path : path[..slash];
        ObjectPlan[] found = [.. all[name]];
        // What this text names itself comes before what the templates that it uses are made of.
        if (found.Length > 1 && found.Count(_own.Contains) == 1) found = [found.First(_own.Contains)];
        if (found.Length == 0) place.Tell($"there is no object \"{name}\"", name, all.Select(plans => plans.Key));
        if (found.Length > 1) place.Tell($"there are {found.Length} objects \"{name}\": say which, as in \"#Parent/{name}\"");
        if (found.Length != 1) return null;
        return slash < 0 ? found[0] : Find(path[(slash + 1)..], NamesBelow(found[0]), place);
    }
}
