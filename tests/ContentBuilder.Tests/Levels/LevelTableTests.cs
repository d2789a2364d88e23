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
            2 | 1m 20s | 6.5 or 2 | 36 | Dishes 9 | NoBurn | Superhard | A clock | ~1.5 milk:3 tomato:1
            """);
        Assert.Empty(_files.Build(new ConfigStep()).Problems.Lines());
        using (BundleFile built = _files.Open("resources"))
        {
            XElement[] levels = [.. XElement.Parse(Encoding.UTF8.GetString(built.Read(Assert.Single(built.Entries)))).Descendants("level")];
            Assert.Equal("""
                <level visitors="2" spawn="7s" wait="50s"><target type="Points" count="60" /><orders><order><food name="milk" /></order><order><food name="milk" /><food name="tomato" /></order></orders></level>
                """, levels[0].ToString(SaveOptions.DisableFormatting));
            Assert.Equal("""<level timer="true" time="1m 20s" spawn="6.5s" quiet_spawn="2s" wait="36s" difficulty_grade="Superhard" ad_booster="true" />""",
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
            1 | 0m 0s | 7 | 0 | Point 60 | | hard | Three slips | milk
            3 | 8 guests | 7 | 50 | Points 60 | | | A wrong number | milk
            3 | 8 guests | 7 | 50 | Points 60 | | Too few columns | milk
            welcome: 300 many
            4 | 3 guests | 7 | 50 | Dishes 4 | | | One dish, two dishes, one dish | milk; milk + tomato
            5 | 3 guests | 7 | 50 | Dishes 5 | | | More than they want | milk; milk + tomato
            6 | 3 guests | 7 | 50 | Likes 13 | | | More than they can give | milk
            7 | 1m 20s | 7 or 0.5 | 50 | Dishes 99 | | | Guests come until the time is over | milk
            """);
        Assert.Equal([
            "assets/levels/Hill.txt(1): \"0m 0s\" does not fit \"ends\"; write it like \"8 guests\" or \"1m 20s\"",
            "assets/levels/Hill.txt(1): \"0\" does not fit \"patience\"; write it like \"45\"",
            "assets/levels/Hill.txt(1): \"Point 60\" does not fit \"goal\"; write it like \"Points 60\", \"Likes 30\" or \"Dishes 23\"",
            "assets/levels/Hill.txt(1): \"hard\" does not fit \"grade\"; write it like \"Hard\", \"Superhard\" or nothing",
            "assets/levels/Hill.txt(2): this is level 2, not 3",
            "assets/levels/Hill.txt(3): a level has 9 columns, not 8",
            "assets/levels/Hill.txt(4): write what the first levels pay on top in coins, like \"welcome: 300 200 100\"",
            "assets/levels/Hill.txt(6): nobody can reach Dishes 5 here: 3 guests give 4, and a good goal leaves some to spare",
            "assets/levels/Hill.txt(7): nobody can reach Likes 13 here: 3 guests give 12, and a good goal leaves some to spare"], _files.Build(new ConfigStep()).Problems.Lines());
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
        Assert.Equal(["assets/levels/Hill.txt(3): nobody can order \"mlik\" here: FarmConfig_Hill serves nothing of that name; did you mean \"milk\"?"],
            _files.Build(new ConfigStep()).Problems.Lines());
    }

    [Theory]
    // What a new player has pays for the first repair.
    [InlineData("Hill,1 Wood:1", "Hill,4 Wood:4 Nails:2", ",Wood:2,Wood:2,Nails:2")]
    // No level brings a single piece.
    [InlineData("Hill,1 Wood:2", "Hill,3 Glass:1", "Wood:2,Glass:2,Glass:2,")]
    [InlineData("Hill,1 Wood:1", "Hill,1 Wood:1", "Wood:2,,,")]
    [InlineData("Hill,0 Wood:2", "Hill,4 Nails:1", null)]
    public void Won_levels_bring_what_the_next_repair_takes(string first, string second, string? brought)
    {
        _files.With("configs/Main/FarmsConfig.xml", "<root><farms><farm name='Hill'/></farms></root>")
            .With("configs/Balance/FarmConfig_Hill.xml",
                "<root><farm name='Hill'><upgrades><upgrade name='milk'/></upgrades><foods><food name='milk'/></foods></farm></root>")
            .With("levels/Hill.txt", "welcome: 300 200\n" + string.Join('\n', Enumerable.Range(1, 4)
                .Select(static number => $"{number} | 2 guests | 7 | 50 | Points 6 | | | Milk | milk")))
            .With("configs/Meta/MetaConfig.xml", "<root><collectibles><collectible type='Wood' initial_amount='1'/></collectibles></root>")
            .With("configs/Meta/MetaRestorationConfig.xml", $"<root><objects>{Repair("A", first)}{Repair("B", second)}</objects></root>");
        IReadOnlyList<string> problems = _files.Build(new ConfigStep()).Problems.Lines();
        if (brought == null)
        {
            Assert.Equal(["assets/configs/Meta/MetaRestorationConfig.xml(1): "
                + "no level before this repair can bring its materials: let it come up later"], problems);
            return;
        }
        Assert.Empty(problems);
        using BundleFile built = _files.Open("resources");
        BundleEntry levels = built.Entries.Single(static entry => entry.Name.EndsWith("FarmLevelsConfig_Hill", StringComparison.Ordinal));
        XElement[] rewards = [.. XElement.Parse(Encoding.UTF8.GetString(built.Read(levels))).Descendants("level")];
        Assert.Equal(["300", "200", null, null], rewards.Select(static level => level.Element("reward")?.Attribute("soft")?.Value));
        Assert.Equal(brought, string.Join(',', rewards
            .Select(static level => string.Join(' ', level.Descendants("collectible")
                .Select(static part => $"{part.Attribute("type")!.Value}:{part.Attribute("amount")!.Value}")))));

        static string Repair(string name, string repair) => repair.Split(' ', 2) is [var level, var materials]
            ? $"<object name='{name}'><steps><step name='Repair' unlock_level='{level}' price='0 {materials}'/></steps></object>" : "";
    }
}
