namespace Tillory.Tests;

/// <summary>A kitchen at its busiest: four customers wait with all their wishes open, and twelve machines work. Everybody has time.</summary>
internal static class BusyLevel
{
    private const int Machines = 12, Customers = 4;

    private const string Farm = """
        <root><farm name='America'>
          <common first_spawn='1s' cat_appear_chance='0'><visitors><visitor value='girl'/><visitor value='cowboy'/></visitors></common>
          <upgrades>
            <upgrade name='Cow'><levels><level places='1' time='9h'/></levels></upgrade>
            <upgrade name='TomatoGardenBed'><levels><level places='1' time='9h' food_price='5'/></levels></upgrade>
            <upgrade name='MilletGardenBed'><levels><level places='1' time='9h' food_price='5'/></levels></upgrade>
            <upgrade name='Chicken'><levels><level places='1' time='9h' food_price='5'/></levels></upgrade>
            <upgrade name='Stove'><levels><level places='2' time='9h' overcook_time='4s'/></levels></upgrade>
            <upgrade name='BreadOven'><levels><level places='1' time='9h' overcook_time='4s'/></levels></upgrade>
            <upgrade name='CheeseFactory'><levels><level places='1' time='9h'/></levels></upgrade>
            <upgrade name='TrayTable'><levels><level places='3'/></levels></upgrade>
            <upgrade name='SandwichBoard'/>
            <upgrade name='milk'><levels><level food_price='5'/></levels></upgrade>
            <upgrade name='eggs'><levels><level food_price='5'/></levels></upgrade>
            <upgrade name='bread'><levels><level food_price='5'/></levels></upgrade>
            <upgrade name='cheese'><levels><level food_price='5'/></levels></upgrade>
          </upgrades>
          <foods>
            <food name='tomato' upgrade='TomatoGardenBed'/><food name='milk'/><food name='millet' upgrade='MilletGardenBed'/><food name='egg' upgrade='Chicken'/>
            <food name='bread' cooking_item='millet' base_food='millet'/><food name='fried_egg' cooking_item='egg' base_food='egg' upgrade='eggs'/><food name='cheese' cooking_item='milk' base_food='milk'/>
          </foods>
          <aliases><alias name='sandwich_cheese_tomato' base_food='bread'><food value='cheese'/><food value='tomato'/></alias></aliases>
        </farm></root>
        """;

    private const string Level = """
        <level visitors='99' spawn='1s' wait='9h'><target type='Points' count='9999'/>
          <orders><order><food name='milk'/><food name='fried_egg'/><food name='sandwich_cheese_tomato'/></order></orders>
        </level>
        """;

    public static LevelGame Open()
    {
        var game = new LevelGame(Level, farm: Farm);
        game.Until(() => game.Level.VisitorsManager.ActiveVisitors.Count == Customers);
        while (Scenes.FindAll<FoodCooking>().Count < Machines) AddMachine(game.Level);
        foreach (BaseCookingPlace machine in Scenes.FindAll<BaseCookingPlace>())
            machine.TryStartCookingDish(machine is CookingPlace cooking ? cooking.FilterFoods[0] : ((ProducingCookingPlace)machine).CurFoodName);
        return game;
    }

    private static void AddMachine(Level level)
    {
        Assets.Find<Template>("kitchen_america/TomatoGardenBed")!.Create(level.FarmerGraphicsOrderer!.Node);
        foreach (BaseGameComponent<Level> component in BaseGameComponent<Level>.Instances.ToArray()) component.Init(level);
    }
}
