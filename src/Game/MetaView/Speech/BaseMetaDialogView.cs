using System.Numerics;

namespace Tillory.Common.Meta;

/// <summary>A speech bubble. It grows out of its tail, stays for a while, and shrinks again.</summary>
public abstract class BaseMetaDialogView : GameComponent, IUpdate
{
    /// <summary>The bubble is so much wider than its text.</summary>
    private const float Margin = 120;

    /// <summary>The largest bubble, around the tip of its tail. A longer text takes two lines.</summary>
    private static readonly Rect Largest = new(-34, -6, 720, 221);

    private Motion? _anim;

    /// <summary>Seconds.</summary>
    public float AppearAnimationDuration { get; init; } = 1;

    /// <inheritdoc cref="AppearAnimationDuration"/>
    public float DisappearAnimationDuration { get; init; } = 1;

    /// <summary>What can be seen of it.</summary>
    public required Node Root { get; init; }

    public required LayoutElement RootLayoutElement { get; init; }
    public required Label Text { get; init; }

    public bool IsShowing => _anim != null;

    /// <summary>The part of the world that the largest bubble takes.</summary>
    public Rect Area => Largest.Transform(Node.World);

    public void Update()
    {
        if (_anim is { } anim) anim.Speed = MetaController.MetaGameplaySpeed;
    }

    /// <param name="text">What is said.</param>
    /// <param name="seconds">From the first to the last that is seen.</param>
    public void Show(string text, float seconds)
    {
        if (IsShowing) return;
        Text.Text = text;
        RootLayoutElement.PreferredWidth = Math.Min(Text.PreferredWidth + Margin, Largest.Width);
        Root.LocalScale = Vector2.Zero;
        Root.Active = true;
        _anim = CreateShowAnimation(seconds).OnDone(ForceHide);
    }

    /// <summary>At once.</summary>
    public virtual void ForceHide()
    {
        if (_anim is not { } anim) return;
        _anim = null;
        anim.Kill();
        Root.Active = false;
    }

    /// <summary>From the moment in which the bubble appears until it is hidden again.</summary>
    /// <param name="seconds">How long the bubble itself takes.</param>
    protected virtual Motion CreateShowAnimation(float seconds) => Motion.Sequence(this)
        .Then(Root.ScaleTo(1, AppearAnimationDuration).Eased(Ease.OutBack))
        .Wait(Math.Max(0, seconds - AppearAnimationDuration - DisappearAnimationDuration))
        .Then(Root.ScaleTo(0, DisappearAnimationDuration).Eased(Ease.InBack));
}
