using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;

namespace Tillory.ContentBuilder;

/// <summary>Texts that change with source files. What the compiler makes of these also changes with the code that they use.</summary>
internal static class Sources
{
    private const BindingFlags Own = BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    /// <summary>Of the class and all others of its project.</summary>
    public static string ProjectOf(Type type)
    {
        using MetadataReaderProvider provider = OpenSymbols(type.Assembly);
        MetadataReader symbols = provider.GetMetadataReader();
        return Describe(symbols, symbols.Documents);
    }

    /// <summary>Of every class of the engine that writes a file: how its assets lie there.</summary>
    public static string FileForms()
    {
        using MetadataReaderProvider provider = OpenSymbols(typeof(Asset).Assembly);
        MetadataReader symbols = provider.GetMetadataReader();
        return Describe(symbols, typeof(Asset).Assembly.GetTypes().SelectMany(static type => type.GetMethods(Own))
            .Where(static method => method.GetParameters().Any(static parameter => parameter.ParameterType == typeof(BinaryWriter)))
            .Select(method => symbols.GetMethodDebugInformation(MetadataTokens.MethodDefinitionHandle(method.MetadataToken)).Document)
            .Where(static source => !source.IsNil).Distinct());
    }

    private static MetadataReaderProvider OpenSymbols(Assembly project) =>
        MetadataReaderProvider.FromPortablePdbStream(File.OpenRead(Path.ChangeExtension(project.Location, ".pdb")));

    private static string Describe(MetadataReader symbols, IEnumerable<DocumentHandle> sources) => BuildCache.HashOfTexts(
        sources.Select(source => Convert.ToHexStringLower(symbols.GetBlobBytes(symbols.GetDocument(source).Hash))).Order(StringComparer.Ordinal));
}
