using System.Reflection;

namespace Tillory.Engine;

/// <summary>The classes that templates may name: those of the engine and of every assembly of the game that stands on it.</summary>
public static class AuthoredTypes
{
    private static readonly string Family = NameOf(typeof(AuthoredTypes).Assembly).Split('.')[0] + ".";
    private static volatile ILookup<string, Type>? _byName;

    static AuthoredTypes() => AppDomain.CurrentDomain.AssemblyLoad += static (_, load) =>
    {
        if (IsOfFamily(NameOf(load.LoadedAssembly))) _byName = null;
    };

    /// <summary>The assemblies in which classes are looked for.</summary>
    public static IReadOnlyCollection<Assembly> Assemblies()
    {
        var found = new Dictionary<string, Assembly>();
        var open = new Queue<Assembly>(AppDomain.CurrentDomain.GetAssemblies().Where(assembly => IsOfFamily(NameOf(assembly))));
        while (open.TryDequeue(out Assembly? assembly))
            if (found.TryAdd(NameOf(assembly), assembly))
                foreach (AssemblyName reference in assembly.GetReferencedAssemblies())
                    if (IsOfFamily(reference.Name!)) open.Enqueue(Assembly.Load(reference));
        return found.Values;
    }

    /// <summary>Looks for all classes now, so that the first template need not.</summary>
    public static void Prepare() => ByName();

    /// <summary>Looks at each class that templates may name, which takes a while: meant for another thread while the game begins.</summary>
    public static void PrepareClasses()
    {
        foreach (Type type in ByName().SelectMany(static types => types))
            if (Fits(type, typeof(Component)) || Fits(type, typeof(Record))) AuthoredType.Of(type);
    }

    /// <summary>
    /// The classes of this name that can stand where <paramref name="wanted"/> is asked for. When there are several, authors write the name
    /// with the namespace.
    /// </summary>
    internal static Type[] Find(string name, Type wanted)
    {
        if (wanted.Name == name && Fits(wanted, wanted)) return [wanted];
        string shortName = name[(name.LastIndexOf('.') + 1)..];
        return [.. ByName()[shortName].Where(type => Fits(type, wanted) && (name == shortName || name == FullNameOf(type)))];
    }

    /// <summary>The runtime calls it when code was changed in the running game: there may be new classes, and known ones may have new fields.</summary>
    internal static void ClearCache(Type[]? changed)
    {
        _byName = null;
        AuthoredType.Forget();
    }

    internal static string FullNameOf(Type type) => type.FullName!.Replace('+', '.');

    internal static IEnumerable<string> NamesFor(Type wanted) =>
        ByName().SelectMany(types => types).Where(type => Fits(type, wanted)).Select(type => type.Name);

    private static bool Fits(Type type, Type wanted) => wanted.IsAssignableFrom(type) && !type.IsAbstract && !type.ContainsGenericParameters;

    // Looking through references loads assemblies, which clears the field: the result counts all the same.
    private static ILookup<string, Type> ByName()
    {
        if (_byName is { } known) return known;
        ILookup<string, Type> types = Assemblies().SelectMany(assembly => assembly.GetTypes()).Where(type => type.Name[0] != '<').ToLookup(type => type.Name);
        _byName = types;
        return types;
    }

    private static string NameOf(Assembly assembly) => assembly.GetName().Name!;

    private static bool IsOfFamily(string name) => name.StartsWith(Family, StringComparison.Ordinal);
}
