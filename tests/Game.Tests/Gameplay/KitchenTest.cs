using System.Numerics;
using Tillory.Starter;
namespace Tillory.Tests.Gameplay;

/// <summary>
/// A kitchen without pictures: a farmer who stands where he can reach everything, and seats on
/// which customers sit down at once. A frame lasts a tenth of a second.
/// Bread is baked from dough; cheese and tomato can be put on it. Dough costs 1, bread 4 more, cheese 3, a tomato 2, tea 10.
/// </summary>
public abstract class KitchenTest : GameTest
{
    protected const string Orders = "<orders><order><food name='bread'/></order><order><food name='tea'/></order></orders>";

    private const string Farm = """
        <upgrades>
          <upgrade name='dough'><levels><level food_price='1'/></levels></upgrade>
          <upgrade name='bread'><levels><level food_price='4'/></levels></upgrade>
          <upgrade name='cheese'><levels><level food_price='3'/></levels></upgrade>
          <upgrade name='tomato'><levels><level food_price='2'/></levels></upgrade>
          <upgrade name='tea'><levels><level food_price='10'/></levels></upgrade>
          <upgrade name='Oven'><levels><level places='1' time='1s' overcook_time='2s'/></levels></upgrade>
          <upgrade name='Cow' tractor='true'><levels><level places='2' time='1s'/></levels></upgrade>
        </upgrades>
        <foods>
          <food name='dough'/><food name='bread' cooking_item='dough' base_food='dough'/><food name='cheese'/><food name='tomato'/><food name='tea'/>
        </foods>
        <aliases>
          <alias name='toast' base_food='bread'><food value='cheese'/></alias>
          <alias name='sandwich' base_food='bread'><food value='cheese'/><food value='tomato'/></alias>
        </aliases>
        """;

    /// <summary>Where the farmer begins.</summary>
    private protected FarmAStarCell Here { get; private set; } = null!;

    private protected Farmer Farmer { get; private set; } = null!;

    private protected VisitorPlacesController Seats { get; private set; } = null!;

    /// <summary>Is there from the first frame on.</summary>
    private protected Level Level => Starter.Level;

    private protected TestWindows Windows => Starter.Windows;

    private TestStarter Starter { get; set; } = null!;

