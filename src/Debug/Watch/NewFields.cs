using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;
using System.Runtime.CompilerServices;

namespace Tillory.Debug;

/// <summary>
/// What a change of code adds to classes that are in use. Whatever the code puts into it, it is empty in the objects that are there already.
/// </summary>
internal static class NewFields
{
    private const BindingFlags Own =
        BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    /// <summary>None for a class that is new itself.</summary>
    public static FieldInfo[] Of(Type changed)
    {
        if (changed.IsDefined(typeof(CompilerGeneratedAttribute), inherit: false)) return [];
        // Members that came while the game was running stand behind all that its file knows.
        using var file = new PEReader(File.OpenRead(changed.Module.FullyQualifiedName));
        MetadataReader built = file.GetMetadataReader();
        return IsBehind(changed, built.TypeDefinitions.Count) ? []
            : Array.FindAll(changed.GetFields(Own), field => !field.IsLiteral && IsBehind(field, built.FieldDefinitions.Count));
    }

    private static bool IsBehind(MemberInfo member, int count) => MetadataTokens.GetRowNumber(MetadataTokens.EntityHandle(member.MetadataToken)) > count;
}
