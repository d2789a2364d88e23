using System.Xml;
using Tillory.Tests.Economy;

namespace Tillory.Tests.Meta;

/// <summary>
/// A small town that lives on bread. Beside its main road, ten cells from 0, 0 along x, stand a house, a field, a mill, a bakery, a market and a café.
/// </summary>
public abstract class TownTest : EconomyTest
{
    /// <summary>A test that needs another town replaces a part of this one.</summary>
    protected const string SmallTown = """
        <root>
          <common npc_speed='1' quest_generate_time='10s' building_ad_skip_time='30m' building_ad_skip_max='2'/>
          <collectibles>
            <collectible type='Wood' price='10' initial_amount='5'/><collectible type='Nails'/><collectible type='Bricks'/>
            <collectible type='Glass'/><collectible type='Paint'/>
          </collectibles>
          <building_skip><step end_time='5m' soft='10'/><last_step soft='50'/></building_skip>
          <regions>
            <region id='Village'><zone><min_coords value='-5, -10'/><max_coords value='20, 10'/></zone></region>
            <region id='Forest' unlockable='false'><zone><min_coords value='-5, 11'/><max_coords value='20, 20'/></zone></region>
          </regions>
          <main_road type='MainRoad'>
            <coords value='0, 0'/><coords value='1, 0'/><coords value='2, 0'/><coords value='3, 0'/><coords value='4, 0'/>
            <coords value='5, 0'/><coords value='6, 0'/><coords value='7, 0'/><coords value='8, 0'/><coords value='9, 0'/>
          </main_road>
          <initial_road type='DirtRoad'/>
          <roads><road type='DirtRoad' category='Road'/><road type='Cobbles' category='Road'/></roads>
          <decors><decor type='Tree' category='Decor'/><decor type='Bench' category='Decor'/></decors>
          <houses><house type='House' category='House' couriers='1'/></houses>
          <factories>
            <factory type='Field' category='RawProduction' couriers='1'>
              <production produce='Wheat' time='2s' output_max_per_line='3'/>
            </factory>
            <factory type='Mill' category='Production' couriers='1'>
              <production produce='Flour' time='2s' output_max_per_line='3'><ingredient name='Wheat' input_max='3'/></production>
            </factory>
            <factory type='Bakery' category='Production' couriers='1'>
              <production produce='Bread' time='2s' output_max_per_line='3'><ingredient name='Flour' input_max='3'/></production>
            </factory>
            <factory type='Cafe' category='Social'>
              <cafe time='5s' places='2'/>
              <order_reward coins_per_order='3' stored_coins_max='100' coins_calc_interval='1m' coins_calc_coef='0.5' offline_max_gain_time='8h'/>
              <production produce='Toast' time='2s' output_max_per_line='3'><ingredient name='Bread' input_max='3'/></production>
            </factory>
          </factories>
          <markets>
            <market type='Market' category='Social'>
              <order_reward coins_per_order='2' stored_coins_max='100' coins_calc_interval='1m' coins_calc_coef='0.5' offline_max_gain_time='8h'/>
              <resource name='Bread' storage_max='5'/>
            </market>
          </markets>
        </root>
        """;

    private const string PlainLevels = "<level buildings='0'/><level buildings='5'/><endless_level buildings='10' buildings_interval='10'/>";

    /// <summary>The room that each thing takes.</summary>
    protected static readonly Dictionary<string, MetaFootprint> Footprints = new[]
    {
        ("Tree", "1 1"), ("Bench", "2 1"), ("House", "2 2"), ("Field", "2 2"), ("Mill", "1 1"), ("Bakery", "2 1"), ("Cafe", "2 2"), ("Market", "2 2"),
        ("Barn", "3 2"), ("Well", "1 1"),
    }.ToDictionary(static item => item.Item1, static item => new MetaFootprint(GridArea.TryParse(item.Item2, out GridArea? area) ? area : new GridArea()));

    protected TownTest() => EmbedTown();

    protected static MetaController Town => GameState.Instance.MetaController;
    protected static RuntimeMetaGridState Grid => Town.RuntimeMetaGridState!;
    protected static RuntimeMetaPlacedHouseState House => Find<RuntimeMetaPlacedHouseState>("House");
    protected static RuntimeMetaPlacedFactoryState Field => Find<RuntimeMetaPlacedFactoryState>("Field");
    protected static RuntimeMetaPlacedFactoryState Mill => Find<RuntimeMetaPlacedFactoryState>("Mill");
    protected static RuntimeMetaPlacedFactoryState Bakery => Find<RuntimeMetaPlacedFactoryState>("Bakery");
    protected static RuntimeMetaPlacedFactoryState Cafe => Find<RuntimeMetaPlacedFactoryState>("Cafe");
    protected static RuntimeMetaPlacedMarketState Market => Find<RuntimeMetaPlacedMarketState>("Market");