    /// <summary>Opens a level, which begins with the next frame. Stations that are made until then are part of it.</summary>
    /// <param name="level">Its element in the farm's config.</param>
    private protected void Open(string level = $"<level timer='true' time='9h' spawn='9h' wait='10s'><target type='Points' count='9'/>{Orders}</level>",
        int seats = 2, string farm = Farm, bool hasCat = false, params BoosterType[] boosters)
    {
        Embed(
            ("Configs/Main/FarmsConfig", "<root><farms><farm name='America'/></farms></root>"),
            ("Configs/Main/DefsConfig", """
                <root>
                  <common serve_add='0.25' max_farmer_orders='3' farmer_moving_speed='100' tips_timer_low_value='0.5' tips_max_size='0.5' hard_level_win_soft_reward='100' superhard_level_win_soft_reward='200'
                    instant_cooking_machine_time='0.1s' zen_speed_coefficient='0.5'/>
                  <boosters><booster type='Zen' unlock_level='America,0'/></boosters>
                  <prelevel_recommendations><level type='Points' limit='None' timer='true' booster='Zen'/></prelevel_recommendations>
                  <lives max_lives='5' add_live_time='30m' add_live_amount='1' level_start_cost='1'/>
                  <lose_boosters>
                    <add_customers customers='3'><step price_soft='1'/></add_customers><add_time time='7s'><step price_soft='1'/></add_time><second_chance><step price_soft='1'/></second_chance>
                  </lose_boosters>
                </root>
                """),
            ("Configs/Features/FeaturesConfig", "<root><features><feature name='BoosterSuggestionOnLose' value='true'/></features></root>"),
            ("Configs/Balance/FarmConfig_America", $"<root><farm name='America'><common spawn_block_time='3s' cat_wait_time='5s'/>{farm}</farm></root>"),
            ("Configs/Balance/FarmLevelsConfig_America", $"<root><levels>{level}</levels></root>"));
        File.WriteAllText(PathOf("save.xml"), $"""<root client="35000017" version="25"><farm_cat farm="America" has_cat="{hasCat}"/></root>""");
        GameState state = Start();
        foreach (BoosterType type in boosters) state.BoostersController.AddBooster(type, 1, "test");
        state.LevelController.StartLevel(new LevelId("America", 0),
            boosters.Select(static type => new ActiveLevelBooster(LevelBoosterContextType.Regular, type)), false);
        Here = Cell(0, 0);
        Farmer = MakeFarmer();
        Seats = new Node("Seats").Add(new VisitorPlacesController { VisitorPlaces = [.. Enumerable.Range(0, seats).Select(_ => MakeSeat())] });
        Starter = new Node("Level").Add(new TestStarter
        {
            Farmer = Farmer,
            FarmerStartStop = Here,
            VisitorPlacesController = Seats,
            VisitorsPoolProvider = new Node("Pool").Add<VisitorsPoolProvider>(),
            FarmFoodChainsInfo = new Node("Chains").Add(new FarmFoodChainsInfo { FoodChainInfos = [new FoodChainInfo { Foods = ["dough", "bread"] }] }),
            FarmDishesInfo = new FarmDishesInfo
            {
                DishInfos = [new DishInfo { BaseFood = "bread", Additives = [new AdditiveInfo { Name = "cheese" }, new AdditiveInfo { Name = "tomato" }] }],
            },
            SpriteSetup = new FarmSpriteSetup { FarmName = "America" },
            CameraController = new Node("Camera").Add<FarmCameraController>(),
        });
        for (int i = 0; i < seats * 2; i++)
        {
            var customer = new Node("Customer");
            Starter.VisitorsPoolProvider.Put(customer.Add(new Visitor { VisitorId = $"look {i}" }));
            customer.Add<Feelings>();
        }
    }

    private protected static FarmAStarCell Cell(float x, float y, params List<FarmAStarCell> neighbours)
    {
        FarmAStarCell cell = new Node($"{x} {y}").Add(new FarmAStarCell { Neighbours = neighbours });
        cell.Node.Position = new Vector3(x, y, 0);
        return cell;
    }

    /// <summary>Puts a station beside the farmer. To be done before the level begins.</summary>
    private protected T Place<T>(T station) where T : BaseFarmerPOI
    {
        station.FarmerStops.Add(Here);
        return new Node(typeof(T).Name).Add(station);
    }

    private protected static FoodPlace Plate() => new Node("Plate").Add<FoodPlace>();

    private protected static FoodCooking Machine(string upgrade)
    {
        var node = new Node(upgrade);
        return node.Add(new FoodCooking { UpgradeMachine = node.Add(new UpgradeMachine { UpgradeName = upgrade }) });
    }

    /// <summary>The farmer comes to a station, which stands beside him, and uses it.</summary>
    private protected void Visit(BaseFarmerPOI station)
    {
        Assert.True(Farmer.OnFarmerPOIClick(station));
        Step(0, frames: 2);
    }

    /// <summary>The farmer holds this and nothing else.</summary>
    private protected void Hold(Dish? left, Dish? right = null)
    {
        if (!Farmer.LeftHand.IsEmpty) Farmer.LeftHand.Free();
        if (!Farmer.RightHand.IsEmpty) Farmer.RightHand.Free();
        if (left != null) Farmer.LeftHand.Take(left);
        if (right != null) Farmer.RightHand.Take(right);
    }

