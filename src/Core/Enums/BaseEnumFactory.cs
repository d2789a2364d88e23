using System.Reflection;

namespace QN.Utils;

/// <summary>
/// Turns members of an enumeration into the texts that files and events hold, and back. An enumeration gets a factory of its own with one line:
/// <c>public abstract class BundleTypeFactory : BaseEnumFactory&lt;BundleType&gt;;</c>
/// </summary>
public abstract class BaseEnumFactory<TEnum> where TEnum : struct, Enum
{
    // Enum.GetValues would sort them by number.
    private static readonly TEnum[] Values =
    [
        .. typeof(TEnum).GetFields(BindingFlags.Public | BindingFlags.Static).OrderBy(static member => member.MetadataToken)
            .Select(static member => (TEnum)member.GetValue(null)!),
    ];

    private static readonly string[] Names = EnumStringValuesFactory<TEnum>.CreateNames(Values);
    private static readonly Dictionary<string, TEnum> ValueByName = [];
    private static readonly Dictionary<TEnum, string> NameByValue = [];

    static BaseEnumFactory()
    {
        for (int i = 0; i < Values.Length; i++)
        {
            ValueByName[Names[i]] = Values[i];
            NameByValue[Values[i]] = Names[i];
        }
    }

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
        if (text != null && ValueByName.TryGetValue(text, out value)) return true;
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
    public static string ConvertToString(TEnum value) => NameByValue.TryGetValue(value, out string? name) ? name : value.ToString();
}
