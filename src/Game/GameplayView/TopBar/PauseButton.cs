using Tillory.Engine;
using Tillory.Starter;

namespace Tillory.Behaviour.Gameplay;

/// <summary>Stops the level for as long as the player wants.</summary>
public sealed class PauseButton : BaseFarmComponent
{
    protected override void InitInternal(FarmStarter starter) => Get<Button>()!.Clicked += () => starter.FarmManager.TryShowPauseWindow();
}
