using Tillory.Engine;

namespace Tillory.Ui;

/// <summary>The bar above everything that shows lives and money.</summary>
public sealed class CommonUi : Component
{
    public void Init(WindowManager windows) { }

    public void OnSceneLoad(SceneName sceneName) { }
}
