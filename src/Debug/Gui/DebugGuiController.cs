namespace Tillory.Utils.DebugGUI;

/// <summary>Draws the tools of the open scene, and those that may be wanted anywhere. All of them can hide for a clean picture.</summary>
public sealed class DebugGuiController : SingleBehaviour<DebugGuiController>, IDrawGui
{
    private const double PhotoTime = 30;

    private IDebugDrawable[] _drawables = [];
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

    public void SetDrawables(params IDebugDrawable[] drawables) => _drawables = drawables;

    /// <summary>For a while nothing but the game is seen.</summary>
    public void DisableTemporarily() => HideForPhoto().Forget(this);

    void IDrawGui.DrawGui()
    {
        DebugBlock.Uncover();
        if (!IsActive) return;
        foreach (IDebugDrawable drawable in _drawables) drawable.Draw();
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
