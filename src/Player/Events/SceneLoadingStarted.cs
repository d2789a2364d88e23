namespace Tillory.Events;

public readonly record struct SceneLoadingStarted(SceneName SceneName);
