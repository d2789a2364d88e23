namespace Tillory.Behaviour.Gameplay.Windows;

/// <summary>Explains the boosters. It covers the window that it belongs to.</summary>
public sealed class BoostersHelpScreen : GameComponent
{
    /// <summary>Each of them closes it; one fills the whole screen.</summary>
    public required List<Button> HideButtons { get; init; }

    /// <summary>The rest of the window, which is not seen meanwhile.</summary>
    public required CanvasGroup Covered { get; init; }

    /// <summary>Where the explanations stand, one below the other.</summary>
    public required Node Rows { get; init; }

    public required Template Row { get; init; }

    public bool IsShown => Node.Active;

    public void Show(BoostersController boosters, SpriteSetupController sprites)
    {
        if (Rows.Children.Count == 0)
        {
            foreach (BoosterInfo booster in boosters.GetBoosterInfos())
                Row.Create<BoosterHelpRow>(Rows)!.Init(booster.BoosterType, sprites.SharedSpriteSetup!);
        }
        Node.Active = true;
        Covered.Alpha = 0;
        EventManager.Fire(new BoostersHelpScreenShown());
    }

    public void Hide()
    {
        Node.Active = false;
        Covered.Alpha = 1;
        EventManager.Fire(new BoostersHelpScreenHidden());
    }

    protected override void OnCreated() => HideButtons.ForEach(button => button.Clicked += Hide);
}
