using System.Reflection;

namespace QN.Utils.Logger;

/// <summary>Knows the name of each tag: those of these libraries, then those of the game.</summary>
public sealed class LogTagUtility
{
    private readonly Dictionary<int, string> _names = [];

    public LogTagUtility(params Type?[] tagClasses)
    {
        foreach (Type tagClass in tagClasses.OfType<Type>()) Add(tagClass);
        Values = [.. _names.Keys];
        Names = [.. _names.Values];
    }

    public IReadOnlyList<int> Values { get; }

    public IReadOnlyList<string> Names { get; }

    public string GetName(int tag) => _names.GetValueOrDefault(tag, "");

    public bool Contains(int tag) => _names.ContainsKey(tag);

    private void Add(Type tagClass)
    {
        IEnumerable<FieldInfo> constants = tagClass.GetFields(BindingFlags.Public | BindingFlags.Static)
            .Where(field => field.IsLiteral && field.FieldType == typeof(int))
            .OrderBy(field => field.MetadataToken);
        foreach (FieldInfo constant in constants)
        {
            int tag = (int)constant.GetRawConstantValue()!;
            // The logger is not there yet, so this goes straight to the console.
            if (_names.TryGetValue(tag, out string? earlier))
                EngineConsole.WriteError($"Duplicated log tags for {tag}: '{constant.Name}' and '{earlier}'");
            _names[tag] = constant.Name;
        }
    }
}
