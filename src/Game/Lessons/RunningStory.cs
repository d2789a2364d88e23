namespace Tillory.Tutorial;

/// <summary>For all who keep still while the characters talk.</summary>
public static class RunningStory
{
    static RunningStory() => World.Cleared += static () => IsActive = false;

    public static bool IsActive { get; set; }
}
