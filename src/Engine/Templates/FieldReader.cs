using System.Collections;
using System.Xml.Linq;

namespace Tillory.Engine;

/// <summary>Reads what a text says about the fields of components and records.</summary>
/// <param name="asset">The address of the text.</param>
/// <param name="user">Where another text uses this one.</param>
internal sealed class FieldReader(string asset, AuthoredPlace? user = null)
{
    /// <summary>All "#Name" that were read, for whoever knows the objects.</summary>
    public List<Reference> References { get; } = [];

    public AuthoredPlace PlaceOf(XObject item) => new(asset, item);

    /// <summary>The class that an element names; none after a report.</summary>
    public AuthoredType? FindClass(XElement element, Type wanted, string what)
    {
        string name = element.Name.LocalName;
        Type[] found = AuthoredTypes.Find(name, wanted);
        if (found.Length == 1) return AuthoredType.Of(found[0]);
        if (found.Length == 0) PlaceOf(element).Tell($"there is no {what} \"{name}\"", name, AuthoredTypes.NamesFor(wanted));
        else PlaceOf(element).Tell($"several classes are called {name}; write {string.Join(" or ", found.Select(AuthoredTypes.FullNameOf))}");
        return null;
    }

    /// <summary>A component or record with the fields that its element names.</summary>
    public ItemPlan ReadItem(AuthoredType type, XElement element)
    {
        var plan = new ItemPlan(type, PlaceOf(element), user);
        ReadFields(plan, element);
        return plan;
    }

    public void ReadFields(ItemPlan plan, XElement element)
    {
        ReadAttributes(plan, element);
        foreach (XElement child in element.Elements()) ReadField(plan, child, child.Name.LocalName, (field, place) => ReadElement(field, place, child));
    }

    /// <param name="except">An attribute that is no field.</param>
    public void ReadAttributes(ItemPlan plan, XElement element, string except = "")
    {
        foreach (XAttribute attribute in element.Attributes())
            if (attribute.Name.LocalName != except)
                ReadField(plan, attribute, attribute.Name.LocalName, (field, place) => ReadText(field, place, attribute.Value));
    }

    private void ReadField(ItemPlan plan, XObject source, string name, Func<AuthoredField, AuthoredPlace, Value?> read)
    {
        AuthoredPlace place = PlaceOf(source);
        if (plan.Class.Find(name) is not { } field)
            place.Tell($"{plan.Class.Name} has no field \"{name}\"", name, plan.Class.Fields.Select(field => field.Name));
        else if (read(field, place) is { } value) plan.Add(new Setting(field, value, place));
    }

    private Value? ReadText(AuthoredField field, AuthoredPlace place, string text)
    {
        if (ItemType(field.Type) is not { } item) return ReadText(field, field.Type, place, text);
        return new ListValue(field.Type, item, [.. Split(item, text).Select(word => ReadText(field, item, place, word)).OfType<Value>()]);
    }

    /// <summary>Items are separated by commas; by blanks too, as long as none of them holds any.</summary>
    private static string[] Split(Type item, string text)
    {
        if (text.Contains(',')) return text.Split(',', StringSplitOptions.TrimEntries);
        bool isOne = item != typeof(string) && TextValues.Has(item) && TextValues.Read(item, text) != null;
        return isOne ? [text] : text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
    }

    private Value? ReadText(AuthoredField field, Type type, AuthoredPlace place, string text)
    {
        if (TextValues.Has(type))
        {
            if (TextValues.Read(type, text) is { } value) return new Constant(value);
            Type plain = Nullable.GetUnderlyingType(type) ?? type;
            place.Tell($"the field \"{field.Name}\" takes {TextValues.Describe(type)}, not \"{text}\"", text, plain.IsEnum ? Enum.GetNames(plain) : []);
            return null;
        }
        if (text.Length == 0) return new Constant(null);
        if (IsPlain(type)) return ReadFirstField(AuthoredType.Of(type), place, text);
        if (text[0] != '#') return new AssetValue(type, text, place);
        var reference = new Reference(type, text[1..], place);
        References.Add(reference);
        return reference;
    }

    /// <summary>A record of which a text gives only the first field.</summary>
    private ItemPlan ReadFirstField(AuthoredType type, AuthoredPlace place, string text)
    {
        var plan = new ItemPlan(type, place, user);
        AuthoredField first = type.Fields.First();
        if (ReadText(first, place, text) is { } value) plan.Add(new Setting(first, value, place));
        return plan;
    }

    /// <summary>A field as a child element: a text, a list, or one record.</summary>
    private Value? ReadElement(AuthoredField field, AuthoredPlace place, XElement element)
    {
        Type? item = ItemType(field.Type);
        if (IsText(element) || (item != null && !element.HasElements)) return ReadText(field, place, element.Value);
        if (item != null) return new ListValue(field.Type, item, [.. element.Elements().Select(child => ReadItem(field, item, child)).OfType<Value>()]);
        // A record may be of another class than the field's: then an element inside of the field's names it.
        if (element.Elements().FirstOrDefault() is { } inner && char.IsUpper(inner.Name.LocalName[0])) return ReadItem(field, field.Type, inner);
        if (IsPlain(field.Type)) return ReadItem(AuthoredType.Of(field.Type), element);
        place.Tell($"the field \"{field.Name}\" takes a {field.Type.Name}, which cannot stand here");
        return null;
    }

    private Value? ReadItem(AuthoredField field, Type type, XElement element)
    {
        if (IsText(element)) return ReadText(field, type, PlaceOf(element), element.Value);
        return FindClass(element, type, type.Name) is { } found ? ReadItem(found, element) : null;
    }

    private static bool IsText(XElement element) => !element.HasElements && !element.HasAttributes && element.Value.Length > 0;

    /// <summary>A class that lives only in the field: neither an asset nor part of an object.</summary>
    private static bool IsPlain(Type type) => !type.IsAbstract && !type.IsAssignableTo(typeof(EngineObject));

    private static Type? ItemType(Type type)
    {
        if (type.IsArray) return type.GetElementType();
        if (!type.IsGenericType || type.GetGenericArguments() is not [var item] || !typeof(IEnumerable).IsAssignableFrom(type)) return null;
        return type.IsAssignableFrom(typeof(List<>).MakeGenericType(item)) ? item : null;
    }
}
