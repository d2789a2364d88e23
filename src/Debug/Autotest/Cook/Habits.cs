namespace Tillory.Autotest;

/// <summary>How well somebody plays. These numbers were settled before the first level was measured and stay as they are.</summary>
/// <param name="Reaction">Seconds from seeing something to tapping it.</param>
/// <param name="Wandering">How much longer that may take, by chance, as a share of it.</param>
/// <param name="Form">How much better or worse a good or bad day is, as a share of the reaction.</param>
/// <param name="Forgetting">How often, of a hundred times, a machine that is done is not noticed for a while.</param>
/// <param name="Oblivion">For how many seconds then.</param>
public sealed record Habits(string Name, float Reaction, float Wandering, float Form, int Forgetting, float Oblivion)
{
    public static readonly Habits Beginner = new("beginner", .7f, .5f, .35f, 12, 6);
    public static readonly Habits Casual = new("casual", .5f, .5f, .35f, 8, 5);
    public static readonly Habits Good = new("good", .35f, .3f, .25f, 2, 3);

    public static IReadOnlyList<Habits> All { get; } = [Beginner, Casual, Good];

    public static Habits Of(string name) =>
        All.FirstOrDefault(habits => habits.Name == name)
            ?? throw new ArgumentException($"Nobody plays like \"{name}\", only {string.Join(", ", All.Select(static habits => habits.Name))}.");
}
