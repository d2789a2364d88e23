using System.Collections.Concurrent;
using System.Reflection;

namespace Tillory.Engine;

/// <summary>What a template can do with a class: make one and set its fields by their names. Looked up once for each class.</summary>
internal sealed class AuthoredType
{
    private const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly ConcurrentDictionary<Type, AuthoredType> Known = [];

    private readonly Dictionary<string, AuthoredField> _fields = [];
    private readonly Type _type;
    private readonly ConstructorInfo? _constructor;
    private readonly object?[] _defaults = [];

    private AuthoredType(Type type)
    {
        _type = type;
        var levels = new Stack<Type>();
        for (Type? level = type; level != null && level != typeof(EngineObject) && level != typeof(object); level = level.BaseType) levels.Push(level);
        int order = 0;
        foreach (MemberInfo member in levels.SelectMany(static level => (MemberInfo[])[.. level.GetProperties(Own), .. level.GetFields(Own)]))
            if (AuthoredField.Of(member, order++) is { } field) _fields[field.Name] = field;

        if (type.GetConstructor(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, []) != null) return;
        _constructor = type.GetConstructors().FirstOrDefault();
        _defaults = [.. _constructor?.GetParameters().Select(DefaultOf) ?? []];
    }

    /// <summary>As it is written in texts.</summary>
    public string Name => _type == typeof(ObjectPlan) ? TemplateReader.Object : _type.Name;

    public IReadOnlyCollection<AuthoredField> Fields => _fields.Values;

    public static AuthoredType Of(Type type) => Known.GetOrAdd(type, static type => new AuthoredType(type));

    public static void Forget() => Known.Clear();

    public AuthoredField? Find(string name) => _fields.GetValueOrDefault(name);

    public bool Is(Type type) => type.IsAssignableFrom(_type);

    /// <summary>Records whose values stand in their constructor start with its defaults.</summary>
    public object New() => _constructor == null ? Activator.CreateInstance(_type, true)! : _constructor.Invoke(_defaults);

    private static object? DefaultOf(ParameterInfo parameter) =>
        parameter.HasDefaultValue ? parameter.DefaultValue
        : parameter.ParameterType == typeof(string) ? ""
        : parameter.ParameterType.IsValueType ? Activator.CreateInstance(parameter.ParameterType)
        : null;
}
