namespace Tillory.Behaviour.Gameplay.Windows;

internal static class ButtonExtensions
{
    /// <summary>Never comes when the button's listeners are removed before.</summary>
    public static Promise NextClick(this Button button)
    {
        var click = new Promise();
        button.Clicked += OnClicked;
        return click;

        void OnClicked()
        {
            button.Clicked -= OnClicked;
            click.Resolve();
        }
    }
}
