using System.Xml;
using QN.Core.ConfigSerializer.Data;

namespace Tillory.Tests.Serializer;

public sealed class ObjectStateTests
{
    private static readonly EngineConsoleLogger Logger = new();
    private readonly ReflectionCache _cache = new(Logger);

    [Fact]
    public void A_record_comes_back_from_its_tree()
    {
        var document = new XmlDocument();
        document.LoadXml(SampleConfig.Document);
        var config = new SampleConfig();
        new CustomXmlParser(_cache, Logger).ParseConfig(config, document);

        ObjectState tree = new ObjectStateSerializer(_cache).SerializeToNewState(config, PropertyFilters.All);
        var copy = new SampleConfig();
        new ObjectStateParser(_cache).ParseConfig(copy, tree);

        var writer = new CustomXmlSerializer(_cache, Logger);
        Assert.Equal(writer.SerializeToNewDocument(config).OuterXml, writer.SerializeToNewDocument(copy).OuterXml);
        Assert.Equal("'int' = ... [Array<System.Int32>, " + typeof(List<int>).FullName + "]", tree.Props.Single(state => state.Id == "int").ToString());
    }

    [Fact]
    public void An_edited_tree_keeps_the_properties_that_it_lacks()
    {
        ObjectState original = Node(Text("a", "1"), Text("b", "2"), Node(Text("x", "3"), Text("y", "4")) with { Id = "c" });
        ObjectState updated = Node(Node(Text("y", "5")) with { Id = "c" }, Text("a", "6"));
        ObjectState result = ObjectState.Override(original, updated)!;
        Assert.Equal(["c", "a", "b"], result.Props.Select(state => state.Id));
        Assert.Equal(["y=5", "x=3"], result.Props[0].Props.Select(state => $"{state.Id}={state.Value}"));

        static ObjectState Text(string id, string value) => new() { Id = id, Mode = ObjectMode.Simple, Value = value };
        static ObjectState Node(params ObjectState[] props) => new() { Mode = ObjectMode.Complex, Props = props };
    }

    [Fact]
    public void An_editor_sees_what_its_role_may_see_and_what_fits()
    {
        var serializer = new ObjectStateSerializer(_cache);
        Assert.Equal(["all", "dev"], Names(PropertyFilters.NonTransient));
        Assert.Equal(["all", "temp"], Names(PropertyFilters.ForRole("Artist")));
        Assert.Equal(["all", "dev", "temp"], Names(PropertyFilters.ForRole("Developer")));

        ObjectState all = serializer.GetState(typeof(Edited), PropertyFilters.All).Props[0];
        Assert.Equal(("dish", 1f, 9f, true), (all.CustomValueFormat, all.MinValue, all.MaxValue, all.AllowCustomValues));
        Assert.Equal(["dish"], serializer.GetCustomValues(typeof(List<Edited>), PropertyFilters.All));
        Assert.Equal([typeof(List<Edited>), typeof(Edited), typeof(int)], serializer.GetMemberTypes(typeof(List<Edited>), PropertyFilters.All));

        IEnumerable<string> Names(PropertyFilter filter) => serializer.GetState(typeof(Edited), filter).Props.Select(state => state.Id);
    }

    private sealed class Edited : IParseableConfig
    {
        [ConfigValue("all"), CustomValue("dish"), CustomRange(1, 9, AllowCustomValues = true)] public int All { get; set; }
        [ConfigValue("dev"), ConfigAccess(AccessRules.Developer)] public int Developer { get; set; }
        [ConfigValue("temp"), ConfigAccess(AccessRules.Transient)] public int Temporary { get; set; }
        [ConfigValue("self")] public Edited? Self { get; set; }
    }
}
