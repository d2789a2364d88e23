namespace Tillory.Ui;

/// <summary>The bar above every scene, as far as the windows have to know it.</summary>
public abstract class BaseCommonUi : GameComponent
{
    public abstract void Init(WindowManager windowManager);

    /// <summary>Each scene has to ask for the bar anew.</summary>
    public abstract void OnSceneLoad(SceneName sceneName);
}
