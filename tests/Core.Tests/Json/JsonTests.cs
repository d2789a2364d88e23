/*
 * Tests the JSON helpers: objects whose class name travels in the text, careful reading of a saved
 * state, values read from untyped maps, and a writer limited to ASCII. The nested types serve the
 * tests of class names: Box holds its content as a plain object, so the reader has to rely on the
 * name in the text. Apple carries the payload interface and may be created, while Secret lacks it
 * and may not.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using QN.Utils.Serializers;

namespace Tillory.Tests.Json;

public sealed class JsonTests
{
    /// <summary>
    /// Auto writes a class name where the actual type differs from the declared one, as with an
    /// Apple in a property of type object.
    /// </summary>
    private readonly LibraryJsonSerializer _serializer = new(JsonSerializer.Create(new JsonSerializerSettings { TypeNameHandling = TypeNameHandling.Auto }));

    [Fact]
    public void A_payload_comes_back_as_itself()
    {
        string json = _serializer.ToJson(new Box { Content = new Apple { Colour = "red" } }, true);
        Assert.Contains("\"__type\"", json);
        Assert.DoesNotContain("\"$type\"", json);
        Assert.True(_serializer.TryParse(json, out Box? box));
        Assert.Equal("red", Assert.IsType<Apple>(box!.Content).Colour);

        // Json.NET by default turns text that looks like a date into a date, which would change
        // the label. The content isn't mentioned in this text and must stay as it was.
        _serializer.Populate(box, """{"Label":"2024-01-01T00:00:00Z"}""", true);
        Assert.Equal(("2024-01-01T00:00:00Z", "red"), (box.Label, ((Apple)box.Content).Colour));
        Assert.Equal(JTokenType.String, _serializer.ToJObject("""{"Label":"2024-01-01T00:00:00Z"}""", true)["Label"]!.Type);
    }

    /// <summary>
    /// A framework class, a class of this assembly without the payload interface, and a name that
    /// leads to no type.
    /// </summary>
    [Theory]
    [InlineData("System.IO.FileInfo, System.Private.CoreLib")]
    [InlineData("Tillory.Tests.Json.JsonTests+Secret, Tillory.Core.Tests")]
    [InlineData("No.Such.Type, Nowhere")]
    public void No_other_class_is_created_by_name(string type)
    {
        using var log = new LogWatch();
        Assert.False(_serializer.TryParse("{\"Content\":{\"__type\":\"" + type + "\"}}", out Box? box));
        Assert.Null(box);
        // Set by the constructor, so it would reveal an instance that was created and then thrown
        // away.
        Assert.False(Secret.WasMade);
        Assert.IsAssignableFrom<JsonException>(Assert.Single(log.Exceptions));
    }

    /// <summary>
    /// Text that doesn't begin with { and end with } is turned down without an exception, even for
    /// one leading blank. The rows that pass this check but fail in the parser log one error each.
    /// </summary>
    [Theory]
    [InlineData(null, JsonTokenizeResult.NullInput, 0)]
    [InlineData("[]", JsonTokenizeResult.NullInput, 0)]
    [InlineData(" {}", JsonTokenizeResult.InvalidStartToken, 0)]
    [InlineData("[1,2", JsonTokenizeResult.InvalidStartToken, 0)]
    [InlineData("{", JsonTokenizeResult.InvalidStartToken, 0)]
    [InlineData("{x}", JsonTokenizeResult.TokenizeException, 1)]
    [InlineData("""{"x":1}{"x":2}""", JsonTokenizeResult.TokenizeException, 1)]
    [InlineData("""{"x":1}""", JsonTokenizeResult.Success, 0)]
    public void A_state_is_read_with_care(string? json, JsonTokenizeResult expected, int errors)
    {
        using var log = new LogWatch();
        Assert.Equal(expected, JsonLibraryUtils.TokenizeStateJson(_serializer, json, true, out JObject? result));
        Assert.Equal((expected == JsonTokenizeResult.Success, errors), (result != null, log.Exceptions.Count()));
    }

    /// <summary>
    /// The int is the low 32 bits of the long: 4294967297 is 2^32 + 1 and gives 1, and
    /// long.MinValue, the answer for numbers out of range, gives 0. Text with a fraction is cut to
    /// 12, but a double is refused. The two errors are one from each getter.
    /// </summary>
    [Theory]
    [InlineData(4294967297L, 4294967297L, 1, 0)]
    [InlineData("12.9", 12L, 12, 0)]
    [InlineData("1,000", 1000L, 1000, 0)]
    [InlineData("Infinity", long.MinValue, 0, 0)]
    [InlineData("1e30", long.MinValue, 0, 0)]
    [InlineData(null, 0L, 0, 0)]
    [InlineData("abc", 0L, 0, 2)]
    [InlineData(1.5, 0L, 0, 2)]
    public void Numbers_are_read_from_plain_maps(object? value, long expectedLong, int expectedInt, int errors)
    {
        using var log = new LogWatch();
        var map = new Dictionary<string, object?> { ["v"] = value };
        Assert.Equal((expectedLong, expectedInt, errors), (map.GetLong("v"), map.GetInt("v"), log.Exceptions.Count()));
    }

    [Fact]
    public void Texts_are_read_from_plain_maps()
    {
        var map = new Dictionary<string, object?> { ["text"] = "a", ["number"] = 1L, ["list"] = new List<object?>() };
        // A missing key gives empty text, while a value of another type gives null.
        Assert.Equal(("a", null, ""), (map.GetStr("text"), map.GetStr("number"), map.GetStr("missing")));
        Assert.Equal((true, null), (map.GetList("list") != null, map.GetDict("list")));
    }

    [Fact]
    public void A_tree_is_written_in_plain_ASCII()
    {
        var tree = new Dictionary<string, object?>
        {
            ["a\"\\\n"] = "é\u007f~",
            ["list"] = new object?[] { 1, -2L, 0.1f, 1e300, true, null, new Dictionary<string, string>(), Array.Empty<int>(), DayOfWeek.Friday, double.NaN },
        };
        // The tilde is the last character written as it is; DEL and é are escaped. The float keeps
        // its short form 0.1, and NaN is quoted because JSON has no such number.
        Assert.Equal("""{"a\"\\\n":"\u00e9\u007f~","list":[1,-2,0.1,1E+300,true,null,{},[],"Friday","NaN"]}""", QN.Utils.Json.Serialize(tree));
    }

    public interface IFruit;

    public sealed class Apple : IFruit, IJsonPayload
    {
        public string Colour { get; set; } = "";
    }

    public sealed class Secret : IFruit
    {
        public Secret() => WasMade = true;

        /// <summary>
        /// Static, because the test never gets hold of an instance it could ask.
        /// </summary>
        public static bool WasMade { get; private set; }
    }

    private sealed class Box
    {
        public object? Content { get; set; }
        public string Label { get; set; } = "";
    }
}
