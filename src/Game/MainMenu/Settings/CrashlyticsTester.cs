namespace Tillory.MainMenu;

/// <summary>Five taps raise an error on purpose, to see it arrive among the crash reports. Nothing can be tapped while nobody tests that.</summary>
public sealed class CrashlyticsTester : GameComponent
{
    private const int MinClickCount = 5;

    private int _clickCount;

    public required Button Button { get; init; }

    protected override void OnEnabled()
    {
        _clickCount = 0;
        Button.Interactable = GameState.Instance.DefsController.GetFeature(FeatureNames.CrashlyticsTesting);
        Listen(Button, CountClick);
    }

    private void CountClick()
    {
        if (++_clickCount < MinClickCount) return;
        _clickCount = 0;
        Log.TraceException(new Exception("Test exception"));
    }
}
