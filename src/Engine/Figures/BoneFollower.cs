using System.Numerics;

namespace Tillory.Engine;

/// <summary>Keeps its object on the joint of a figure's bone. The object does not turn with the bone and keeps its depth.</summary>
public sealed class BoneFollower : Component, ILateUpdate
{
    private string _bone = "";

    public IFigure? Figure { get; set; }

    [BoneName(nameof(Figure))]
    public string Bone
    {
        get => _bone;
        set
        {
            _bone = value;
            if (IsActiveAndEnabled) LateUpdate();
        }
    }

    public void LateUpdate()
    {
        if (Figure is not Component { IsDestroyed: false }) return;
        Vector2 joint = Vector2.Transform(Figure.Player.Bone(_bone).Translation, Figure.Node.World);
        Node.Position = new Vector3(joint, Node.Position.Z);
    }

    // Others may switch it on after this frame's late updates have begun.
    protected internal override void OnEnabled() => LateUpdate();
}
