namespace Tillory.Behaviour.Gameplay;

/// <summary>Follows the work of a machine.</summary>
public interface ICookingListener
{
    void OnCookingStageChanged(CookingStage stage);

    /// <param name="progress">From 0 to 1, anew for each stage.</param>
    void OnCookingProgressChanged(float progress) { }
}
