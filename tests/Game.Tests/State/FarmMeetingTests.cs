using System.Xml;
using Tillory.Tests.Economy;
using static Tillory.Core.Controller.FarmVerdict;

namespace Tillory.Tests.State;

public sealed class FarmMeetingTests : EconomyTest
{
    /// <summary>Each row is a player with two machines: what lies on the one that is played now, what the other one has sent, and which of both stays.</summary>
    [Theory]
    [InlineData("The player went on there, and has spent some coins.", "90 coins", "40 coins, grown from the other", GiveWay)]
    [InlineData("The player went on here, and the other machine has sent its old farm late.", "40 coins, grown from the other", "90 coins", Stay)]
    [InlineData("The player has taken an older farm back there.", "level 3", "preferred to the other", GiveWay)]
    [InlineData("The player has taken an older farm back here.", "preferred to the other", "level 3", Stay)]
    [InlineData("The support has brought back what the player had refused.", "preferred to the other", "level 3, mended", GiveWay)]
    [InlineData("The first level was won on an old machine, and the new one has only been opened.", "level 1, another farm", "", GiveWay)]
    [InlineData("The new machine was opened first, and the old one comes with its farm.", "", "level 1, another farm", Stay)]
    [InlineData("A pack was bought on the new machine.", "level 1, another farm, paid", "", Ask)]
    [InlineData("A gift waits on the new machine.", "", "level 1, another farm, gift", Ask)]
    [InlineData("The player began anew on each machine.", "level 3", "another farm", Ask)]
    [InlineData("Both machines went on without a network, that one further.", "900 coins, 5 built", "level 3", GiveWay)]
    [InlineData("Both machines went on without a network, this one further.", "level 3", "900 coins, 5 built", Stay)]
    [InlineData("This one is already on a farm that comes with the next update.", "new farm", "level 3", Ask)]
    [InlineData("That one is already on a farm that comes with the next update.", "level 3", "new farm", Ask)]
    [InlineData("They are as far, and the player has tried more often there.", "", "more tries", GiveWay)]
    [InlineData("They are as far, and the player has tried more often here.", "more tries", "", Stay)]
    [InlineData("The player has tried more often there, but earned more here.", "900 coins", "more tries", Ask)]
    [InlineData("The player has tried more often here, but built more there.", "more tries", "5 built", Ask)]
    public void Of_two_farms_that_meet_one_stays(string story, string here, string there, FarmVerdict verdict)
    {
        EmbedGame(americanLevels: 5);
        Open();
        bool isThereFurther = there.Contains("more tries", StringComparison.Ordinal) || ReadFarm(there).Level > ReadFarm(here).Level;
        Assert.Equal((story, verdict), (story, FarmMeeting.Judge(ReadFarm(here, ReadFarm(there)), ReadFarm(there, ReadFarm(here)), isThereFurther)));
    }

    /// <summary>At level 2, and with 50 coins, where nothing else is said.</summary>
    private static FarmGlance ReadFarm(string facts, FarmGlance? other = null)
    {
        var farm = new XmlDocument();
        farm.LoadXml($"""
            <root changed_externally="{Has("mended")}">
              <progress farm="{(Has("new farm") ? "Mountain" : "America")}" level="{Find("level", 2) - 1}"><farm name="America" progress="1,1,{(Has("more tries") ? 9 : 1)}"/></progress>
              <balance soft="{Find("coins", 50)}"/><upgrades><upgrade level="{Find("built", 0)}"/></upgrades>
              <advertisement first_launch_time="{(Has("another farm") ? 200_000 : 100_000)}"/>
              <shop><payments>{(Has("paid") ? "<payment id='1' product_id='coins'/>" : "")}</payments></shop>
              <reward>{(Has("gift") ? "<pending_reward id='gift'/>" : "")}</reward>
              <player_state exchanged="{(Has("grown from") ? other?.Mark : "")}" rivals="{(Has("preferred to") ? other?.Mark : "")}"/>
            </root>
            """);
        return FarmGlance.Read(farm)!;

        bool Has(string fact) => facts.Contains(fact, StringComparison.Ordinal);

        int Find(string what, int other) =>
            Array.Find(facts.Split(", "), fact => fact.Contains(what, StringComparison.Ordinal) && fact.Any(char.IsDigit)) is { } fact
                ? int.Parse(string.Concat(fact.Where(char.IsDigit)), null)
                : other;
    }
}
