/*
 * Checks how XML documents get to a file and back through XmlUtils, with real files in a temporary
 * folder, and what a load reports when the file, its ".bac" backup, the checksum or the XML itself
 * is bad. Most tests arrange files first, by a save, by Put or by plain writing, and then read
 * them through Load, which passes 0 as the checksum and so lets differing contents through. Errors
 * come back in an XmlLoadResult or end in the log, so several tests hold a LogWatch open around
 * their calls. xUnit makes a new instance for each case, which gives each one its own TempFolder.
 */
using System.Xml;
using QN.Utils.Xml.Exceptions;

namespace Tillory.Tests.Xml;

public sealed class XmlDocumentTests : IDisposable
{
    private const string Name = "doc.xml";
    private readonly TempFolder _folder = new();

    public void Dispose() => _folder.Dispose();

    [Theory, InlineData(false), InlineData(true)]
    public void Whatever_a_player_types_loads_again(bool encrypt)
    {
        // All but the tab and the carriage return, which XML itself turns into a blank and a new line.
        string text = string.Concat(Enumerable.Range(1, 0xD7FF).Select(code => (char)code).Except("\t\r")) + "🍅\uFFFE\uFFFF";
        // The characters end at 0xD7FF, right below the surrogates, so none of them is half a
        // pair; the emoji adds one whole pair. The XML comment is there to vanish: only the
        // element "a" may be left when the child nodes are counted.
        XmlDocument document = Parse("<root><!-- gone --><a/></root>");
        document.DocumentElement!.SetAttribute("text", text);
        document.DocumentElement["a"]!.InnerText = text;

        Assert.True(XmlUtils.SaveXmlDocumentToDirectory(document, Name, encrypt, true, _folder.Path).Success);

        XmlElement root = Load(encrypt).Document!.DocumentElement!;
        Assert.Equal((text, text, 1), (root.GetAttribute("text"), root["a"]!.InnerText, root.ChildNodes.Count));
        // TryFromBase64String also returns false when the buffer is too small, so the megabyte has
        // to outsize the decoded file.
        if (encrypt) Assert.True(Convert.TryFromBase64String(File.ReadAllText(_folder[Name]), new byte[1 << 20], out _));
    }

    /// <summary>
    /// Locked is a well-formed file that an open handle refuses to share, so it differs from Broken
    /// in failing before its text can be read.
    /// </summary>
    public enum State { Missing, Good, Broken, Locked }

    /// <summary>
    /// The columns are the main file, the backup, the result, the file that the document came from,
    /// and the main file afterwards. A good backup is written over a missing or broken main file,
    /// while a locked one keeps its text. A broken backup is not copied, but its XML error decides
    /// the result even when the main file is merely missing.
    /// </summary>
    [Theory]
    [InlineData(State.Good, State.Good, XmlLoadResultType.Loaded, "main", State.Good)]
    [InlineData(State.Missing, State.Missing, XmlLoadResultType.NotFound, null, State.Missing)]
    [InlineData(State.Missing, State.Good, XmlLoadResultType.Loaded, "backup", State.Good)]
    [InlineData(State.Broken, State.Good, XmlLoadResultType.Loaded, "backup", State.Good)]
    [InlineData(State.Missing, State.Broken, XmlLoadResultType.InvalidXml, null, State.Missing)]
    [InlineData(State.Broken, State.Missing, XmlLoadResultType.InvalidXml, null, State.Broken)]
    [InlineData(State.Locked, State.Good, XmlLoadResultType.Loaded, "backup", State.Locked)]
    [InlineData(State.Locked, State.Missing, XmlLoadResultType.Failed, null, State.Locked)]
    [InlineData(State.Locked, State.Broken, XmlLoadResultType.InvalidXml, null, State.Locked)]
    public void The_backup_steps_in_when_the_file_cannot_be_used(State main, State backup, XmlLoadResultType expected, string? from, State mainAfterwards)
    {
        using var log = new LogWatch();
        // Put gives null unless the state is Locked, and using accepts null. The block has to end
        // before the main file is read below, or the held handle would make that read fail too.
        using (Put(_folder[Name], "main", main))
        using (Put(_folder[Name + ".bac"], "backup", backup))
        {
            XmlLoadResult result = Load(false);
            Assert.Equal((expected, from), (result.Type, result.Document?.DocumentElement!.GetAttribute("from")));
            Assert.Equal(expected is XmlLoadResultType.Failed or XmlLoadResultType.InvalidXml, result.Exception != null);
            // An error that the caller does not get to see is logged.
            Assert.Equal(main == State.Locked && result.Exception is not IOException, log.Exceptions.Any());
        }
        // Good stands for the text of whichever file supplied the document; Broken and Locked mean
        // that the main file still has what Put wrote.
        string? expectedContent = mainAfterwards switch
        {
            State.Missing => null,
            State.Good => Content(from!, State.Good),
            _ => Content("main", main),
        };
        Assert.Equal(expectedContent, File.Exists(_folder[Name]) ? File.ReadAllText(_folder[Name]) : null);
    }

