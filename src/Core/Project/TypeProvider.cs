using System.Reflection;

namespace QN.Utils;

/// <summary>All types of the running program, assembly by assembly in the order they were loaded.</summary>
public static class TypeProvider
{
    public static Assembly[] GetAssemblies() => AppDomain.CurrentDomain.GetAssemblies();

    public static IEnumerable<Type> GetTypes() => GetAssemblies().SelectMany(GetTypes);

    public static IEnumerable<Type> LookupTypes(Func<Type, bool> condition) => GetTypes().Where(condition);

    // An assembly may name types of one that was not shipped with the program; the others still count.
    private static IEnumerable<Type> GetTypes(Assembly assembly)
    {
        try
        {
            return assembly.GetTypes();
        }
        catch (ReflectionTypeLoadException exception)
        {
            return exception.Types.OfType<Type>();
        }
    }
}
