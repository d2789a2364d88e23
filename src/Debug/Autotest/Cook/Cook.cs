/*
 * Plays a level by choosing one station at a time from what the kitchen looks like now. Play holds
 * back until the reaction time is over and the farmer is idle, Think picks a station, and Tap
 * checks what lies under the finger before it touches. Think works backwards from the orders:
 * Provide and ProvideFood follow a dish to its ingredients until they find a step that can be
 * taken at once, and answer null when there is none. They reserve hands and places in _spokenFor,
 * so that two orders do not count on the same thing. No plan outlives a thought; only _nextThought
 * and _noticed are carried over.
 */
using System.Numerics;

namespace Tillory.Autotest;

/// <summary>
/// Somebody who plays a level. They see what the screen shows, think of what is wanted most, and tap one station after the other.
/// Nothing but taps reaches the game.
/// </summary>
/// <param name="serving">The only thing that anybody gets. Empty for everything.</param>
public sealed class Cook(IFinger finger, Level level, Habits habits, Chance chance, string serving = "")
{
    /// <summary>
    /// Stations are looked up once, when the cook is made, so a cook belongs to one loaded kitchen.
    /// Whether a station is in use can change later and is asked at each choice.
    /// </summary>
    private readonly VisitorPOI[] _seats = Find<VisitorPOI>();
    /// <summary>
    /// Places without a collider are left out because PointOn needs the box to know where to tap.
    /// </summary>
    private readonly ProducingCookingPlace[] _producers = [.. Find<ProducingCookingPlace>().Where(static place => place.Get<BoxCollider>() != null)];
    private readonly MultipleProducingCookingPlace[] _multipleProducers = Find<MultipleProducingCookingPlace>();
    private readonly FoodEmitter[] _sources = Find<FoodEmitter>();
    private readonly CookingPlace[] _machines = Find<CookingPlace>();
    private readonly MultipleCookingPlace[] _pots = Find<MultipleCookingPlace>();
    private readonly AdditiveCookingPlace[] _toppers = Find<AdditiveCookingPlace>();
    private readonly FoodCombiner[] _combiners = Find<FoodCombiner>();
    private readonly FoodExchanger[] _exchangers = Find<FoodExchanger>();
    private readonly FoodTableTray[] _trays = Find<FoodTableTray>();
    private readonly FoodPlaceGroupEmitter[] _emitters = Find<FoodPlaceGroupEmitter>();
    private readonly FoodConveyorStop[] _stops = [.. Find<FoodConveyorStop>().Where(static stop => stop.Get<BoxCollider>() != null)];
    private readonly TrashPlace? _trash = Find<TrashPlace>().FirstOrDefault();

    /// <summary>When each machine that is done will be noticed.</summary>
    private readonly Dictionary<FoodCooking, double> _noticed = [];

    /// <summary>What is in the kitchen already and spoken for in this thought.</summary>
    private readonly HashSet<object> _spokenFor = [];

    /// <summary>What is worth having ready: what is ordered often, and takes many steps.</summary>
    private readonly string[] _favourites = serving.Length > 0 ? [] :
    [
        .. from food in level.CurLevelInfoProvider.CurLevelInfo.Orders.SelectMany(static order => order.Foods)
        group food by food.BaseFoodName into orders
        orderby orders.Count() * CountSteps(level.CurLevelInfoProvider, orders.Key) descending
        select orders.Key,
    ];

    /// <summary>
    /// Drawn once, so a cook is a little quick or slow for as long as it lives. With a Reaction of
    /// .4 and a Form of .1 it lies between .36 and .44 seconds.
    /// </summary>
    private readonly float _reaction = habits.Reaction * (1 + chance.Between(-habits.Form, habits.Form));
    private double _nextThought;

    private Farmer Farmer => level.Farmer;
    private BaseCurLevelInfoProvider Info => level.CurLevelInfoProvider;

    /// <summary>Looks, and perhaps taps. To be called once a frame.</summary>
    public void Play()
    {
        if (Time.Now < _nextThought || !level.FarmManager.IsLevelActive) return;
        // A lesson comes before the cook's own wishes: its tap replaces Think until it is over.
        if (Pupil.IsInLesson)
        {
            _nextThought = Time.Now + _reaction;
            finger.Look();
            Pupil.Tap(finger);
            return;
        }
        // While the farmer is busy the kitchen is about to change, so nothing is decided. The
        // short wait only sets how soon the cook looks again.
        if (Farmer.CurState != Farmer.State.Idle)
        {
            _nextThought = Time.Now + .05;
            return;
        }
        // Set before thinking, so a thought without a result costs the same time. With a reaction
        // of .4, a Wandering of .5 and a share of .5 the pause is .4 * 1.25 = .5 seconds.
        _nextThought = Time.Now + _reaction * (1 + chance.Share() * habits.Wandering);
        if (Think() is { } station) Tap(station);
    }

