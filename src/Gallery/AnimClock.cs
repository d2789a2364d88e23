namespace Tillory.Gallery;

/// <summary>Moves what otherwise goes by the time of a level.</summary>
public sealed class AnimClock : Component, IUpdate
{
    public List<BaseSimpleAnim> Anims { get; set; } = [];

    public void Update() => Anims.ForEach(static anim => anim.UpdateAnim(Time.Delta));
}