    [Fact]
    public void A_restored_file_is_on_disk_before_its_backup_may_go()
    {
        var flushed = new List<string>();
        // The event is static and outlives the test, so the handler is taken off again. Two
        // delegates made from the same list and method are equal, which is why the second
        // flushed.Add removes the first.
        DiskFlush.Done += flushed.Add;
        using (Put(_folder[Name + ".bac"], "backup", State.Good)) Assert.True(Load(false).Success);
        DiskFlush.Done -= flushed.Add;
        Assert.Equal([_folder[Name]], flushed);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void An_empty_document_never_replaces_a_good_one(bool encrypt)
    {
        using var log = new LogWatch();
        Assert.True(XmlUtils.SaveXmlDocumentToDirectory(Parse("<root/>"), Name, encrypt, true, _folder.Path).Success);
        Assert.False(XmlUtils.SaveXmlDocumentToDirectory(new XmlDocument(), Name, encrypt, true, _folder.Path).Success);
        Assert.True(Load(encrypt).Success);
        // Single also proves that neither the good save nor the load logged an error.
        Assert.Equal("No root inside XmlDocument in doc.xml", Assert.Single(log.Exceptions).Message);
    }

    [Fact]
    public void A_changed_text_fails_its_checksum()
    {
        string text = $"<root text='{new string('x', 200)}'/>";
        // The checksum is that of the plain text, not of the base64 that is stored.
        uint checksum = HashUtils.Crc32String(text);
        XmlUtils.SaveXmlContentToDirectory(text, Name, true, false, _folder.Path);
        Assert.True(XmlUtils.LoadXmlDocumentFromDirectory(Name, true, checksum, _folder.Path).Success);

        // Swapping "text=" for "test=" keeps the XML well formed and its length the same, so
        // nothing but the checksum can notice.
        XmlUtils.SaveXmlContentToDirectory(text.Replace("text=", "test="), Name, true, false, _folder.Path);
        XmlLoadResult result = XmlUtils.LoadXmlDocumentFromDirectory(Name, true, checksum, _folder.Path);
        Assert.Equal(XmlLoadResultType.Failed, result.Type);
        Assert.Contains($"expectedCrc32: {checksum}, ", Assert.IsType<Crc32MismatchException>(result.Exception).Message);
        // The range 0-100 spans 101 characters. The start of the element up to its quote takes 12
        // of them, which leaves 89 times x.
        Assert.EndsWith($"' content (part of) [0-100]: '<root test='{new string('x', 101 - 12)}...'", result.Exception.Message);
    }

    [Fact]
    public void A_plain_file_still_loads_once_files_are_stored_as_base_64()
    {
        using var log = new LogWatch();
        File.WriteAllText(_folder[Name], "<root/>");
        Assert.True(Load(true).Success);
        // Neither "<" nor "?" is a base64 character, so both files are reported at position 0. The
        // first is then read as plain XML; the second is not XML either, and the load fails.
        File.WriteAllText(_folder[Name], "?PHJvb3QvPg==");
        Assert.False(Load(true).Success);
        Assert.Equal(2, log.Exceptions.Count());
        Assert.All(log.Exceptions, static error => Assert.Contains("Invalid base64 string at 0 ", Assert.IsType<MalformedBase64Exception>(error).Message));
    }

    [Fact]
    public void An_XML_error_quotes_its_place()
    {
        XmlLoadResult result = XmlUtils.TextToXmlDocument("<root>\n  <a/>\n  <b><c></b>\n</root>");
        Assert.Equal(XmlLoadResultType.InvalidXml, result.Type);
        // The place is counted from zero within the faulty line, not within the whole text: 10 is
        // the "b" of the closing tag, and the line's 12 characters give the range 0-11.
        Assert.StartsWith("Invalid XML at 10 in [0-11]: '  <b><c></b>': ", Assert.IsType<MalformedXmlException>(result.Exception).Message);
    }

    /// <summary>
    /// The texts are well formed, so a refusal comes from a limit on depth or on the number of
    /// nodes. In the first row the innermost element is at level 100 and still passes.
    /// </summary>
    [Theory]
    [InlineData(99, 1, XmlLoadResultType.Loaded)]
    [InlineData(300_000, 1, XmlLoadResultType.InvalidXml)]
    [InlineData(1, 1_000_000, XmlLoadResultType.InvalidXml)]
    public void What_no_game_could_work_with_is_no_document(int levels, int boxes, XmlLoadResultType expected)
    {
        string text = string.Concat([.. Enumerable.Repeat("<a>", levels), .. Enumerable.Repeat("<b/>", boxes), .. Enumerable.Repeat("</a>", levels)]);
        Assert.Equal(expected, XmlUtils.TextToXmlDocument(text).Type);
    }

    [Theory]
    [InlineData("Configs/Main/Good", true)]
    [InlineData("Configs/Main/Broken", false)]
    [InlineData("Configs/Main/Missing", false)]
    public void A_document_may_come_with_the_game(string path, bool isThere)
    {
        BundleFile.Write(_folder["resources.bundle"], "resources", [],
        [
            (AssetKind.Text, "Configs/Main/Good", "<root/>"u8.ToArray()),
            (AssetKind.Text, "Configs/Main/Broken", "<root>"u8.ToArray()),
        ]);
        // The bundle has to be complete on disk before it is opened. A broken text and a missing
        // one both end as "not there" instead of throwing.
        Assets.Open(_folder.Path);
        Assert.Equal(isThere, XmlUtils.LoadXmlDocumentFromAssets(path)?.DocumentElement?.Name == "root");
        Assets.Close();
    }

    [Fact]
    public void A_node_tells_where_it_stands()
    {
        XmlDocument document = Parse("<root><levels><level id='5'/></levels></root>");
        Assert.Equal("root.levels.level.@id=5", XmlUtils.GetXmlPath(document.SelectSingleNode("//@id")));
    }

    private static XmlDocument Parse(string xml)
    {
        var document = new XmlDocument();
        document.LoadXml(xml);
        return document;
    }

    /// <summary>
    /// The attribute tells later which file was loaded. Broken lacks just the closing "/&gt;", and
    /// Locked gets the same text as Good.
    /// </summary>
    private static string Content(string from, State state) => state == State.Broken ? $"<root from='{from}'" : $"<root from='{from}'/>";

    /// <summary>
    /// The caller owns the returned stream and has to dispose it to release the lock.
    /// </summary>
    private static FileStream? Put(string path, string from, State state)
    {
        if (state != State.Missing) File.WriteAllText(path, Content(from, state));
        return state == State.Locked ? new FileStream(path, FileMode.Open, FileAccess.ReadWrite, FileShare.None) : null;
    }

    private XmlLoadResult Load(bool encrypt) => XmlUtils.LoadXmlDocumentFromDirectory(Name, encrypt, 0, _folder.Path);
}
