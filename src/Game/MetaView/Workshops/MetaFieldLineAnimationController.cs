/*
 * Plays one production line as a timeline for three plants and a tractor. Init shows the present
 * state and then listens to the line. While it produces, Grow plans the four figures so that they
 * fit together, and moves them on to the second already reached; otherwise Rest shows an empty row
 * or a waiting harvest. Taking the harvest away plays its disappearance. Update sets the speed in
 * each frame, apart from the pace that a plan gives its players.
 */
namespace Tillory.Common.Meta;

/// <summary>
/// A row of a field: its plants grow and wait until the tractor comes. It makes the harvest of the first one, and mows the others. A row that nobody
/// works on stays as its template has it, empty.
/// </summary>
public sealed class MetaFieldLineAnimationController : GameComponent, IUpdate
{
    private const string Empty = "empty";

    private RuntimeMetaPlacedFactoryState? _field;
    private RuntimeMetaFactoryProductionLineState? _line;

    public required FigureView TractorAnimation { get; init; }

    /// <summary>Three. The first becomes the harvest.</summary>
    [Count(3, true)] public required List<FigureView> Plants { get; init; }

    /// <summary>What plants do until they are ripe.</summary>
    public List<string> Growing { get; init; } = ["grow"];

    /// <summary>What waits for a courier in the end: the plants show how it appears, rests and disappears.</summary>
    public string Harvest { get; init; } = "basket";

    private string HarvestRests => $"{Harvest}_idle";

    public void Init(RuntimeMetaPlacedFactoryState field, RuntimeMetaFactoryProductionLineState line)
    {
        _field = field;
        _line = line;
        Show();
        Listen(line.OnIsProducingChanged, OnIsProducingChanged);
        Listen(line.OutputInternalStorage.OnResourceAmountChanged, OnHarvestChanged);
    }

    /// <summary>Nothing grows where no road leads.</summary>
    public void Update()
    {
        // Before Init there is no field, and the figures run at normal speed.
        float speed = _field is { IsActive: false } ? 0 : MetaController.MetaGameplaySpeed;
        TractorAnimation.TimeScale = speed;
        foreach (FigureView plant in Plants) plant.TimeScale = speed;
    }

    /// <summary>What has grown stays as it is, until the field is lifted.</summary>
    private void OnIsProducingChanged(bool isProducing)
    {
        // A finished plan already ends with the resting harvest and two empty plants, so on a
        // connected field there is nothing to play anew. A field off the grid is shown afresh from
        // what its storage holds.
        if (isProducing || !_field!.IsConnectedToGrid) Show();
    }

    private void Show()
    {
        if (_line!.IsProducing) Grow(_line.ProductionTime, _line.ProductionTimer);
        else Rest(_line.OutputInternalStorage.ResourceAmount);
    }

    private void Rest(int harvest)
    {
        // Other amounts are logged and still shown as a single harvest.
        if (harvest is not (0 or 1))
            Log.TraceErrorFormat(FarmLogTag.Behaviour, this, "Unexpected scenario – '{0}' resource in {1} production line storage", harvest, _field!.Type);
        TractorAnimation.Player.Play(Empty, loop: true);
        Plants[0].Player.Play(harvest == 0 ? Empty : HarvestRests, loop: true);
        Plants[1].Player.Play(Empty, loop: true);
        Plants[2].Player.Play(Empty, loop: true);
    }

    private void Grow(float time, float elapsed)
    {
        FigurePlayer figure = Plants[0].Player;
        // The longest way through the plan: grow, wait for the squash, then mow the last plant.
        // The lengths come from the first plant and are used for the others too, so the plants
        // must agree in them.
        float growing = Growing.Sum(figure.SecondsOf), squash = figure.SecondsOf("squash"), whole = growing + squash + figure.SecondsOf("mow_2");
        // With 6 seconds of growing, 1 of squash and 2 of mowing, the whole is 9. In 20 seconds
        // the plants stand ripe for 11 at speed 1; in 6 seconds they don't wait, and everything
        // runs at 1.5.
        float waiting = Math.Max(0, time - whole), speed = Math.Max(1, whole / time);

        FigurePlan tractor = Begin(TractorAnimation, speed);
        // The tractor stays away until the plants have grown and waited, so its fall begins
        // together with the squash.
        tractor.Repeat(Empty, growing + waiting);
        tractor.Do("fall");
        tractor.Do("work");
        tractor.GoOn(Empty);

        FigurePlan first = Sow(Plants[0], speed, waiting);
        first.Do("squash");
        first.Do($"{Harvest}_appear");
        first.GoOn(HarvestRests);

        Mow(Plants[1], "mow_1");
        Mow(Plants[2], "mow_2");

        // Comes after all steps are queued, since it passes through them. In the example of 20
        // seconds, 12 elapsed seconds land in the ripe stage.
        TractorAnimation.Player.Advance(elapsed);
        foreach (FigureView plant in Plants) plant.Player.Advance(elapsed);

        void Mow(FigureView plant, string mowing)
        {
            // These two wait through the squash as well, and are mown only when the first plant is
            // done.
            FigurePlan plan = Sow(plant, speed, waiting + squash);
            plan.Do(mowing);
            plan.GoOn(Empty);
        }
    }

    private FigurePlan Sow(FigureView plant, float speed, float waiting)
    {
        FigurePlan plan = Begin(plant, speed);
        foreach (string step in Growing) plan.Do(step);
        plan.Repeat("ripe", waiting);
        // The plan is a struct. The copy handed back still holds the waiting time, so the caller's
        // next step queues behind the ripe stage.
        return plan;
    }

    private static FigurePlan Begin(FigureView figure, float speed)
    {
        // Set on the player, because Update overwrites the TimeScale of the view itself in each
        // frame.
        figure.Player.TimeScale = speed;
        return new FigurePlan(figure.Player);
    }

    private void OnHarvestChanged((int Before, int Now) amount)
    {
        // During production the plan of Grow has the figures, and a change in the storage must not
        // cut it short.
        if (_line!.IsProducing) return;
        if (Math.Abs(amount.Now - amount.Before) != 1)
        {
            // Only for the log: "WheatField" becomes "wheat field".
            string field = _field!.Type.Replace("Field", " field").ToLowerInvariant();
            Log.TraceErrorFormat(FarmLogTag.Behaviour, this, "Unexpected scenario: {0} production line resource amount change more that by 1", field);
        }
        else if (amount.Now > amount.Before)
        {
            Log.TraceError(FarmLogTag.Behaviour, this, "Unexpected scenario: view is not prepared to handle returning resource");
        }
        else
        {
            Plants[0].Player.Play($"{Harvest}_disappear");
            Plants[0].Player.Queue(Empty, loop: true);
            Plants[1].Player.Play(Empty, loop: true);
            Plants[2].Player.Play(Empty, loop: true);
        }
    }
}
