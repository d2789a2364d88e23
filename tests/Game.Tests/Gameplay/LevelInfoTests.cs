namespace Tillory.Tests.Gameplay;

/// <summary>What a level knows about itself and its kitchen.</summary>
public sealed class LevelInfoTests : KitchenTest
{
    /// <summary>
    /// A food earns what it is made from and its own upgrade on top, and a dish all its foods. Jam has no upgrade of its own and gets dearer with the jars.
    /// </summary>
    [Theory]
    [InlineData("dough", 0, 1)]
    [InlineData("bread", 0, 5)]
    [InlineData("toast", -1, 8)]
    [InlineData("sandwich", -1, 15)]
    [InlineData("jam", 0, 17)]
    [InlineData("honey", -1, -1)]
    [InlineData("honey_toast", -1, -1)]
    [InlineData("nothing", -1, -1)]
    public void Foods_have_levels_and_prices(string name, int level, int price)
    {
        Open(farm: """
            <upgrades>
              <upgrade name='dough'><levels><level food_price='1'/></levels></upgrade><upgrade name='bread'><levels><level food_price='4'/></levels></upgrade>
              <upgrade name='cheese'><levels><level food_price='3'/></levels></upgrade><upgrade name='tomato'><levels><level food_price='7'/></levels></upgrade>
              <upgrade name='jam' food_price='6'/><upgrade name='jars'><levels><level food_price='4'/></levels></upgrade>
              <upgrade name='honey' unlock_level='9'><levels><level food_price='9'/></levels></upgrade>
            </upgrades>
            <foods>
              <food name='dough'/><food name='bread' base_food='dough'/><food name='cheese'/><food name='tomato'/><food name='honey'/>
              <food name='jam' base_food='tomato' add_price_upgrades='jars'/>
            </foods>
            <aliases>
              <alias name='toast' base_food='bread'><food value='cheese'/></alias><alias name='sandwich' base_food='bread'><food value='cheese'/><food value='tomato'/></alias>
              <alias name='honey_toast' base_food='honey'><food value='cheese'/></alias>
            </aliases>
            """);
        Step();
        Assert.Equal((level, price, price),
            (Level.CurLevelInfoProvider.GetCurFoodLevel(name), Level.CurLevelInfoProvider.GetFoodPrice(name), Level.CurLevelInfoProvider.GetFoodPrice(name)));
    }

    [Theory]
    [InlineData("visitors='0' spawn='3s'", 2, 3)]
    [InlineData("visitors='7' spawn='3s'", 7, 3)]
    public void Without_a_number_there_are_as_many_customers_as_orders(string level, int visitors, float firstSpawn)
    {
        Open($"<level {level}><target type='Points' count='1'/>{Orders}</level>");
        Step();
        LevelParameters parameters = Level.CurLevelInfoProvider.LevelParameters;
        Assert.Equal((visitors, firstSpawn, LevelType.Visitors), (parameters.LevelVisitors, parameters.VisitorFirstSpawn.Sec, parameters.LevelType));
    }

    [Theory]
    [InlineData("", 5)]
    [InlineData("difficulty_grade='Hard'", 105)]
    [InlineData("difficulty_grade='Superhard'", 205)]
    public void Hard_levels_earn_more(string difficulty, int soft)
    {
        Open($"<level visitors='1' {difficulty}><target type='Points' count='1'/><reward soft='5'/>{Orders}</level>");
        Step();
        Assert.Equal(soft, Level.CurLevelInfoProvider.GetLevelReward(70).Soft);
        Assert.Equal(5, Level.CurLevelInfoProvider.CurLevelInfo.LevelRewardInfo.Soft);
    }
}
