/*
 * Turns one production into a day of the pig. Make lets PigDay divide the time, then plans the
 * animations of four figures and, apart from them, a list of walks that says where the pig is. The
 * animations run on their players, while _now is a clock of its own that Update moves at the same
 * pace, so that steps and position stay together. Rest empties the walks, which puts the pig back
 * in its bed. A change to the length of one activity has to reach both the animations and the
 * walks.
 */
using System.Numerics;

namespace Tillory.Common.Meta;

/// <summary>
/// A piece of bacon is a day of the pig: it gets up, eats, drinks, idles while there is work in the barn, and lies down again. As in every workshop
/// the whole day is planned in the morning.
/// </summary>
public sealed class MetaPigBarnAnimationsController : BaseMetaWorkshopView
{
    /// <summary>
    /// Kept in order of their beginning, because PlacePig stops at the first one that is still to
    /// come.
    /// </summary>
    private readonly List<Walk> _walks = [];

    /// <summary>Seconds since the morning.</summary>
    private float _now;

    public required FigureView PigAnimation { get; init; }

    /// <summary>The trough.</summary>
    public required FigureView FoodAnimation { get; init; }

    public required FigureView WaterAnimation { get; init; }
    public required FigureView BarnFrontAnimation { get; init; }

    public required Node PigSleepPosition { get; init; }
    public required Node PigEatPosition { get; init; }
    public required Node PigDrinkPosition { get; init; }

    /// <summary>On its way from the water it goes round here.</summary>
    public required Node PigPreIdlePosition { get; init; }

    public required Node PigIdlePosition { get; init; }

    // Seconds
    public float PigWalkToFoodTime { get; init; } = 1.4f;
    public float PigWalkToWaterTime { get; init; } = 1.7f;
    public float PigWalkToPreIdleTime { get; init; } = 0.6f;
    public float PigWalkToIdleTime { get; init; } = 0.6f;
    public float PigWalkToSleepTime { get; init; } = 0.7f;

    /// <summary>
    /// Made at first use, since the init properties are not set yet when field initializers run.
    /// </summary>
    private FigureView[] Figures => field ??= [PigAnimation, FoodAnimation, WaterAnimation, BarnFrontAnimation];

    public override void Update()
    {
        base.Update();
        // Counts seconds of the plan, not of the screen: at game speed 2 and player speed 1.5, one
        // second moves it by 3. The figures run by the same two factors.
        _now += Time.Delta * MetaController.MetaGameplaySpeed * PigAnimation.Player.TimeScale;
        PlacePig();
    }

    protected override void Rest()
    {
        // Empties the walks, and without walks PlacePig below puts the pig in its bed.
        BeginDay(speed: 1);
        new FigurePlan(PigAnimation.Player).GoOn("sleep");
        new FigurePlan(FoodAnimation.Player).GoOn("empty");
        new FigurePlan(WaterAnimation.Player).GoOn("full");
        new FigurePlan(BarnFrontAnimation.Player).GoOn("idle");
        PlacePig();
    }

    protected override void Make(float time, float elapsed)
    {
        float walks = PigWalkToFoodTime + PigWalkToWaterTime + PigWalkToPreIdleTime + PigWalkToIdleTime + PigWalkToSleepTime;
        // The default walks take 5 seconds. In 20 seconds, too few for the wishes, 15 are left: 3
        // to sleep, 6 to eat, 3 to drink, 3 to idle, at speed 1. In 10 seconds the shortest stays
        // need 6, so the day has 11 and runs at 1.1. A long day only idles longer.
        PigDay day = PigDay.Fit(time, walks, new PigDay(2 * SecondsOf("sleep"), 10 * SecondsOf("eat"), 5 * SecondsOf("drink"), SecondsOf("idle"), 1));
        // The seconds at which eating, drinking and idling begin. In the day of 20 seconds these
        // are 4.4, 12.1 and 16.3; 3 of idling and 0.7 of walking to bed then end it at 20.
        float eats = day.Sleep + PigWalkToFoodTime, drinks = eats + day.Eat + PigWalkToWaterTime;
        float idles = drinks + day.Drink + PigWalkToPreIdleTime + PigWalkToIdleTime;
        // Before the plans, because it clears the walks that PlanWay adds.
        BeginDay(day.Speed);
        PlanPig(day);
        PlanWay(day, eats, drinks, idles);
        PlanBarn(day, eats, drinks, idles);
        CatchUp(elapsed);
    }

    private void BeginDay(float speed)
    {
        _now = 0;
        _walks.Clear();
        // One speed for all four, or the trough would empty while the pig is elsewhere.
        foreach (FigureView figure in Figures) figure.Player.TimeScale = speed;
    }

    private void PlanPig(PigDay day)
    {
        var pig = new FigurePlan(PigAnimation.Player);
        // Getting up belongs to the time of sleep, so the first walk begins just at day.Sleep, as
        // PlanWay has it.
        pig.Repeat("sleep", day.Sleep - SecondsOf("sleep_out"));
        pig.Do("sleep_out");
        Spend(ref pig, "walk", PigWalkToFoodTime);
        Spend(ref pig, "eat", day.Eat);
        Spend(ref pig, "walk", PigWalkToWaterTime);
        Spend(ref pig, "drink", day.Drink);
        // One walk for the legs, though PlanWay makes two of it to lead the pig round the corner.
        Spend(ref pig, "walk", PigWalkToPreIdleTime + PigWalkToIdleTime);
        // Lying down is taken from the idling, so that the pig is asleep when the day ends.
        pig.Repeat("idle", day.Idle - SecondsOf("sleep_in"));
        Spend(ref pig, "walk", PigWalkToSleepTime);
        pig.Do("sleep_in");
        pig.GoOn("sleep");
    }

