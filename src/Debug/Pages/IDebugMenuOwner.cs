namespace Tillory.Starter.DebugDrawables;

/// <summary>Shows pages.</summary>
public interface IDebugMenuOwner
{
    void Hide();

    /// <summary>Until the task has ended nothing can be pressed.</summary>
    void Run(Task task);
}
