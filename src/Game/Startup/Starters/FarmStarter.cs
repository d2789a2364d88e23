using Tillory.Context;
using Tillory.Engine;

namespace Tillory.Starter;

/// <summary>Begins a level.</summary>
public sealed class FarmStarter : CommonStarter<FarmStarter>
{
    /// <summary>Leads back to the menu.</summary>
    public required Button HomeButton { get; init; }

    protected override void Init()
    {
        InitComponents();
        HomeButton.Clicked += static () => FarmContext.Instance.LoadingService.LoadMainMenu();
    }
}
