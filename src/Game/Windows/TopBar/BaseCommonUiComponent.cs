namespace Tillory.Ui;

/// <summary>A part of the bar above every scene.</summary>
public abstract class BaseCommonUiComponent : BaseUiComponent
{
    /// <summary>Another scene begins: the part waits outside until somebody shows it.</summary>
    public abstract void OnSceneLoad(SceneName sceneName);

    public abstract void OnAnyWindowShownChanged(bool isAnyWindowShown);
}
