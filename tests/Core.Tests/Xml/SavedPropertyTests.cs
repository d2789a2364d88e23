/*
 * Checks the mapping between XML elements and records whose properties carry Saved or Loaded
 * attributes: Saved works both ways, Loaded only reads. The private classes at the end are the
 * records under test, each property showing one shape of the mapping. Load parses a text and fills
 * a new record, Save writes a record into a fresh element "e", and the tests compare the resulting
 * XML as exact text, so the order of the properties matters.
 */
using System.Xml;

namespace Tillory.Tests.Xml;

public sealed class SavedPropertyTests
{
    [Fact]
    public void Every_shape_is_written_in_the_order_of_the_properties_and_comes_back()
    {
        // There is no "cats" here because the record keeps its default of 3, which is not written.
        // The "60" is seconds since 1970.
        const string Full =
            """<e id="barn" built="60" mode="1" kind="Round" x="7"><door x="9" /><stock><bag x="1" /><bag x="2" /></stock><seat who="Ann" /><step name="roof" done="true" /></e>""";
        Barn barn = Load<Barn>(Full);
        Assert.Equal(Full, Save(barn));
        Assert.Equal(("roof", true), (barn.Steps["roof"].Name, barn.Steps["roof"].IsDone));
    }

    [Fact]
    public void What_a_document_does_not_say_is_as_in_a_new_record()
    {
        // The unreadable mode falls back to Open, the unknown element is passed over, and the bags
        // of both stock elements end up in one list, which is saved under a single stock.
        Barn barn = Load<Barn>("""<e kind="Round" mode="?"><stock><bag /></stock><other /><stock><bag x="5" /></stock></e>""");
        Assert.Equal(("new", 3, Mode.Open, null), (barn.Id, barn.Cats, barn.Mode, barn.Door));
        Assert.Equal([0, 5], barn.Stock.Select(bag => bag.X));
        // The built value is DateTime.MinValue in seconds since 1970, as the document gave no
        // date.
        Assert.Equal("""<e id="new" built="-62135596800" mode="0" kind="Round" x="0"><stock><bag x="0" /><bag x="5" /></stock></e>""", Save(barn));
        // Zero is written although it is the default of int: what counts is the 3 that a new
        // record starts with.
        barn.Cats = 0;
        Assert.Contains("""cats="0" """, Save(barn));
    }

    [Fact]
    public void An_old_value_is_read_put_right_and_not_written()
    {
        Barn barn = Load<Barn>("""<e kind="Round" old_id="shed" />""");
        Assert.Equal("shed", barn.Id);
        Assert.DoesNotContain("old_id", Save(barn));
    }

    [Fact]
    public void An_entry_without_a_name_is_left_out_and_the_document_stays_as_it_is()
    {
        const string Nameless = """<e kind="Round"><step done="true" /><step name="roof" done="true" /></e>""";
        XmlElement element = Read(Nameless);
        Assert.Equal(["roof"], Load<Barn>(element).Steps.Keys);
        // Loading must not change the element it reads, not even by removing the entry it skips.
        Assert.Equal(Nameless, element.OuterXml);
    }

    [Fact]
    public void A_mapping_that_cannot_work_names_its_property()
    {
        // Size of Sealed has no setter, and Size of Odd has a type without a mapping. Both fail at
        // the load although the element is empty, so the mapping is checked before any value is
        // needed.
        Assert.Contains("Sealed.Size", Assert.Throws<InvalidOperationException>(() => Load<Sealed>("<e />")).Message);
        Assert.Contains("Odd.Size", Assert.Throws<InvalidOperationException>(() => Load<Odd>("<e />")).Message);
    }

    private static T Load<T>(string xml) where T : XmlNodeSerializable<T>, new() => Load<T>(Read(xml));

    private static T Load<T>(XmlElement element) where T : XmlNodeSerializable<T>, new() => new T().Load(element);

    private static XmlElement Read(string xml)
    {
        var document = new XmlDocument();
        document.LoadXml(xml);
        // LoadXml throws on a text without a root element, so this is not null here.
        return document.DocumentElement!;
    }

    private static string Save<T>(T record) where T : XmlNodeSerializable<T>
    {
        XmlElement element = new XmlDocument().CreateElement("e");
        record.Save(element);
        return element.OuterXml;
    }

    private enum Mode { Open, Shut }

    private enum Kind { Square, Round }

    /// <summary>
    /// Inherited properties are written before those of the derived class, so "id" and "built" lead
    /// the element.
    /// </summary>
    private abstract class Building
    {
        [Saved("id")]
        public string Id { get; set; } = "new";

        [Saved("built")]
        public DateTime Built { get; init; }
    }

    private sealed class Barn : Building, XmlNodeSerializable<Barn>
    {
        [Saved("mode", AsNumber = true)]
        public Mode Mode { get; init; }

        [Saved("kind")]
        public Kind Kind { get; init; }

        [Saved("cats", SkipDefault = true)]
        public int Cats { get; set; } = 3;

        /// <summary>
        /// Without a name the bag gets no element of its own; its "x" is written straight into the
        /// element of the barn.
        /// </summary>
        [Saved]
        public Bag Own { get; init; } = new();

        [Saved("door")]
        public Bag? Door { get; init; }

        [Saved("bag", In = "stock", InPieces = true)]
        public List<Bag> Stock { get; private set; } = [];

        /// <summary>
        /// Each string becomes a seat element that holds it in the attribute "who". The property is
        /// private, so the mapping reaches non-public members too.
        /// </summary>
        [Saved("seat", Item = "who")]
        private List<string> Seats { get; set; } = [];

        [Saved("step")]
        public Dictionary<string, Step> Steps { get; private set; } = [];

        [Loaded("old_id")]
        private string OldId { get; set; } = "";

        /// <summary>
        /// Runs after the properties are filled, so the old attribute can replace Id here; the next
        /// save then writes it as "id".
        /// </summary>
        public void OnLoaded()
        {
            if (OldId.Length > 0) Id = OldId;
        }
    }

    private sealed class Bag : XmlNodeSerializable<Bag>
    {
        [Saved("x")]
        public int X { get; init; }
    }

    private sealed class Step : XmlNodeSerializable<Step>
    {
        /// <summary>
        /// Read but not written by the step itself: on saving, the "name" attribute comes from the
        /// key in the dictionary.
        /// </summary>
        [Loaded("name")]
        public string Name { get; init; } = "";

        [Saved("done")]
        public bool IsDone { get; init; }
    }

    private sealed class Sealed : XmlNodeSerializable<Sealed>
    {
        [Saved("size")]
        public int Size { get; }
    }

    private sealed class Odd : XmlNodeSerializable<Odd>
    {
        [Saved("size")]
        public object? Size { get; set; }
    }
}