    /// <summary>Written as "bread", "raw dough", "burnt bread" or "bread+cheese+tomato"; empty for none.</summary>
    private protected static Dish? Dish(string text)
    {
        if (text.Length == 0) return null;
        FoodStage stage = text.StartsWith("raw ", StringComparison.Ordinal)
            ? FoodStage.Raw
            : text.StartsWith("burnt ", StringComparison.Ordinal) ? FoodStage.Overcooked : FoodStage.Ready;
        string[] foods = text[(text.IndexOf(' ') + 1)..].Split('+');
        return new Dish(foods[0], stage, foods.Skip(1));
    }

    private protected static string Text(Dish? dish) => dish == null ? "" :
        dish.BaseFoodStage switch { FoodStage.Raw => "raw ", FoodStage.Overcooked => "burnt ", _ => "" }
            + string.Join('+', [dish.BaseFoodName, .. dish.Additives]);

    /// <summary>Somebody sits down at the next free seat.</summary>
    private protected Visitor Seat(params IEnumerable<string> foods)
    {
        VisitorPlace place = Seats.VisitorPlaces.First(static place => !place.IsPlaceActive);
        place.Spawn(new LevelOrder(FarmVisitorType.Normal, [.. foods.Select(static food => new LevelOrderFood(food))]));
        return place.Visitor!;
    }

    private static Farmer MakeFarmer()
    {
        var node = new Node("Farmer");
        return node.Add(new Farmer { MovingController = node.Add<FarmerMovingController>() });
    }

    private VisitorPlace MakeSeat()
    {
        var node = new Node("Seat");
        return node.Add(new VisitorPlace
        {
            VisitorViewRoot = new Node("Customers", node), Movement = node.Add<AStarMovementController>(),
            EndPoint = Here, Paths = [new VisitorPath { SpawnPoints = [Here] }],
        });
    }

    private protected sealed class TestStarter : FarmStarter
    {
        public TestWindows Windows { get; } = new();

        protected override IFarmWindows LevelWindows => Windows;
    }

    /// <summary>Windows that a player closes at once. Their names are kept.</summary>
    private protected sealed class TestWindows : IFarmWindows
    {
        public List<string> Opened { get; } = [];
        public bool HasWindows { get; set; }

        /// <summary>Whatever is shown after a loss fails.</summary>
        public bool IsBroken { get; set; }

        public Task TryShowGoalsWindow() => Task.CompletedTask;
        public void TryShowPauseWindow() => Opened.Add("pause");
        public void TryShowPreLoseWindow(LevelLimitType limitLossReason) => Opened.Add($"pre-lose {limitLossReason}");
        public void TryShowWinWindow() => Opened.Add("win");
        public void TryShowReplayWindow(bool preemptively, LevelLimitType limitLossReason, BoosterType enabledBooster) =>
            Opened.Add($"replay {enabledBooster}");

        public void TryShowBuyBoosterWindow(BoosterType boosterType) => Opened.Add($"buy {boosterType}");

        public Task TryShowBoosterSuggestionWindowAsync(Promise<BoosterType> booster)
        {
            Opened.Add("suggestion");
            if (IsBroken) throw new InvalidOperationException("no window");
            booster.Resolve(BoosterType.Zen);
            return Task.CompletedTask;
        }

        public Task TryShowFinishedDeliveriesUpgradesDeliveryWindowAsync()
        {
            Opened.Add("deliveries");
            return Task.CompletedTask;
        }
    }

    /// <summary>Does at once what a figure takes its time for.</summary>
    private protected sealed class Feelings : Component, IUpdate
    {
        private Visitor _visitor = null!;

        public void Update()
        {
            if (_visitor.CurState is Visitor.State.Happy or Visitor.State.FinalAngry) _visitor.Free(_visitor.CurState == Visitor.State.Happy);
        }

        protected override void OnCreated()
        {
            _visitor = Get<Visitor>()!;
            _visitor.OnStateChanged.Subscribe(this, state =>
            {
                if (state == Visitor.State.PreWaiting) _visitor.TryEndPreWaiting();
            });
            foreach (VisitorOrderSlot slot in _visitor.Slots) slot.OnDishApplied.Subscribe(this, _ => _visitor.TryFinish());
        }
    }
}