    private static T[] Find<T>() where T : Component => [.. Scenes.FindAll<T>()];

    /// <summary>
    /// Follows a recipe down to what needs no ingredient. A raw food counts 1 and what is cooked
    /// from it 2; an alias of that with two raw additives counts 2 + 1 + 1 = 4. Recipes must not
    /// run in a circle, or this would not end.
    /// </summary>
    private static int CountSteps(BaseCurLevelInfoProvider info, string name)
    {
        if (info.TryGetAliasInfo(name, out AliasInfo? alias))
            return CountSteps(info, alias.BaseFood) + alias.Additives.Sum(additive => CountSteps(info, additive));
        return 1 + (info.GetFoodInfo(name)?.CookingItem is { Length: > 0 } ingredient ? CountSteps(info, ingredient) : 0);
    }

    /// <summary>Where the player would put a finger to tap this.</summary>
    private static Vector2 PointOn(BaseFarmerPOI station)
    {
        BoxCollider box = station.Get<BoxCollider>()!;
        Vector3 middle = station.Node.ToWorld(new Vector3(box.Offset, 0));
        // The collider stays at the stop while its platform travels, so the point is moved by as
        // much as the platform is away from the stop.
        if (station is FoodConveyorStop stop) middle.X += stop.CurPlatform.Node.Position.X - stop.StopPos.Position.X;
        return Camera.Main!.ToScreen(middle);
    }

    private void Tap(BaseFarmerPOI station)
    {
        finger.Look();
        Vector2 point = PointOn(station);
        Node? there = EventSystem.ObjectAt(point);
        // The cat will move on.
        if (there?.GetAbove<FarmCat>() != null) return;
        // Food on the move is tapped where it is, unless it is between two stops.
        if (station is FoodConveyorStop { CurPlatform.IsMoving: true })
        {
            // Any stop under the point will do here, since moving food may already be over a
            // neighbour's collider.
            if (there?.GetAbove<FoodConveyorStop>() != null) finger.Tap(point);
            return;
        }
        // A covered station would get its taps on something else, thought after thought. The
        // exception names what is in the way instead.
        if (there?.GetAbove<BaseFarmerPOI>() != station)
            throw new InvalidOperationException($"{station.Node.Parent?.Name}/{station.Node.Name} cannot be tapped in the middle: {there?.Name} is there.");
        finger.Tap(point);
    }

    /// <summary>
    /// The order of the returns is the order of importance: serve when it presses, collect what is
    /// finished, serve, take a step towards a missing dish, and only then tidy up or work ahead.
    /// </summary>
    private BaseFarmerPOI? Think()
    {
        // Reservations hold for one thought only. Left standing, they would hide hands and places
        // from all later thoughts.
        _spokenFor.Clear();
        (VisitorPOI Seat, string Name)[] wanted =
        [
            .. from seat in _seats
            where seat.VisitorPlace.IsVisitorActive
            orderby seat.VisitorPlace.Visitor!.WaitTimer
            from slot in seat.VisitorPlace.Visitor!.Slots
            where slot is { IsActive: true, IsLocked: false } && (serving.Length == 0 || slot.FoodName == serving)
            select (seat, slot.FoodName),
        ];
        VisitorPOI? toServe = null;
        var missing = new List<string>();
        // Runs to the end even when a seat is found, because each held dish has to be set against
        // one order. With two equal dishes in hand and three orders for them, the first seat is
        // served and one name stays missing. The guests with the lowest WaitTimer come first.
        foreach ((VisitorPOI seat, string name) in wanted)
        {
            if (HeldDish(dish => Is(dish, name))) toServe ??= seat;
            else missing.Add(name);
        }
        // With a free hand there may be something to bring along, unless somebody is about to leave.
        bool isUrgent = toServe is { } served && served.VisitorPlace.Visitor!.WaitTimer < .35f;
        // The lower the WaitTimer, the more it presses: below .35 the cook serves with one hand
        // still empty.
        if (toServe != null && (Farmer.HandsFull || isUrgent)) return toServe;
        if (Farmer.CanTakeItem && FindFinished(missing) is { } finished) return finished;
        if (toServe != null) return toServe;
        foreach (string name in missing)
            if (Provide(name) is { } station) return station;
        // Reached only when no missing dish allows a step now. Each of these may answer null, and
        // then the cook does nothing until the next thought.
        return SaveFromBurning() ?? MakeRoom(missing) ?? StartIdle() ?? StockTable();
    }

