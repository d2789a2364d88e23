using System.Text;
using System.Xml.Linq;

namespace Tillory.ContentBuilder.Tests.Levels;

public sealed class LevelTableTests : IDisposable
{
    private readonly TempAssets _files = new();

    public void Dispose() => _files.Dispose();

    [Fact]
    public void A_line_becomes_a_level_and_measured_goals_are_written_back()
    {
        _files.With("levels/Hill.txt", """
            # Notes stay.
            1 | 2 guests | 7 | 50 | Points 60 | | | Two guests | milk; milk + tomato
            # Here too.
            2 | 1m 20s | 6.5 | 36 | Dishes 9 | NoBurn | Superhard | A clock | ~1.5 milk:3 tomato:1
            """);
        Assert.Empty(_files.Build(new ConfigStep()).Problems.Lines());
        using (BundleFile built = _files.Open("resources"))
        {
            XElement[] levels = [.. XElement.Parse(Encoding.UTF8.GetString(built.Read(Assert.Single(built.Entries)))).Descendants("level")];
            Assert.Equal("""
                <level visitors="2" spawn="7s" wait="50s"><target type="Points" count="60" /><orders><order><food name="milk" /></order><order><food name="milk" /><food name="tomato" /></order></orders></level>
                """, levels[0].ToString(SaveOptions.DisableFormatting));
            Assert.Equal("""<level timer="true" time="1m 20s" spawn="6.5s" wait="36s" difficulty_grade="Superhard" ad_booster="true" />""",
                new XElement("level", levels[1].Attributes()).ToString());
            string[] orders = [.. levels[1].Descendants("order").Select(static order => string.Concat(order.Elements()))];
            Assert.All(orders.Zip(orders.Skip(1)), static pair => Assert.NotEqual(pair.First, pair.Second));
        }

        string path = Path.Combine(_files.Assets, "levels", "Hill.txt"), before = File.ReadAllText(path);
        var table = new LevelTable(path, new Problems(_files.Assets));
        table.Plans[1].GoalCount = 12;
        table.Save();
        Assert.Equal(before.Replace("Dishes 9", "Dishes 12"), File.ReadAllText(path).TrimEnd());
    }

    [Fact]
    public void Faults_are_told_with_the_line_of_the_table()
    {
        _files.With("levels/Hill.txt", """
            1 | 8 guests | 7 | 50 | Point 60 | | hard | Two slips | milk
            3 | 8 guests | 7 | 50 | Points 60 | | | A wrong number | milk
            3 | 8 guests | 7 | 50 | Points 60 | | Too few columns | milk
            """);
        Assert.Equal([
            "assets/levels/Hill.txt(1): \"Point 60\" does not fit \"goal\"; write it like \"Points 60\", \"Likes 30\" or \"Dishes 23\"",
            "assets/levels/Hill.txt(1): \"hard\" does not fit \"grade\"; write it like \"Hard\", \"Superhard\" or nothing",
            "assets/levels/Hill.txt(2): this is level 2, not 3",
            "assets/levels/Hill.txt(3): a level has 9 columns, not 8"], _files.Build(new ConfigStep()).Problems.Lines());
    }

    [Fact]
    public void What_the_kitchen_does_not_have_is_told_with_the_line_of_the_table()
    {
        _files.With("configs/Main/FarmsConfig.xml", "<root><farms><farm name='Hill'/></farms></root>")
            .With("configs/Balance/FarmConfig_Hill.xml",
                "<root><farm name='Hill'><upgrades><upgrade name='milk'/></upgrades><foods><food name='milk'/></foods></farm></root>")
            .With("levels/Hill.txt", """
                # The second guest of level 2 has a slip.
                1 | 2 guests | 7 | 50 | Points 60 | | | Milk | milk; milk
                2 | 2 guests | 7 | 50 | Points 60 | | | Milk | milk; mlik
                """);
        Assert.Equal(["assets/levels/Hill.txt(3): nobody can order \"mlik\" here; did you mean \"milk\"?"],
            _files.Build(new ConfigStep()).Problems.Lines());
    }
}
