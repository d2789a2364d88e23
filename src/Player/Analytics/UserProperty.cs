namespace Tillory.Analytics;

/// <summary>An event: something about the player that the makers want to know has changed.</summary>
public readonly record struct UserProperty(string Name, object? Value)
{
    public static void Tell(string name, object? value) => EventManager.Fire(new UserProperty(name, value));
}
