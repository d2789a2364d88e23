namespace Tillory.Tests.Serializer;

/// <summary>A record with every common kind of property, and a document that holds one.</summary>
[VersionedConfigItem("root", CurrentVersion = 2)]
public sealed class SampleConfig : IParseableConfig
{
    public const string Document =
        """
        <root version="0" string_field="test string field" int_field="5" float_field="0.1">
          <child_object string_param="qwer" float_param="1.51" date_time="2019-12-19 20-00" bool_param="True">
            <set value="a"/><set value="b"/><set value="c"/>
          </child_object>
          <int value="0"/><int value="1"/><int value="2"/><int value="3"/><int value="4"/><int value="6"/>
          <string_dict name="a" value="0"/><string_dict name="b" value="1"/><string_dict name="c" value="2"/>
        </root>
        """;

    [ConfigValue("string_field", DeprecatedAfter = 2)] public string StringField { get; set; } = "";
    [ConfigValue("int_field")] public int IntField { get; set; }
    [ConfigValue("float_field", Mode = SerializationMode.AlwaysUseDefaultValue)] public float FloatField { get; set; }
    [ConfigValue("int")] public List<int> Ints { get; private set; } = [];
    [ConfigValue("string_dict")] public Dictionary<string, string> StringDict { get; private set; } = [];
    [ConfigValue("introduced_value", IntroducedIn = 1)] public bool IntroducedValue { get; set; }
    [ConfigValue("deprecated_value", DeprecatedAfter = 1)] public bool DeprecatedValue { get; set; }
    [ConfigValue("child_object")] public SampleConfigChild? Child { get; set; }
}

public sealed class SampleConfigChild : IParseableConfig
{
    [ConfigValue("string_param")] public string StringParam { get; set; } = "";
    [ConfigValue("float_param")] public float FloatParam { get; set; }
    [ConfigValue("date_time")] public DateTime DateTime { get; set; }
    [ConfigValue("set")] public HashSet<string> Set { get; private set; } = [];
    [ConfigValue("bool_param")] public bool BoolParam { get; set; }
}
