/*
 * Builds the array of texts that BaseEnumFactory keeps beside its array of values, so the text at
 * an index must belong to the value at that index. CreateNames prefers the texts from the
 * project's EnumSettings and falls back to the member names. BaseEnumFactory calls it once per
 * enumeration and keeps the result, so later changes to the settings do not reach it.
 */
using System.Diagnostics.CodeAnalysis;

namespace QN.Utils;

/// <summary>Finds the text of each member: its name, or the older text that the project's settings give it.</summary>
public static class EnumStringValuesFactory<TEnum> where TEnum : struct, Enum
{
    public static string[] CreateNames(IReadOnlyList<TEnum> values) =>
        TryCreateLegacyNames(values, out string[]? names) ? names : CreateDefaultNames(values);

    public static string[] CreateDefaultNames(IReadOnlyList<TEnum> values)
    {
        string[] names = new string[values.Count];
        for (int i = 0; i < names.Length; i++) names[i] = values[i].ToString();
        return names;
    }

    public static bool TryCreateLegacyNames(IReadOnlyList<TEnum> values, [NotNullWhen(true)] out string[]? names)
    {
        names = null;
        // No table at all and no entry for this enumeration both lead to the default names,
        // without a log entry.
        if (ProjectContextResolver.EnumSettings.LegacyEnums?.GetValueOrDefault(typeof(TEnum)) is not { } texts) return false;
        // A wrong count is only logged. With 3 members and texts for 2 of them, this error and one
        // for the missing member appear, and that member keeps its own name.
        if (texts.Count != values.Count)
        {
            Log.TraceErrorFormat(LogTag.Utils,
                "Invalid legacy enum names count for {0}: {1} != {2}. EnumSettings in respective Context are not set properly for this enum.",
                typeof(TEnum), texts.Count, values.Count);
        }
        // The member names serve as keys into the texts and remain where no text is found.
        names = CreateDefaultNames(values);
        for (int i = 0; i < names.Length; i++)
        {
            if (texts.TryGetValue(names[i], out string? text)) names[i] = text;
            else Log.TraceErrorFormat(LogTag.Utils, "legacy enum name {0} not found for type {1}. Fill all values for this enum in EnumSettings (Context)",
                names[i], typeof(TEnum));
        }
        return true;
    }
}