    /// <summary>
    /// Additives must match in number and order: an alias with a, b is not met by a dish with b, a.
    /// A plain food must have none at all.
    /// </summary>
    private bool Is(Dish dish, string name) => dish.BaseFoodStage == FoodStage.Ready && (Info.TryGetAliasInfo(name, out AliasInfo? alias)
        ? alias.BaseFood == dish.BaseFoodName && alias.Additives.SequenceEqual(dish.Additives)
        : dish.BaseFoodName == name && dish.Additives.Count == 0);

    /// <summary>Whether a hand holds such a dish that is not meant for somebody else.</summary>
    private bool HeldDish(Predicate<Dish> match)
    {
        // The reservation stands last in the condition, so a hand that does not match stays free
        // for other orders.
        foreach (FarmerHand hand in (FarmerHand[])[Farmer.LeftHand, Farmer.RightHand])
            if (hand.Dish is { } dish && match(dish) && _spokenFor.Add(hand)) return true;
        return false;
    }

    /// <summary>Something that is wanted as it lies there.</summary>
    private BaseFarmerPOI? FindFinished(List<string> missing)
    {
        // Orders go before places: the first name is looked for everywhere before the second.
        // Nothing is reserved, since the first find ends the thought.
        foreach (string name in missing)
        {
            if (Shelves().FirstOrDefault(shelf => shelf.Place is { HasFood: true, CurFood: { } dish } && Is(dish, name)).Station is { } station) return station;
            // IsNoticed comes first and also starts the clock for a machine that is done, whether
            // or not its dish fits this name.
            if (Places().FirstOrDefault(place => IsNoticed(place) && place.Peek() is { } dish && Is(dish, name)) is { } place) return place;
        }
        return null;
    }

    /// <summary>Where dishes lie that nothing happens to.</summary>
    private IEnumerable<(BaseFarmerPOI Station, FoodPlace Place)> Shelves() =>
    [
        .. _trays.Select(static tray => (tray, tray.FoodPlace)),
        .. _emitters.SelectMany(static emitter => emitter.FoodPlaces.Select(place => (emitter, place))),
        .. _multipleProducers.SelectMany(static machine => machine.FoodPlaces.Select(place => (machine, place))),
        .. _producers.Where(static place => place.SharingProducingCookingPlace != null)
            .Select(static place => (place, place.SharingProducingCookingPlace!.FoodPlace)),
        .. _stops.Where(static stop => stop.IsActiveAndEnabled).Select(static stop => (stop, stop.CurPlatform.FoodPlace)),
    ];

    private IEnumerable<BaseSingleCookingPlace> Places() => [.. _producers, .. _machines, .. _toppers];

    /// <summary>The next step towards a dish, or nothing while it is being made.</summary>
    private BaseFarmerPOI? Provide(string name)
    {
        if (!Info.TryGetAliasInfo(name, out AliasInfo? alias)) return ProvideFood(name);
        // A topper at work counts when its dish plus its own additive gives the alias: a dish with
        // a, in a place that adds b, answers for a, b. It is reserved, so a second order for the
        // same dish is still provided for.
        if (_toppers.Any(place => IsAlmost(place, alias) && _spokenFor.Add(place))) return null;
        foreach (FarmerHand hand in (FarmerHand[])[Farmer.LeftHand, Farmer.RightHand])
        {
            // Only a ready base without foreign additives can still become this dish. The hand is
            // reserved last, once everything else fits.
            if (hand.Dish is not { BaseFoodStage: FoodStage.Ready } dish || dish.BaseFoodName != alias.BaseFood
                || !dish.Additives.All(alias.Additives.Contains) || !_spokenFor.Add(hand))
            {
                continue;
            }
            // The first additive in the alias's order that is not on yet: for a, b, c and a dish
            // with a, that is b.
            string next = alias.Additives.First(additive => !dish.Additives.Contains(additive));
            // A combiner goes before a topper. A topper will also do when it has a dish to give
            // away, since that tap empties it for this one.
            return _combiners.FirstOrDefault(combiner => combiner.CombineFoodName == next && combiner.IsActiveAndEnabled)
                ?? (BaseFarmerPOI?)_toppers.FirstOrDefault(place =>
                    place.AdditiveFoodName == next && place.IsActiveAndEnabled && (place.CanStartCooking || place.CanTakeDish));
        }
        return ProvideFood(alias.BaseFood);
    }