    private void PlanWay(PigDay day, float eats, float drinks, float idles)
    {
        _walks.Add(new Walk(PigEatPosition, day.Sleep, PigWalkToFoodTime));
        _walks.Add(new Walk(PigDrinkPosition, eats + day.Eat, PigWalkToWaterTime));
        _walks.Add(new Walk(PigPreIdlePosition, drinks + day.Drink, PigWalkToPreIdleTime, Ease.InSine));
        // Begins when the way to the corner ends, which is one leg before the idling.
        _walks.Add(new Walk(PigIdlePosition, idles - PigWalkToIdleTime, PigWalkToIdleTime));
        // Earlier by sleep_in, to match the shortened idling in PlanPig. If lying down takes 1
        // second, the day of 20 has this walk from 18.3 to 19.
        _walks.Add(new Walk(PigSleepPosition, idles + day.Idle - SecondsOf("sleep_in"), PigWalkToSleepTime));
    }

    /// <summary>The trough is filled in the morning, the tub after the pig has drunk.</summary>
    private void PlanBarn(PigDay day, float eats, float drinks, float idles)
    {
        var food = new FigurePlan(FoodAnimation.Player);
        food.Do("refill");
        // The refill has used up part of this time already, so it is taken off. The trough begins
        // to empty when the pig has finished eat_in.
        food.Repeat("full", eats + SecondsOf("eat_in") - FoodAnimation.Player.SecondsOf("refill"));
        // Stretched or hurried to last just as long as the eating between its beginning and end.
        food.Do("reduce", day.Eat - SecondsOf("eat_in") - SecondsOf("eat_out"));
        food.GoOn("empty");

        var water = new FigurePlan(WaterAnimation.Player);
        water.Repeat("full", drinks + SecondsOf("drink_in"));
        water.Do("reduce", day.Drink - SecondsOf("drink_in") - SecondsOf("drink_out"));
        water.Repeat("empty", PigWalkToPreIdleTime + PigWalkToIdleTime);
        water.Do("refill");
        water.GoOn("full");

        // The bacon is there when the day is over. On a short day the work begins while the pig still walks.
        float work = day.Idle + PigWalkToSleepTime - BarnFrontAnimation.Player.SecondsOf("work_in") - BarnFrontAnimation.Player.SecondsOf("work_out");
        var front = new FigurePlan(BarnFrontAnimation.Player);
        // Work is negative when work_in and work_out need more than the time left. If they take 4
        // seconds and 3.7 are left, the barn starts 0.3 before the idling and still ends with the
        // day.
        front.Repeat("idle", idles + Math.Min(0, work));
        front.Do("work_in");
        // Left out when work is negative, and work_out follows at once.
        front.Repeat("work", work);
        front.Do("work_out");
        front.GoOn("idle");
    }

    private void CatchUp(float elapsed)
    {
        // Elapsed seconds become plan seconds: at speed 1.1, 5 of them make 5.5. The players get
        // the plain number below, since they have the speed themselves.
        _now = elapsed * PigAnimation.Player.TimeScale;
        foreach (FigureView figure in Figures) figure.Player.Advance(elapsed);
        PlacePig();
    }

    /// <summary>Begins with something, keeps at it, and stops, all within these seconds.</summary>
    private void Spend(ref FigurePlan pig, string activity, float seconds)
    {
        string begin = $"{activity}_in", end = $"{activity}_out";
        // The plan comes by ref because it is a struct that remembers how long its last step
        // lasts. With a copy, the wait set by the idling would still be there after the walk to
        // bed, and sleep_in would wait for it again.
        pig.Do(begin);
        // Each activity needs three animations, such as walk_in, walk and walk_out. If the first
        // and last fill the time, the middle is skipped.
        pig.Repeat(activity, seconds - SecondsOf(begin) - SecondsOf(end));
        pig.Do(end);
    }

    private float SecondsOf(string animation) => PigAnimation.Player.SecondsOf(animation);

    /// <summary>It looks where it went last. To its bed it comes from where it idles.</summary>
    private void PlacePig()
    {
        Vector3 place = PigSleepPosition.LocalPosition;
        bool isGoingLeft = place.X < PigIdlePosition.LocalPosition.X;
        foreach (Walk walk in _walks)
        {
            // This walk and those after it have not begun.
            if (_now < walk.Begin) break;
            Vector3 end = walk.To.LocalPosition;
            isGoingLeft = end.X < place.X;
            // A finished walk stays at 1 and leaves the pig at its end, where the next one starts.
            // A walk of 1.4 seconds begun at 3 is half done at 3.7.
            float way = Math.Min(1, (_now - walk.Begin) / walk.Seconds);
            place = Vector3.Lerp(place, end, walk.Ease?.At(way) ?? way);
        }
        PigAnimation.Node.LocalPosition = place;
        if (PigAnimation.Player.IsMirrored != isGoingLeft) PigAnimation.Player.IsMirrored = isGoingLeft;
    }

    /// <summary>
    /// Holds no starting place: that is the end of the walk before it, or the bed. Begin and
    /// Seconds are plan seconds, and without an Ease the pace is even.
    /// </summary>
    private readonly record struct Walk(Node To, float Begin, float Seconds, Ease? Ease = null);
}
