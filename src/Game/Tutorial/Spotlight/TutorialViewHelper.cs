/*
 * Turns a target type and a param into a node of the scene, and the node into a function that
 * tells its position when called. GetTargetCenterGetter asks the TutorialTarget marks first and
 * only then FindObject, which picks a finder by type. GetTractorAffectedProductionsCenterGetters
 * does likewise for the upgrades of the level's farm, with FindTractors as second choice. No
 * result is kept between calls, so the answer depends on what the scene holds at that moment. A
 * finder that comes up empty returns null, often through Tell, which logs the reason.
 */
using System.Numerics;

namespace Tillory.Tutorial;

/// <summary>Finds what a lesson points at. Marked objects come first; most things of a level are found without a mark.</summary>
public static class TutorialViewHelper
{
    /// <summary>Tells where the target of a light is, in world units, also when it moves. Null, after saying so, when there is none.</summary>
    public static Func<Vector2>? GetTargetCenterGetter(TutorialHoleInfo hole) =>
        (TryFindTutorialTarget(hole.Target, hole.TargetParam) ?? FindObject(hole.Target, hole.TargetParam)) is { } target
            ? HoleTarget.GetMiddleGetter(target)
            : null;

    /// <summary>The same for all machines that the shield keeps going in this level. Null without a level.</summary>
    public static List<Func<Vector2>>? GetTractorAffectedProductionsCenterGetters()
    {
        GameState state = GameState.Instance;
        if (state.LevelController.CurLevelId is not { } level)
        {
            Log.TraceError(FarmLogTag.Tutorial, "TutorialViewHelper.GetTractorAffectedProductionsCenterGetters: LevelController.CurLevelId is null");
            return null;
        }
        var getters = new List<Func<Vector2>>();
        // A farm without upgrade infos gives an empty list; only a missing level gives null.
        foreach (UpgradeInfo upgrade in state.FarmController.GetUpgradeInfos(level.FarmName) ?? [])
        {
            if (!IsKeptGoingByShield(upgrade, state.UpgradesController.GetCurUpgradeLevel(level.FarmName, upgrade.Name))) continue;
            // Marks named after the upgrade win over the machine's sign. An upgrade with neither
            // is logged and left out, so the list may lack some machines.
            if ((TryFindAllTutorialTargets(TutorialHoleTargetType.TractorAffectedProduction, upgrade.Name) ?? FindTractors(upgrade.Name)) is { } machines)
                getters.AddRange(machines.Select(static machine => HoleTarget.GetTransformPositionGetter(machine)));
            else
                Log.TraceErrorFormat(
                    FarmLogTag.Tutorial,
                    "TutorialViewHelper.GetTractorAffectedProductionsCenterGetters: can't find tutorial targets for farm '{0}' upgrade '{1}'",
                    level.FarmName, upgrade.Name);
        }
        return getters;
    }

    /// <summary>The first object that is marked so.</summary>
    public static Node? TryFindTutorialTarget(TutorialHoleTargetType type, string param) =>
        TutorialTarget.Instances.FirstOrDefault(target => target.Target == type && target.TargetParam == param)?.Node;

    /// <summary>All objects that are marked so; null when there are none.</summary>
    public static List<Node>? TryFindAllTutorialTargets(TutorialHoleTargetType type, string param)
    {
        List<Node> found = [.. TutorialTarget.Instances.Where(target => target.Target == type && target.TargetParam == param)
            .Select(static target => target.Node)];
        // Null and not an empty list, so that ?? in the caller moves on to FindTractors.
        return found.Count > 0 ? found : null;
    }

    /// <summary>
    /// A negative level never counts. Otherwise the upgrade's own flag is enough, or that of its
    /// current level; if Levels has no entry for the level, only the first can hold.
    /// </summary>
    private static bool IsKeptGoingByShield(UpgradeInfo upgrade, int level) =>
        level >= 0 && (upgrade.IsAffectedByBoosterTractor || upgrade.Levels.GetAtOrDefault(level) is { IsAffectedByBoosterShield: true });

