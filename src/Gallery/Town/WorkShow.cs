/*
 * Picks the animations of workers and plants from the state of the production lines. OnCreated
 * sorts the figures below the node by the animations they have, and Update then asks the lines
 * each frame.
 */
namespace Tillory.Gallery;

/// <summary>Lets the figures of a workshop work, and the plants of a field grow, while something is made there.</summary>
public sealed class WorkShow : Component, IUpdate
{
    private const float GrowingTime = 8;

    private readonly List<FigureView> _workers = [];
    private readonly List<(RuntimeMetaFactoryProductionLineState Line, FigureView Plant)> _plants = [];

    public required List<RuntimeMetaFactoryProductionLineState> Lines { get; init; }

    public void Update()
    {
        // One busy line is enough to set all the workers to work.
        bool isWorking = Lines.Exists(static line => line.IsProducing);
        foreach (FigureView worker in _workers) Show(worker, isWorking ? "work" : "idle");
        foreach ((RuntimeMetaFactoryProductionLineState line, FigureView plant) in _plants)
        {
            // Stretches the growing over the production: a line of 16 seconds plays at half speed,
            // and at twice the game speed at 1.
            plant.TimeScale = line.IsProducing ? GrowingTime / line.ProductionTime * MetaController.MetaGameplaySpeed : 1;
            Show(plant, line.IsProducing ? "grow" : line.OutputInternalStorage.IsEmpty ? "empty" : "ripe");
        }
    }

    protected override void OnCreated()
    {
        _workers.AddRange(Node.GetAllBelow<FigureView>().Where(static figure => Can(figure, "work") && Can(figure, "idle")));
        // Lines[0] belongs to the node Line_1. A line without such a node simply has no plants.
        for (int i = 0; i < Lines.Count; i++)
            foreach (FigureView plant in Node.Find($"Line_{i + 1}")?.GetAllBelow<FigureView>() ?? [])
                if (Can(plant, "grow")) _plants.Add((Lines[i], plant));
    }

    private static bool Can(FigureView figure, string animation) => figure.Figure?.Animations.Any(known => known.Name == animation) == true;

    private static void Show(FigureView figure, string animation)
    {
        // Starts an animation only when another one is current, so it isn't set back each frame.
        // Growing runs once; the others loop.
        if (figure.Player.Current?.Animation.Name != animation) figure.Player.Play(animation, loop: animation != "grow");
    }
}
