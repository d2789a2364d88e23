using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;

namespace Tillory.ContentBuilder;

/// <summary>How the engine's assets lie in their files.</summary>
internal static class FileForms
{
    /// <summary>Changes with the source of every class of the engine that writes a file.</summary>
    public static string Version { get; } = Describe(typeof(Asset).Assembly);

    private static string Describe(Assembly engine)
    {
        using MetadataReaderProvider provider = MetadataReaderProvider.FromPortablePdbStream(File.OpenRead(Path.ChangeExtension(engine.Location, ".pdb")));
        MetadataReader symbols = provider.GetMetadataReader();
        return string.Join(' ', engine.GetTypes()
            .SelectMany(static type => type.GetMethods(BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic))
            .Where(static method => method.GetParameters().Any(static parameter => parameter.ParameterType == typeof(BinaryWriter)))
            .Select(method => symbols.GetMethodDebugInformation(MetadataTokens.MethodDefinitionHandle(method.MetadataToken)).Document)
            .Where(static source => !source.IsNil)
            .Select(source => Convert.ToHexStringLower(symbols.GetBlobBytes(symbols.GetDocument(source).Hash)))
            .Distinct().Order(StringComparer.Ordinal));
    }
}