    /// <summary>A machine is putting the last thing onto such a dish.</summary>
    private static bool IsAlmost(AdditiveCookingPlace place, AliasInfo alias) =>
        place is { FoodCooking.IsWorking: true, BaseDish: { } dish } && dish.BaseFoodName == alias.BaseFood
        && alias.Additives.SequenceEqual([.. dish.Additives, place.AdditiveFoodName]);

    /// <summary>
    /// Looks from the nearest to the farthest: lying ready, in a machine, to be started, to be
    /// taken from a source, and at last to be cooked from its ingredient. Null means that there is
    /// nothing to tap now, often because the food is already on its way.
    /// </summary>
    private BaseFarmerPOI? ProvideFood(string food)
    {
        // A full pair of hands gives null here, but the shelf stays reserved, so no second portion
        // is begun for an order that this one will meet.
        if (Shelves().FirstOrDefault(shelf =>
            shelf.Place is { HasFood: true, CurFood: { BaseFoodStage: FoodStage.Ready, Additives.Count: 0 } dish }
                && dish.BaseFoodName == food && _spokenFor.Add(shelf.Place)).Station is { } shelf)
            return Farmer.CanTakeItem ? shelf : null;
        foreach (BaseSingleCookingPlace place in Places())
        {
            if (!place.IsActiveAndEnabled || place.FoodPlace.CurFood is not { Additives.Count: 0 } dish || dish.BaseFoodName != food) continue;
            // Already promised to another order, so the next machine with the same food is tried.
            if (!_spokenFor.Add(place)) continue;
            // Burnt food is fetched as well, since it blocks the machine. Once it is in a hand,
            // MakeRoom sees to it.
            if (place.Peek()?.BaseFoodStage == FoodStage.Overcooked) return Farmer.CanTakeItem ? place : null;
            // A machine gives what is done for what it can use next.
            bool canSwap = Info.GetFoodInfo(food)?.CookingItem is { Length: > 0 } next
                && HeldDish(dish => dish.BaseFoodName == next && dish.Additives.Count == 0);
            // With both hands full the tap still works if one of them holds the raw ingredient,
            // which takes the place of the finished food. Otherwise null makes the cook wait for
            // this machine and not start another.
            return (Farmer.CanTakeItem || canSwap) && place.CanTakeDish && IsNoticed(place) ? place : null;
        }
        if (_producers.FirstOrDefault(place => place.IsActiveAndEnabled && place.FoodName == food
            && place.CanStartCooking && _spokenFor.Add(place)) is { } producer)
        {
            return producer;
        }
        if (_multipleProducers.FirstOrDefault(place => CanStart(place) && place.FoodName == food && _spokenFor.Add(place)) is { } machine) return machine;
        // Sources are not reserved, so several orders in one thought can draw on the same one.
        if (_sources.FirstOrDefault(source => source.IsActiveAndEnabled && source.FoodName == food) is { } source) return Farmer.CanTakeItem ? source : null;
        if (Info.GetFoodInfo(food) is not { CookingItem: { Length: > 0 } ingredient }) return null;
        BaseFarmerPOI? user = _exchangers.FirstOrDefault(exchanger => exchanger.FoodName == food);
        // What somebody else did not want makes room for this.
        user ??= _machines.Where(place => place.IsActiveAndEnabled && place.FilterFoods.Contains(food) && (place.CanStartCooking || place.CanTakeDish))
            .OrderBy(static place => !place.CanStartCooking).FirstOrDefault(_spokenFor.Add);
        // One pot at work on this food is enough for all orders of it: null comes back even if a
        // machine was found above.
        if (_pots.Any(pot => pot.FoodCooking.IsWorking && pot.FoodCooking.CurFoodName == food)) return null;
        user ??= _pots.FirstOrDefault(pot => pot is { IsActiveAndEnabled: true, CanStartCooking: true } && pot.FilterFoods.Contains(food));
        // Without a place to use it, the ingredient is not fetched, for it would only fill a hand.
        if (user == null) return null;
        // Goes one step down the recipe: with the ingredient in hand the user is tapped, without
        // it the same search begins for the ingredient.
        return HeldDish(dish => dish.BaseFoodName == ingredient && dish.Additives.Count == 0) ? user : ProvideFood(ingredient);
    }

