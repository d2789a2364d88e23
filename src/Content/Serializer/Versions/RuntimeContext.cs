namespace QN.Core.ConfigSerializer;

public static class RuntimeContext
{
    /// <summary>Finds a type of the running program by its full name. Nothing is loaded for it, whatever a config names.</summary>
    public static Type? GetType(string fullName) =>
        fullName.Length == 0 || fullName.Contains(',')
            ? null
            : TypeProvider.GetAssemblies().Select(assembly => assembly.GetType(fullName)).FirstOrDefault(type => type != null);
}