    /// <summary>Takes effect when the town is opened next.</summary>
    /// <param name="restoration">The old buildings. Landmarks called Barn and Well have a footprint.</param>
    /// <param name="wishes">What the houses want.</param>
    /// <param name="features">Beside the town itself.</param>
    protected static void EmbedTown(string town = SmallTown, string restoration = "", string wishes = "<resource name='Bread' order_weight='1'/>",
        string features = "MetaCaching MetaMirror", string levels = PlainLevels) => EmbedGame(more:
    [
        ("Configs/Features/FeaturesConfig", $"<root><features>{
            string.Concat($"Meta {features}".Split(' ').Select(static name => $"<feature name='{name}' value='true'/>"))}</features></root>"),
        ("Configs/Main/AchievementsConfig", """
            <root><achievements>
              <achievement type="MetaBuildingsBuilt" target_value="3"/><achievement type="MetaMainHouseFullyRestored"/>
              <achievement type="MetaBakeryBuilt"/><achievement type="MetaBetaMarketBuilt"/>
            </achievements></root>
            """),
        ("Configs/Meta/MetaConfig", town),
        ("Configs/Meta/MetaQuestsConfig", $"<root><levels><level unlock_level='America,0'><resources>{wishes}</resources></level></levels></root>"),
        ("Configs/Meta/MetaRestorationConfig", $"<root><objects>{restoration}</objects></root>"),
        ("Configs/Meta/MetaFarmLevelsConfig", $"<root>{levels}</root>"),
    ]);

    /// <summary>The player opens the game with its town as it was saved. A new one has nothing but its main road.</summary>
    /// <param name="saved">What the saved game says of the town. Null for what was saved last.</param>
    protected void OpenTown(string? saved = null)
    {
        Open();
        if (saved != null) Town.Load(ReadXml($"<meta>{saved}</meta>"));
        Town.Chance = new Chance(1);
        Town.CreateRuntimeState(Footprints);
    }

    /// <summary>As <see cref="OpenTown"/>, with all that makes bread, sells it and wants it.</summary>
    protected void OpenBuiltTown()
    {
        OpenTown();
        Build("House", 1, 1);
        Build("Field", 0, -2);
        Build("Mill", 3, -1);
        Build("Bakery", 5, -1);
        Build("Market", 5, 1);
        Build("Cafe", 8, 1);
    }

    /// <summary>The player closes the game and opens it again at once.</summary>
    protected void ReopenTown()
    {
        GameState.Instance.Save();
        OpenTown();
    }

    /// <summary>New configs come while the town lives.</summary>
    protected static void RefreshTown(string town = SmallTown)
    {
        FarmContext.Instance.ConfigsLoader.UnloadAllConfigs();
        EmbedTown(town);
        Assets.Open(AppPaths.Data);
        GameState.Instance.TryRefreshConfigs();
    }

    /// <summary>The town goes on for this long, frame by frame.</summary>
    protected void Live(float seconds)
    {
        for (float left = seconds; left > 0.001f; left -= 0.1f)
        {
            Clock.Now += TimeSpan.FromSeconds(0.1);
            Step();
        }
    }

    /// <summary>The player puts something new into the town.</summary>
    protected static BaseRuntimeMetaPlacedObjectState Build(string type, int x, int y, bool isFlipped = false)
    {
        BaseRuntimeMetaPlacedObjectState state = Grid.CreateNewPlacedObjectState(type, new GridCoords(x, y))!;
        state.IsFlipped = isFlipped;
        Grid.OnPlacedObjectPlaced(state);
        Grid.FinishStateModifying();
        return state;
    }

    /// <summary>The player lays a road.</summary>
    protected static void BuildRoad(params (int X, int Y)[] cells)
    {
        Grid.CreateOrUpdatePlacedRoadStates("DirtRoad", [.. cells.Select(static cell => new GridCoords(cell.X, cell.Y))]);
        Grid.FinishStateModifying();
    }

    /// <summary>All that stands in the town, but for the main road as every town has it.</summary>
    protected static string Describe() => string.Join(", ", Grid.PlacedStates.Values.Where(static state => state.Type != "MainRoad")
        .Select(static state => $"{state.Type} {state.Coords}{(state is BaseRuntimeMetaPlacedObjectState { IsFlipped: true } ? " flipped" : "")}"));

    protected static XmlElement ReadXml(string text)
    {
        var document = new XmlDocument();
        document.LoadXml(text);
        return document.DocumentElement!;
    }

    /// <summary>The first of its type.</summary>
    protected static T Find<T>(string type) where T : BaseRuntimeMetaPlacedEntityState =>
        Grid.PlacedStates.Values.OfType<T>().First(state => state.Type == type);
}
