/*
 * Checks the extension methods that store lists, dictionaries and single records as children of an
 * XML element and read them back. Dish is the sample record: its Save and Load are what the
 * methods under test call for each node. The tests work on a root element that belongs to a
 * document but is not placed in it, new for each case.
 */
using System.Xml;

namespace Tillory.Tests.Xml;

public sealed class XmlListTests
{
    private readonly XmlElement _root = new XmlDocument().CreateElement("root");

    [Fact]
    public void Lists_and_maps_come_back_in_their_order()
    {
        // Each call appends to the same root, so the expected text below follows the order of the
        // calls. Plain values go into a named attribute, records write their own.
        _root.SaveNodeList("n", "v", [3, 1, 2]);
        _root.SaveNodeListWithParent("texts", "t", "v", ["b", "a"]);
        _root.SaveNodeList("dish", [new Dish(1), new Dish(2)]);
        _root.SaveNodeDictWithParent("counts", "c", new Dictionary<string, int> { ["y"] = 1, ["x"] = 2 });
        _root.SaveNodeDict("d", new Dictionary<string, Dish> { ["pie"] = new(7) });
        _root.SaveToNewChild("best", new Dish(9));
        Assert.Equal(
            """<n v="3" /><n v="1" /><n v="2" /><texts><t v="b" /><t v="a" /></texts><dish price="1" /><dish price="2" />"""
            + """<counts><c name="y" value="1" /><c name="x" value="2" /></counts><d name="pie" price="7" /><best price="9" />""", _root.InnerXml);

        Assert.Equal([3, 1, 2], _root.LoadNodeList("n", "v", 0));
        Assert.Equal(["b", "a"], _root.LoadNodeList("texts", "t", "v"));
        Assert.Equal([1, 2], _root.LoadNodeList("dish", _ => new Dish(0)).Select(dish => dish.Price));
        Assert.Equal([KeyValuePair.Create("y", 1), KeyValuePair.Create("x", 2)], _root.LoadNodeDict("counts", "c", 0));
        Assert.Equal(7, _root.LoadNodeDict("d", _ => new Dish(0))["pie"].Price);
        Assert.Equal(9, _root.LoadFromXPath("best", new Dish(0)).Price);
        // No node is called "worst", so the record passed in comes back unchanged.
        Assert.Equal(5, _root.LoadFromXPath("worst", new Dish(5)).Price);
    }

    [Fact]
    public void Only_the_first_wrapper_counts()
    {
        _root.InnerXml = "<p/><p><i v='1'/></p>";
        // An ordinary XPath "p/i" would find the entry in the second wrapper; here the search ends
        // with the first, empty one.
        Assert.Empty(_root.LoadNodeList("p", "i", "v", 0));
        Assert.Null(_root.SelectFirstNode("p", "i"));
    }

    [Fact]
    public void A_factory_may_leave_entries_out()
    {
        _root.InnerXml = "<dish price='1'/><dish price='2'/>";
        var places = new List<int>();
        // The factory is told how many entries were kept so far, not the index of the node. As
        // both are turned down, it gets 0 twice.
        Assert.Empty(_root.LoadNodeList("dish", place =>
        {
            places.Add(place);
            // The cast gives the lambda a type from which the element type can be inferred; a bare
            // null has none.
            return (Dish?)null;
        }));
        Assert.Equal([0, 0], places);
    }

    [Fact]
    public void A_map_needs_its_keys_and_keeps_the_later_of_two_equal()
    {
        _root.InnerXml = "<e name='a' value='1'/><e name='a' value='2'/>";
        Assert.Equal([KeyValuePair.Create("a", 2)], _root.LoadNodeDict("e", 0));

        // The added entry has no name, and that fails the whole load instead of being skipped.
        _root.InnerXml += "<e value='3'/>";
        var error = Assert.Throws<InvalidOperationException>(() => _root.LoadNodeDict("e", 0));
        Assert.Equal("GetNotEmptyStringAttr: string attribute wrong(name)", error.Message);
    }

    [Fact]
    public void A_document_holds_one_record()
    {
        XmlDocument document = new XmlDocument().CreateFrom(new Dish(4));
        Assert.Equal("""<root price="4" />""", document.OuterXml);
        Assert.Equal(4, document.LoadAs<Dish>().Price);
        // A document without a root gives a record as the parameterless constructor leaves it,
        // here with price 0.
        Assert.Equal(0, new XmlDocument().LoadAs<Dish>().Price);
    }

    private sealed class Dish(int price) : XmlNodeSerializable<Dish>
    {
        public Dish() : this(0) { }

        public int Price { get; private set; } = price;

        public Dish Load(XmlNode node)
        {
            // The present price is the fallback, so a node without the attribute leaves it as it
            // was.
            Price = node.GetAttrValue("price", Price);
            return this;
        }

        public void Save(XmlElement element) => element.AddAttrValue("price", Price);
    }
}
