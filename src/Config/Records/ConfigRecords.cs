using System.Runtime.CompilerServices;
using QN.Core.Utils;

namespace Tillory.Context;

/// <summary>Reads and writes the records of the game's configs. Any thread may use it.</summary>
public static class ConfigRecords
{
    private static readonly EngineConsoleLogger Logger = new();

    public static ReflectionCache Cache { get; } = new(Logger, [.. EnumParsers.GetParsers(), new BundleTagParser()]);

    public static CustomXmlParser Parser { get; } = new(Cache, Logger);

    public static CustomXmlSerializer Serializer { get; } = new(Cache, Logger);

    /// <summary>
    /// Learns the form of all records and enumerations ahead of time, on another thread while the window opens. So nobody has to wait for that later.
    /// </summary>
    public static void Prepare()
    {
        Type[] types = typeof(ConfigRecords).Assembly.GetTypes();
        foreach (Type type in types)
            if (type.IsAssignableTo(typeof(IParseableConfig)) && !type.IsAbstract && !type.ContainsGenericParameters) Cache.GetImplementationInfo(type);
        foreach (Type type in types)
            if (type.IsEnum) RuntimeHelpers.RunClassConstructor(typeof(BaseEnumFactory<>).MakeGenericType(type).TypeHandle);
    }

    /// <summary>The runtime calls it when code was changed in the running game.</summary>
    internal static void ClearCache(Type[]? changed) => Cache.ForgetRecords();
}
