/*
 * Keeps one table of parsers and one of serializers for the basic types. Each entry wraps a
 * function in the nested Parser or Serializer class, which reports its type from T and converts
 * between object and T. A type needs an entry in both tables to be read and written.
 */
using System.Globalization;
using System.Numerics;

namespace QN.Core.ConfigSerializer;

/// <summary>The text forms of the types that every config may use. Enumerations have <see cref="EnumTypeParser{TEnum}"/>.</summary>
internal static class SimpleTypes
{
    private const int FirstWrittenYear = 1900;

    /// <summary>
    /// The entry for Type can give null, for a name that is not found, and the property then keeps
    /// its value.
    /// </summary>
    public static readonly SimpleTypeParser[] Parsers =
    [
        new Parser<bool>((text, _) => bool.TryParse(text, out bool value) && value),
        new Parser<int>(ParseInteger<int>),
        new Parser<long>(ParseInteger<long>),
        new Parser<uint>(ParseInteger<uint>),
        new Parser<ulong>(ParseInteger<ulong>),
        new Parser<float>(FloatFormat.ParseValue),
        new Parser<string>((text, _) => text),
        new Parser<DateTime>(ParseDate),
        new Parser<TimeDelta>(TimeDeltaFormat.ParseValue),
        new Parser<Type>((text, _) => RuntimeContext.GetType(text)),
    ];

    public static readonly SimpleTypeSerializer[] Serializers =
    [
        new Serializer<bool>((value, _) => value.ToStringLowerCase()),
        new Serializer<int>(WriteInteger),
        new Serializer<long>(WriteInteger),
        new Serializer<uint>(WriteInteger),
        new Serializer<ulong>(WriteInteger),
        new Serializer<float>(FloatFormat.SerializeValue),
        new Serializer<string>((value, _) => value),
        new Serializer<DateTime>(WriteDate),
        new Serializer<TimeDelta>(TimeDeltaFormat.SerializeValue),
        new Serializer<Type>((value, _) => value.FullName),
    ];

    /// <summary>
    /// The style admits group separators and exponents: "1,000" and "1e3" both give 1000, while
    /// "1.5" or a number out of range gives 0.
    /// </summary>
    private static T ParseInteger<T>(string text, string format) where T : IBinaryInteger<T> =>
        T.TryParse(text, NumberStyles.Any, CultureInfo.InvariantCulture, out T? value) ? value : T.Zero;

    private static string WriteInteger<T>(T value, string format) where T : IBinaryInteger<T> => value.ToString(null, CultureInfo.InvariantCulture);

    private static DateTime ParseDate(string text, string format) => XmlNodeExtensions.TryParseDate(text, out DateTime date) ? date : DateTime.MinValue;

    /// <summary>
    /// Years before 1900 have no text. This also covers DateTime.MinValue, which ParseDate gives
    /// for a bad text, so such a date is not written out.
    /// </summary>
    private static string? WriteDate(DateTime value, string format) =>
        value.Year < FirstWrittenYear ? null : value.ToString(format.Length > 0 ? format : XmlNodeExtensions.DatePattern, CultureInfo.InvariantCulture);

    private sealed class Parser<T>(Func<string, string, T?> parse) : SimpleTypeParser
    {
        public override Type GetParserType() => typeof(T);

        public override object? ParseValue(string text, string format) => parse(text, format);
    }

    private sealed class Serializer<T>(Func<T, string, string?> serialize) : SimpleTypeSerializer
    {
        public override Type GetSerializerType() => typeof(T);

        /// <summary>
        /// The pattern fails for null and for a value of another type, so the function only ever
        /// receives a real T.
        /// </summary>
        public override string? SerializeValue(object? value, string format) => value is T known ? serialize(known, format) : null;
    }
}
