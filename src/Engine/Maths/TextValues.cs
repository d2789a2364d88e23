/*
 * Finds for a type a form, which is a description together with a function from text to a boxed
 * value, and keeps it for later calls. Fixed cases come first, then a TryParse found by
 * reflection, then for structs a constructor that takes only primitives. Such a constructor's
 * arguments are read through the same entry point, one word each. Callers ask whether a type has a
 * form before they describe or read it, since those two take one for granted.
 */
using System.Collections.Concurrent;
using System.Globalization;
using System.Numerics;
using System.Reflection;

namespace Tillory.Engine;

/// <summary>
/// Values as templates write them: numbers, "true" and "false", names of enums, several numbers with blanks between them for vectors
/// and rectangles, and every type that has a TryParse of its own.
/// </summary>
internal static class TextValues
{
    /// <summary>
    /// Null is kept too, so a type without a form is searched only once.
    /// </summary>
    private static readonly ConcurrentDictionary<Type, Form?> Forms = [];

    private delegate bool TextParse<T>(string text, out T value);
    private delegate bool SpanParse<T>(ReadOnlySpan<char> text, out T value);

    /// <summary>True for types whose values are written as text.</summary>
    public static bool Has(Type type) => FormOf(type) != null;

    /// <summary>What a value of the type looks like, for messages.</summary>
    public static string Describe(Type type) => FormOf(type)!.Looks;

    /// <summary>None when the text has not the form of the type.</summary>
    public static object? Read(Type type, string text) => FormOf(type)!.Read(text);

    /// <summary>
    /// A nullable type shares the form of the type inside it: int? is read as int.
    /// </summary>
    private static Form? FormOf(Type type) => Forms.GetOrAdd(Nullable.GetUnderlyingType(type) ?? type, static type => Make(type));

    /// <summary>
    /// The order matters: bool, float and TimeSpan have a TryParse of their own, which would
    /// otherwise win. TimeSpan's reads "2" as two days, here it is two seconds.
    /// </summary>
    private static Form? Make(Type type)
    {
        if (type == typeof(string)) return new Form("a text", text => text);
        if (type == typeof(bool)) return new Form("true or false", text => text switch { "true" => true, "false" => false, _ => null });
        if (type == typeof(float))
            return new Form("a number",
                text => float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float value) && float.IsFinite(value) ? value : null);
        if (type == typeof(TimeSpan))
            return new Form("seconds",
                text => double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out double value) ? TimeSpan.FromSeconds(value) : null);
        // The names are checked first because Enum.Parse would also take numbers such as "3".
        if (type.IsEnum)
            return new Form($"one of the names of {type.Name}",
                text => Enum.GetNames(type).Contains(text, StringComparer.OrdinalIgnoreCase) ? Enum.Parse(type, text, true) : null);
        // Two numbers leave the depth at 0: "1 2" becomes (1, 2, 0). Three fail as a Vector2 and
        // go on to the constructor.
        if (type == typeof(Vector3))
            return new Form("2 or 3 numbers", text => Read(typeof(Vector2), text) is Vector2 flat ? new Vector3(flat, 0) : Numbers(type)!.Read(text));
        return Parsed(type) ?? (type.IsValueType ? Numbers(type) : null);
    }

    private static Form? Parsed(Type type)
    {
        MethodInfo? parse = type.GetMethod("TryParse", [typeof(string), type.MakeByRefType()])
            ?? type.GetMethod("TryParse", [typeof(ReadOnlySpan<char>), type.MakeByRefType()]);
        if (parse is not { IsStatic: true }) return null;
        // The type is known only at run time, so the generic method is closed by reflection, once
        // per form. Reading then goes through a typed delegate, which can pass a span where
        // MethodInfo.Invoke could not.
        MethodInfo make = typeof(TextValues).GetMethod(nameof(Typed), BindingFlags.Static | BindingFlags.NonPublic)!;
        return new Form(LooksOf(type), (Func<string, object?>)make.MakeGenericMethod(type).Invoke(null, [parse])!);
    }

    private static string LooksOf(Type type)
    {
        if (type.GetCustomAttribute<WrittenAsAttribute>() is { } written) return written.Looks;
        // Reflection does not count decimal among the primitives, so it is named here.
        if (type == typeof(double) || type == typeof(decimal)) return "a number";
        return type.IsPrimitive ? "a whole number" : $"a {type.Name}";
    }

    private static Func<string, object?> Typed<T>(MethodInfo method)
    {
        if (method.GetParameters()[0].ParameterType == typeof(string))
        {
            var parse = method.CreateDelegate<TextParse<T>>();
            return text => parse(text, out T value) ? value : null;
        }
        var parseSpan = method.CreateDelegate<SpanParse<T>>();
        return text => parseSpan(text, out T value) ? value : null;
    }

    /// <summary>A struct that is made of numbers alone is written as those numbers.</summary>
    private static Form? Numbers(Type type)
    {
        ConstructorInfo? constructor = type.GetConstructors()
            .Where(candidate => candidate.GetParameters().All(part => part.ParameterType.IsPrimitive))
            .MaxBy(candidate => candidate.GetParameters().Length);
        // A constructor without parameters also passes the filter above, but gives nothing to
        // read.
        if (constructor == null || constructor.GetParameters() is not { Length: > 0 } parts) return null;
        return new Form($"{parts.Length} numbers", text =>
        {
            string[] words = text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            if (words.Length != parts.Length) return null;
            object?[] values = [.. words.Zip(parts, (word, part) => Read(part.ParameterType, word))];
            // One unreadable word fails the whole value. Passed on, its null would become the
            // parameter's default, so "0 0 10 x" would make a Rect of height 0.
            return values.Contains(null) ? null : constructor.Invoke(values);
        });
    }

    private sealed record Form(string Looks, Func<string, object?> Read);
}
