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
        Font font = Font.Read(new BinaryReader(stream), name => name == TestFont.Page.Name ? TestFont.Page : TestFont.Regular.Bold);

        TextLayout layout = TestFont.Layout("AV<b>a</b> 日?");
        TextQuad[] quads = layout.Quads.ToArray();
        layout.Style = layout.Style with { Font = font };
        Assert.Equal(quads, layout.Quads.ToArray());
        Assert.Equal(stream.Length, stream.Position);
    }
}