    /// <summary>The sign over a machine that works by itself.</summary>
    private static List<Node>? FindTractors(string upgrade) =>
        Scenes.FindAll<CookingTimer>().Find(timer => timer.TractorViewRoot.ActiveInTree && timer.FoodCooking.UpgradeMachine.UpgradeName == upgrade) is { } sign
            ? [sign.TractorViewRoot]
            : null;

    /// <summary>
    /// Reached only when no mark fits. TrashPlace and VisitorBubble ignore the param; a type
    /// without a finder here can only be found by a mark.
    /// </summary>
    private static Node? FindObject(TutorialHoleTargetType type, string param) => type switch
    {
        TutorialHoleTargetType.CookingPlace => FindMachine<CookingPlace>("CookingPlaces", param, machine => machine.FilterFoods.Contains(param)),
        TutorialHoleTargetType.ProducingCookingPlace => FindMachine<ProducingCookingPlace>("ProducingCookingPlaces", param,
            machine => machine.FoodName == param),
        TutorialHoleTargetType.VisitorOrder => FindOrder(param),
        TutorialHoleTargetType.BurnedFood => FindBurnedFood(param),
        TutorialHoleTargetType.TrashPlace => FirstOrTell(Scenes.FindAll<TrashPlace>(), "TrashPlaces")?.Node,
        TutorialHoleTargetType.VisitorBubble => FindBubble(),
        TutorialHoleTargetType.FarmerTrayFood => FindInHand(param),
        TutorialHoleTargetType.WindowBoosterButton => FindBooster(param),
        TutorialHoleTargetType.MetaShopWindowItem => FindShopItem(type, param),
        _ => Tell("Unsupported HoleTarget '{0}' param '{1}'", type, param),
    };

    /// <summary>
    /// Returns null as a Node, so that a finder can log and give up in one expression, also after
    /// ??.
    /// </summary>
    private static Node? Tell(string format, params ReadOnlySpan<object?> arguments)
    {
        Log.TraceErrorFormat(FarmLogTag.Tutorial, format, arguments);
        return null;
    }

    private static T? FirstOrTell<T>(List<T> found, string what) where T : class
    {
        if (found.Count > 0) return found[0];
        Tell("Can't find any {0} for tutorial", what);
        return null;
    }

    private static Node? FindMachine<T>(string what, string param, Predicate<T> matches) where T : Component
    {
        List<T> machines = Scenes.FindAll<T>();
        if (FirstOrTell(machines, what) is not { } first) return null;
        // An empty param takes the first machine of the kind, any other the first that matches.
        return (param.Length == 0 ? first : machines.Find(matches))?.Node ?? Tell("Can't find CookingPlace for param '{0}' for tutorial", param);
    }

    private static Node? FindBurnedFood(string param)
    {
        List<FoodPlace> places = Scenes.FindAll<FoodPlace>();
        if (FirstOrTell(places, "FoodPlaces") == null) return null;
        // Gives the place, not the dish. An empty param accepts any overcooked dish; otherwise one
        // of another name is passed over.
        return places.Find(place => place.CurFood is { BaseFoodStage: FoodStage.Overcooked } food && (param.Length == 0 || food.BaseFoodName == param))?.Node
            ?? Tell("Can't find burned food for tutorial with param '{0}'", param);
    }

    private static Node? FindBubble()
    {
        // Sleeping bubbles are fetched too, so the search below has to test ActiveInTree itself.
        // If none is open with an active slot, the result is null without a log.
        List<VisitorOrderView> bubbles = Scenes.FindAll<VisitorOrderView>(inactiveToo: true);
        if (bubbles.Count == 0) return Tell("Can't find any VisitorOrderSlotView for tutorial");
        return bubbles.Find(static bubble => bubble.OrderViewRoot.ActiveInTree && bubble.VisitorOrderSlotViews.Exists(static slot => slot.IsActive))?.Node;
    }

