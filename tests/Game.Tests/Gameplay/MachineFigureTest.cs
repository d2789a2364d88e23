namespace Tillory.Tests.Gameplay;

/// <summary>Looks at the figures of machines. Each of their animations takes half a second, the cow's work a whole one.</summary>
public abstract class MachineFigureTest : KitchenTest
{
    private static readonly FigureData Figure = new()
    {
        Name = "figure", Pictures = [], Bones = [new FigureBone("root", -1, default, default)], Slots = [], Skins = [], DefaultMix = 0, Mixes = [],
        Animations = [.. new[] { "idle", "working", "ready", "pick_up" }.Select(static name => new FigureAnimation
            { Name = name, Duration = .5f, Bones = [], Alphas = [], Pictures = [], Events = [] })],
    };

    private protected static FigureView View() => new Node("Figure").Add(new FigureView { Figure = Figure });

    private protected static string? Shown(FigureView figure) => figure.Player.Current?.Name;
}
