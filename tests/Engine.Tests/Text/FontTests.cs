/*
 * Checks that a font survives writing and reading, and that letters missing in one font are found
 * in another loaded one. Equal quads from both fonts stand for equal fonts.
 */
namespace Tillory.Engine.Tests.Text;

public class FontTests
{
    [Fact]
    public void Font_is_read_as_it_was_written()
    {
        using var stream = new MemoryStream();
        using var writer = new BinaryWriter(stream);
        TestFont.Regular.Write(writer);
        stream.Position = 0;
        // The file holds only the names of the page and the bold font, so the caller finds the
        // objects for them.
        Font font = Font.Read(new BinaryReader(stream), name => name == TestFont.Page.Name ? TestFont.Page : TestFont.Regular.Bold);

        TextLayout layout = TestFont.Layout("AV<b>a</b> 日?");
        TextQuad[] quads = layout.Quads.ToArray();
        layout.Style = layout.Style with { Font = font };
        Assert.Equal(quads, layout.Quads.ToArray());
        // The reader must take exactly what was written, or whatever follows a font in a stream
        // would be misread.
        Assert.Equal(stream.Length, stream.Position);
    }

    [Fact]
    public void A_letter_that_a_font_lacks_comes_from_another_one()
    {
        var greek = new Font([new Glyph('ω', .6f, [new GlyphImage(TestFont.Page, 8, default, default, default)])]) { LineHeight = 1, BaseLine = .2f };
        string file = Path.GetTempFileName();
        using var letters = new MemoryStream();
        greek.Write(new BinaryWriter(letters));
        BundleFile.Write(file, "fonts", [],
            [(AssetKind.Texture, TestFont.Page.Name, PackedPixels.Pack(1, 1, [new byte[4]])), (AssetKind.Font, "Main_Greek", letters.ToArray())]);
        Assets.LoadFile(file);
        // Regular has no link to the Greek font; having it loaded is enough. A letter that no font
        // has gives the sign for a missing one.
        Assert.Equal(('ω', Font.Missing), (TestFont.Regular.Find('ω').Character, TestFont.Regular.Find('ж').Character));
        Assets.Close();
        File.Delete(file);
    }
}
