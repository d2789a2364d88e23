namespace Tillory.Utils.DebugGUI;

/// <summary>Draws the tools of the open scene, and those that may be wanted anywhere. All of them can hide for a clean picture.</summary>
public sealed class DebugGuiController : SingleBehaviour<DebugGuiController>, IDrawGui
{
    private const double PhotoTime = 30;

    private readonly IDebugDrawable _everywhere = new EverywhereDebugDrawable();
    private IDebugDrawable? _currentDrawable;
    private bool _isActive = true;

    public event Action<bool>? OnIsActiveChanged;

    public bool IsActive
    {
        get => _isActive;
        set
        {
            _isActive = value;
            OnIsActiveChanged?.Invoke(value);
        }
    }

    public void SetDrawable(IDebugDrawable? drawable) => _currentDrawable = drawable;

    /// <summary>For a while nothing but the game is seen.</summary>
    public void DisableTemporarily() => HideForPhoto().Forget(this);

    void IDrawGui.DrawGui()
    {
        DebugBlock.Uncover();
        if (!IsActive) return;
        _everywhere.Draw();
        _currentDrawable?.Draw();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        new Node(nameof(DebugBlock), Node).Add<DebugBlock>();
    }

    private async Task HideForPhoto()
    {
        IsActive = false;
        await Frames.Delay(PhotoTime);
        IsActive = true;
    }
}
