using System.Xml;
using System.Xml.Linq;

namespace Tillory.Engine;

/// <summary>Turns the text of one template or scene into plans. Whatever is wrong is told with its line and left out.</summary>
internal sealed class TemplateReader(string asset)
{
    private const string Object = "Object", Use = "Use";

    private readonly List<Reference> _references = [];
    private readonly HashSet<ObjectPlan> _own = [];

    /// <summary>The root element of an asset's text; none when it is no XML.</summary>
    public static XElement? Parse(string asset, string text)
    {
        try
        {
            return XDocument.Parse(text, LoadOptions.SetLineInfo).Root;
        }
        catch (XmlException error)
        {
            TemplateFault.Tell(new TemplateFault.Place(asset, error.LineNumber), error.Message);
            return null;
        }
    }

    /// <summary>The objects of a template (one) or of a scene.</summary>
    public List<ObjectPlan> Read(IEnumerable<XElement> elements)
    {
        List<ObjectPlan> roots = [];
        foreach (XElement element in elements)
            if (ReadObject(element) is { } root) roots.Add(root);
        foreach (Reference reference in _references) Resolve(reference, roots);
        return roots;
    }

    /// <summary>Sets the fields of a data asset.</summary>
    public void Fill(Record record, XElement element)
    {
        List<Setting> settings = [];
        ReadFields(record.GetType(), element, settings);
        foreach (Reference reference in _references) TemplateFault.Tell(reference.Place, $"a data asset has no objects to which \"#{reference.Path}\" could refer");
        foreach (Setting setting in settings) setting.Apply(record, default);
    }

    private ObjectPlan? ReadObject(XElement element)
    {
        if (element.Name.LocalName is not (Object or Use))
        {
            Tell(element, $"here must be an <{Object}>, not \"{element.Name.LocalName}\"");
            return null;
        }
        var plan = new ObjectPlan { Name = asset[(asset.LastIndexOf('/') + 1)..] };
        _own.Add(plan);
        foreach (XAttribute attribute in element.Attributes()) Set(plan, AuthoredType.Of(typeof(ObjectPlan)), Object, attribute);
        foreach (XElement child in element.Elements())
        {
            if (child.Name.LocalName is Object or Use)
            {
                if (ReadObject(child) is { } below) plan.Children.Add(below);
            }
            else if (FindType(child, typeof(Component), "component") is { } type)
            {
                plan.Components.Add(ReadComponent(type, child));
            }
        }
        return plan;
    }

    private ComponentPlan ReadComponent(Type type, XElement element)
    {
        var plan = new ComponentPlan(type);
        ReadFields(type, element, plan.Settings);
        return plan;
    }

    private void ReadFields(Type type, XElement element, List<Setting> settings)
    {
        AuthoredType known = AuthoredType.Of(type);
        foreach (XAttribute attribute in element.Attributes())
            if (FindField(known, type.Name, attribute, attribute.Name.LocalName) is { } field && ReadText(field, type.Name, attribute, attribute.Value) is { } value) settings.Add(new Setting(field, value));
        foreach (XElement child in element.Elements())
            if (FindField(known, type.Name, child, child.Name.LocalName) is { } field && ReadElement(field, type.Name, child) is { } value) settings.Add(new Setting(field, value));
    }

    /// <summary>Sets a field of an object that is there already.</summary>
    private void Set(object owner, AuthoredType type, string typeName, XAttribute attribute)
    {
        if (FindField(type, typeName, attribute, attribute.Name.LocalName) is { } field && ReadText(field, typeName, attribute, attribute.Value) is Constant value)
            field.Set(owner, value.Make(default));
    }

