using System.Reflection;

namespace QN.Utils;

/// <summary>
/// Turns members of an enumeration into the texts that files and events hold, and back. An enumeration gets a factory of its own with one line:
/// <c>public abstract class BundleTypeFactory : BaseEnumFactory&lt;BundleType&gt;;</c>
/// </summary>
public abstract class BaseEnumFactory<TEnum> where TEnum : struct, Enum
{
    // Arrays, not tables: a table of its own for each enumeration takes longer to make than it ever saves.
    private static readonly TEnum[] Values = FindValues();
    private static readonly string[] Names = EnumStringValuesFactory<TEnum>.CreateNames(Values);

    /// <summary>In the order in which they are declared.</summary>
    public static IReadOnlyList<TEnum> GetValues() => Values;

    public static IReadOnlyList<string> GetNames() => Names;

    /// <summary>The member with this text, else the default, which is the member 0 everywhere; a text that names no member is logged.</summary>
    public static TEnum Parse(string? text, TEnum defaultValue = default)
    {
        TryParse(text, out TEnum value, defaultValue);
        return value;
    }

    /// <summary>Exact texts first, then member names in any letter case and numbers.</summary>
    /// <param name="silent">Do not log a text that names no member.</param>
    public static bool TryParse(string? text, out TEnum value, TEnum defaultValue = default, bool silent = false)
    {
        int index = Array.LastIndexOf(Names, text);
        if (index >= 0)
        {
            value = Values[index];
            return true;
        }
        try
        {
            value = Enum.Parse<TEnum>(text!, ignoreCase: true);
            return true;
        }
        catch (Exception exception) when (exception is ArgumentException or OverflowException)
        {
            if (!silent) Log.TraceException(new EnumParseException(text, typeof(TEnum), exception));
            value = defaultValue;
            return false;
        }
    }

    /// <summary>The text of a member; any other value gives its number.</summary>
    public static string ConvertToString(TEnum value) => Array.LastIndexOf(Values, value) is >= 0 and var index ? Names[index] : value.ToString();

    private static TEnum[] FindValues()
    {
        FieldInfo[] members = typeof(TEnum).GetFields(BindingFlags.Public | BindingFlags.Static);
        // Enum.GetValues would sort them by number.
        Array.Sort(members, static (one, other) => one.MetadataToken.CompareTo(other.MetadataToken));
        var values = new TEnum[members.Length];
        for (int i = 0; i < members.Length; i++) values[i] = (TEnum)members[i].GetValue(null)!;
        return values;
    }
}
