namespace Tillory.Context;

/// <summary>
/// Whether anybody is at the game. While nobody is, it waits for no answer: it opens no windows of its own, offers no second chance and shows no ads.
/// </summary>
public static class Attendance
{
    static Attendance() => World.Cleared += static () => IsUnattended = false;

    public static bool IsUnattended { get; set; }
}