    /// <summary>A machine that is done is seen at once, or, now and then, only later.</summary>
    private bool IsNoticed(BaseCookingPlace place)
    {
        FoodCooking cooking = place.FoodCooking;
        // A machine that is not done has nothing to overlook. Its entry is dropped, so that its
        // next dish gets a draw of its own.
        if (cooking.CurCookingStage is not (CookingStage.Ready or CookingStage.Overcooking or CookingStage.Perished))
        {
            _noticed.Remove(cooking);
            return true;
        }
        // Drawn once for each finished dish and kept. A new draw in every thought would soon end
        // any forgetting. If the draw is below Forgetting, the machine is seen only after Oblivion
        // seconds.
        if (!_noticed.TryGetValue(cooking, out double when)) _noticed[cooking] = when = Time.Now + (chance.Next(100) < habits.Forgetting ? habits.Oblivion : 0);
        return Time.Now >= when;
    }

    /// <summary>
    /// Nobody has ordered this food, so it is left alone until it is more than half way to burning
    /// or has perished.
    /// </summary>
    private BaseFarmerPOI? SaveFromBurning() => Farmer.CanTakeItem
        ? Places()
            .FirstOrDefault(place => place.FoodCooking.CanOvercook && place.CanTakeDish && IsNoticed(place)
                && (place.FoodCooking.CurCookingProgress > .5f || place.FoodCooking.CurCookingStage == CookingStage.Perished))
        : null;

    /// <summary>Puts down what nobody wants now, and throws away what nobody will ever want.</summary>
    private BaseFarmerPOI? MakeRoom(List<string> missing)
    {
        bool isBurnt = Farmer.LeftHand.Dish?.BaseFoodStage == FoodStage.Overcooked || Farmer.RightHand.Dish?.BaseFoodStage == FoodStage.Overcooked;
        bool mayTrash = !Info.LevelLimits.Contains(LevelLimitType.NoTrash);
        // Burnt food goes even when the other hand is free. Where the level forbids the trash, it
        // is treated like any other dish below.
        if (isBurnt && mayTrash) return _trash;
        if (!Farmer.HandsFull) return null;
        if (_trays.FirstOrDefault(static tray => tray.IsActiveAndEnabled && tray.FoodPlace.IsFree) is { } tray) return tray;
        // Good food is thrown away only when both hands are full, no tray is free and some order
        // is still unmet.
        return mayTrash && missing.Count > 0 ? _trash : null;
    }

    /// <summary>Whatever works without help can as well work ahead, unless it burns when nobody comes.</summary>
    private BaseFarmerPOI? StartIdle() =>
        _producers.FirstOrDefault(static place => place.IsActiveAndEnabled && !place.FoodCooking.CanOvercook && place.CanStartCooking
            && place.SharingProducingCookingPlace is not { CanTakeDish: true })
        ?? (BaseFarmerPOI?)Array.Find(_multipleProducers, CanStart);

    /// <summary>
    /// A machine that still has a dish to give is not started: a tap is meant either to start it or
    /// to take from it.
    /// </summary>
    private static bool CanStart(MultipleProducingCookingPlace place) => place.IsActiveAndEnabled && place is { CanStartCooking: true, CanTakeDish: false };

    /// <summary>With nothing else to do, dishes are made ready for the guests to come. Nobody risks a burnt pan for that.</summary>
    private BaseFarmerPOI? StockTable()
    {
        // Without a free tray there is nowhere to put the dish, so none is begun.
        if (Info.LevelLimits.Contains(LevelLimitType.NoBurn)
            || _trays.FirstOrDefault(static tray => tray.IsActiveAndEnabled && tray.FoodPlace.IsFree) is not { } free)
        {
            return null;
        }
        // A favourite that already lies on a tray is skipped, so the trays fill with different
        // dishes. A cook with a fixed serving has no favourites and stocks nothing.
        foreach (string name in _favourites.Where(name => !_trays.Any(tray => tray.FoodPlace.CurFood is { } dish && Is(dish, name))))
        {
            // A dish already in hand is put down before another is begun. Hands reserved earlier
            // in this thought do not count, so what is meant for an order stays in hand.
            if (HeldDish(dish => Is(dish, name))) return free;
            if (Provide(name) is { } station) return station;
        }
        return null;
    }
}