    private Value? ReadText(AuthoredField field, string owner, XObject place, string text)
    {
        if (ItemType(field.Type) is not { } item) return ReadOne(field.Type, field, owner, place, text);
        string[] words = text.Split(text.Contains(',') ? ',' : ' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        return new ListValue(item, field.Type, [.. words.Select(word => ReadOne(item, field, owner, place, word)).OfType<Value>()]);
    }

    private Value? ReadOne(Type type, AuthoredField field, string owner, XObject place, string text)
    {
        if (TextValues.Has(type))
        {
            if (TextValues.Read(type, text) is { } value) return new Constant(value);
            Type plain = Nullable.GetUnderlyingType(type) ?? type;
            if (plain.IsEnum) TellUnknown(place, $"the field \"{field.Name}\" of {owner} cannot be \"{text}\"", text, Enum.GetNames(plain));
            else Tell(place, $"the field \"{field.Name}\" of {owner} takes {TextValues.Describe(type)}, not \"{text}\"");
            return null;
        }
        if (text.Length == 0) return new Constant(null);
        if (text[0] != '#') return new AssetValue(type, text, PlaceOf(place));
        var reference = new Reference(type, text[1..], PlaceOf(place));
        _references.Add(reference);
        return reference;
    }

    /// <summary>A field as a child element: text, a record, or a list of records.</summary>
    private Value? ReadElement(AuthoredField field, string owner, XElement element)
    {
        if (!element.HasElements && !element.HasAttributes && (element.Value.Length > 0 || ItemType(field.Type) != null)) return ReadText(field, owner, element, element.Value);
        if (ItemType(field.Type) is { } item)
            return new ListValue(item, field.Type, [.. element.Elements().Select(child => FindType(child, item, item.Name) is { } type ? ReadRecord(type, child) : null).OfType<Value>()]);
        // One element inside of the field's may name a class that stands for the field's own.
        if (!element.HasAttributes && element.Elements().Count() == 1 && char.IsUpper(element.Elements().First().Name.LocalName[0]))
            return FindType(element.Elements().First(), field.Type, field.Type.Name) is { } type ? ReadRecord(type, element.Elements().First()) : null;
        return ReadRecord(field.Type, element);
    }

    private RecordValue ReadRecord(Type type, XElement element)
    {
        List<Setting> settings = [];
        ReadFields(type, element, settings);
        return new RecordValue(AuthoredType.Of(type), settings);
    }

    private AuthoredField? FindField(AuthoredType type, string typeName, XObject place, string name)
    {
        if (type.Find(name) is { } field) return field;
        TellUnknown(place, $"{typeName} has no field \"{name}\"", name, type.FieldNames);
        return null;
    }

    /// <summary>The class that an element names; none after a report.</summary>
    public Type? FindType(XElement element, Type wanted, string what)
    {
        string name = element.Name.LocalName;
        Type[] found = AuthoredTypes.Find(name, wanted);
        if (found.Length == 1) return found[0];
        if (found.Length == 0) TellUnknown(element, $"there is no {what} \"{name}\"", name, AuthoredTypes.NamesFor(wanted));
        else Tell(element, $"several classes are called {name}: {string.Join(", ", found.Select(type => type.FullName))}");
        return null;
    }

    private void Resolve(Reference reference, List<ObjectPlan> roots)
    {
        List<ObjectPlan> all = [.. roots.SelectMany(root => root.All())];
        foreach (string name in reference.Path.Split('/'))
        {
            ObjectPlan[] found = [.. all.Where(plan => plan.Name == name)];
            if (found.Length > 1 && found.Count(_own.Contains) == 1) found = [found.First(_own.Contains)];
            if (found.Length != 1)
            {
                TemplateFault.Tell(reference.Place, found.Length == 0 ? $"there is no object \"{name}\"" : $"there are {found.Length} objects \"{name}\": say which, as in \"#Above/{name}\"",
                    found.Length == 0 ? name : "", all.Select(plan => plan.Name));
                return;
            }
            reference.Target = found[0];
            all = [.. found[0].All().Skip(1)];
        }
    }

    private static Type? ItemType(Type type)
    {
        if (type.IsArray) return type.GetElementType();
        return type.IsGenericType && typeof(System.Collections.IEnumerable).IsAssignableFrom(type) && type.IsAssignableFrom(typeof(List<>).MakeGenericType(type.GetGenericArguments()[0]))
            ? type.GetGenericArguments()[0] : null;
    }

    private TemplateFault.Place PlaceOf(XObject item) => new(asset, item);

    private void Tell(XObject item, string text) => TemplateFault.Tell(PlaceOf(item), text);

    private void TellUnknown(XObject item, string text, string name, IEnumerable<string> rightNames) => TemplateFault.Tell(PlaceOf(item), text, name, rightNames);
}
