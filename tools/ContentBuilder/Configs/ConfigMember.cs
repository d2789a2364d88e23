using System.Globalization;
using System.Reflection;
using System.Text.RegularExpressions;
using QN.Core.ConfigSerializer;
using QN.Utils.Xml;

namespace Tillory.ContentBuilder.Configs;

/// <summary>A mapped property of a config's record: what stands for it in XML, and how much of it there may be.</summary>
internal sealed class ConfigMember
{
    private static readonly NullabilityInfoContext Nullability = new();

    private readonly PropertyInfo _property;

    private ConfigMember(PropertyInfo property)
    {
        _property = property;
        Type type = property.PropertyType;
        IsMany = type.IsGenericType;
        IsDictionary = IsMany && type.GetGenericTypeDefinition() == typeof(Dictionary<,>);
        Type = IsMany ? type.GenericTypeArguments[^1] : type;
        IsRecord = GetProperties(Type).Any();
        IsOptional = property.IsDefined(typeof(OptionalAttribute)) || type == typeof(bool)
            || Nullability.Create(property).WriteState == NullabilityState.Nullable;
        var config = property.GetCustomAttribute<ConfigValueAttribute>();
        var saved = property.GetCustomAttribute<SavedAttribute>()!;
        Name = saved.Name;
        Wrapper = config?.ParentName ?? saved.In;
        Position = config?.Position ?? 0;
    }

    public string Name { get; }

    /// <summary>The element around all entries. Empty when they stand in the record's own element.</summary>
    public string Wrapper { get; }

    /// <summary>The child element in which it is found, if it is no attribute.</summary>
    public string Element => Wrapper.Length > 0 ? Wrapper : Name;

    /// <summary>Of the value, or of one entry.</summary>
    public Type Type { get; }

    public bool IsMany { get; }
    public bool IsDictionary { get; }
    public bool IsRecord { get; }
    public bool IsAttribute => !IsMany && !IsRecord;
    public bool IsOptional { get; }
    public int Position { get; }
    public CustomRangeAttribute? Range => _property.GetCustomAttribute<CustomRangeAttribute>();
    public string? TextForm => _property.GetCustomAttribute<CustomValueAttribute>()?.Type;

    /// <summary>What a value looks like, if this text is none. The game's reader would take it for zero, and a price for nothing.</summary>
    public string? FormMissedBy(string text)
    {
        if (text.Length == 0) return null;
        if (Type.IsEnum) return Enum.TryParse(Type, text.Replace("_", ""), ignoreCase: true, out _) ? null : $"one of the names of {Type.Name}";
        if (Type == typeof(bool)) return bool.TryParse(text, out _) ? null : "true or false";
        if (Type == typeof(int)) return int.TryParse(text, CultureInfo.InvariantCulture, out _) ? null : "a whole number";
        if (Type == typeof(TimeDelta)) return TimeDelta.TryParse(text, out _) ? null : "a duration like \"1h 30m\"";
        if (TextForm is "Cell" or "LevelId" && !Regex.IsMatch(text, $"^({TextForms.Patterns[TextForm]})$"))
            return TextForm == "Cell" ? "a cell like \"3, -4\"" : "a level like \"America,12\"";
        return Type != typeof(float) || float.TryParse(text, CultureInfo.InvariantCulture, out _) ? null : "a number";
    }

    /// <summary>By their positions, then as they are declared, those of the base class first.</summary>
    public static IEnumerable<ConfigMember> Of(Type record) => GetProperties(record)
        .Where(static property => property.GetCustomAttribute<ConfigAccessAttribute>()?.Rule != AccessRules.Transient)
        .SelectMany(static property => property.GetCustomAttribute<ConfigValueAttribute>() is { StoredInParent: true }
            ? Of(property.PropertyType)
            : [new ConfigMember(property)])
        .OrderBy(static member => member.Position);

    private static IEnumerable<PropertyInfo> GetProperties(Type record) => (record.BaseType is { } parent ? GetProperties(parent) : [])
        .Concat(record.GetProperties(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly)
            .Where(static property => property.IsDefined(typeof(SavedAttribute)))
            .OrderBy(static property => property.MetadataToken));
}