    private static Node? FindInHand(string param)
    {
        if (Scenes.Find<Farmer>() is not { } farmer) return null;
        // "Right" and "Left" name a hand, anything else a food. For "Bun" the right hand is taken
        // only if it holds one and the left does not; with a bun in both, or in neither, it is the
        // left.
        bool isRight = param == nameof(FarmerHandType.Right)
            || param != nameof(FarmerHandType.Left) && farmer.LeftHand.Dish?.BaseFoodName != param && farmer.RightHand.Dish?.BaseFoodName == param;
        return FarmerView.GetHandDishView(farmer, isRight ? FarmerHandType.Right : FarmerHandType.Left).Node;
    }

    private static Node? FindBooster(string param)
    {
        List<WindowBoosterButton> buttons = Scenes.FindAll<WindowBoosterButton>();
        // Without a param the recommended booster is meant; if there is none, the result is null
        // without a log.
        if (param.Length == 0) return buttons.Find(static button => button.IsRecommended)?.BoosterIcon.Node;
        // Unknown is refused even when it parses, so no button is searched for it.
        if (!BaseEnumFactory<BoosterType>.TryParse(param, out BoosterType type, BoosterType.Unknown, silent: true) || type == BoosterType.Unknown)
            return Tell("Can't parse target param '{0}' into valid BoosterType", param);
        return buttons.Find(button => button.BoosterType == type)?.BoosterIcon.Node;
    }

    private static Node? FindShopItem(TutorialHoleTargetType type, string param)
    {
        if (Scenes.Find<MetaShopWindow>() is not { } shop) return Tell("No MetaShopWindow active");
        return shop.ObjectItems.FirstOrDefault(item => item.ObjectType == param)?.Node
            ?? Tell("Can't find MetaShopWindowObjectItem for hole type '{0}' parameter '{1}'", type, param);
    }

    private static Node? FindOrder(string param)
    {
        if (Scenes.Find<VisitorPlacesController>() is not { } places) return Tell("Can't find VisitorPlacesController");
        // The first slot will do here, whether active or not, unlike in the search by food below.
        if (param.Length == 0) return FirstOrTell(places.Node.GetAllBelow<VisitorOrderSlotView>(), "VisitorOrderSlotView")?.Node;
        Node seats = places.Node;
        string food = param;
        // "Soup" is searched at all seats, "2,Soup" only at the third, as places count from 0;
        // "1,2,Soup" has three parts and is unreadable.
        string[] parts = param.Split(',', StringSplitOptions.RemoveEmptyEntries);
        if (parts.Length == 2)
        {
            food = parts[1];
            if (!parts[0].TrySafeParseToInt(out int index)) return TellUnreadable(param);
            if (index < 0 || index >= places.VisitorPlaces.Count) return Tell("Invalid visitor place index '{0}'", index);
            if (!places.VisitorPlaces[index].IsVisitorActive) return Tell("No active visitor on visitor place index '{0}'", index);
            // Narrows the search to this seat, so the same food ordered at another is not found.
            seats = places.VisitorPlaces[index].Node;
        }
        else if (parts.Length != 1) return TellUnreadable(param);

        List<VisitorOrderSlotView> slots = seats.GetAllBelow<VisitorOrderSlotView>();
        if (FirstOrTell(slots, "VisitorOrderSlotView") == null) return null;
        return slots.Find(slot => slot.IsActive && slot.FoodName == food)?.Node ?? TellMissing(param);
    }

    private static Node? TellUnreadable(string param)
    {
        Tell("Can't parse tutorial hole event param '{0}'", param);
        // Adds the message of a failed search, so an unreadable param leaves two lines in the log.
        return TellMissing(param);
    }

    private static Node? TellMissing(string param) => Tell("Can't find active VisitorOrderSlotView for param '{0}'", param);
}
