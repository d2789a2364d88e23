using System.Reflection;
using System.Text;

namespace Tillory.ContentBuilder;

/// <summary>The classes that templates, scenes and data may name.</summary>
internal static class AuthoredClasses
{
    private const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>Changes with their names and with those of their members, and with the rules that stand at these; not with what their methods do.</summary>
    public static string Version { get; } = Describe();

    private static string Describe()
    {
        foreach (string file in Directory.EnumerateFiles(AppContext.BaseDirectory, "Tillory.*.dll")) Assembly.Load(Path.GetFileNameWithoutExtension(file));
        HashSet<Type> all = [
            .. AuthoredTypes.Assemblies().SelectMany(static assembly => assembly.GetTypes()).Where(static type => !type.ContainsGenericParameters)];
        var found = new HashSet<Type>(all.Where(static type => type.IsAssignableTo(typeof(Component)) || type.IsAssignableTo(typeof(Record))));
        var open = new Queue<Type>(found);
        HashSet<Type> parts = [];
        List<string> lines = [];
        while (open.TryDequeue(out Type? type))
        {
            var line = new StringBuilder($"{type} {type.BaseType}");
            if (type.IsEnum) line.AppendJoin(' ', Enum.GetNames(type));
            else foreach (AuthoredField field in type.GetMembers(Own).Select(static member => AuthoredField.Of(member, 0)).OfType<AuthoredField>())
            {
                line.Append($"\n{field.Type} {field.Member.Name} ").AppendJoin(' ', field.Member.GetCustomAttributesData());
                foreach (Type part in PartsOf(field.Type).Where(part => all.Contains(part) && parts.Add(part)))
                    foreach (Type other in all.Where(other => (other.IsAssignableTo(part) || part.IsAssignableTo(other)) && found.Add(other)))
                        open.Enqueue(other);
            }
            lines.Add(line.ToString());
        }
        return string.Join('\n', lines.Order(StringComparer.Ordinal));
    }

    /// <summary>A list or a dictionary is made of others.</summary>
    private static IEnumerable<Type> PartsOf(Type type) =>
        type.IsArray ? PartsOf(type.GetElementType()!) : type.IsGenericType ? type.GetGenericArguments().SelectMany(PartsOf) : [type];
}
