namespace Tillory.Starter;

/// <summary>Begins a scene that is only there while the next one is made ready.</summary>
public sealed class LoadingStarter : CommonStarter;
