/*
 * Works out how a figure's bones and slots stand at one moment of an animation, and draws them.
 * Take bends the bones from their rest pose by the timelines, mixes in the pose that Keep stored
 * while a blend runs, then builds the matrices and dresses the slots. Draw only reads what the
 * last Take left in Bones and the slots, so Take has to come first.
 */
using System.Numerics;

namespace Tillory.Engine;

/// <summary>How a figure stands at one moment: where its bones are and what its slots show.</summary>
internal sealed class FigurePose
{
    private readonly BonePose[] _bones;
    private readonly BonePose[] _old;

    public FigurePose(FigureData data, FigurePlayer player)
    {
        Data = data;
        _bones = new BonePose[data.Bones.Length];
        _old = new BonePose[data.Bones.Length];
        Bones = new Matrix3x2[data.Bones.Length];
        Slots = Array.ConvertAll(data.Slots, slot => new PosedSlot(player, this, slot));
    }

    public FigureData Data { get; }

    /// <summary>From each bone's space, with its joint at 0 0, to that of the figure's object.</summary>
    public Matrix3x2[] Bones { get; }

    public PosedSlot[] Slots { get; }

    public FigureSkin? Skin { get; set; }

    /// <summary>Remembers the pose as the one from which the next animation comes.</summary>
    public void Keep()
    {
        // These are the bones as last blended, so an animation that starts in the middle of a
        // blend goes on from there without a jump.
        _bones.CopyTo(_old, 0);
        foreach (PosedSlot slot in Slots) slot.OldAlpha = slot.ShownColor.A;
    }

    /// <param name="share">How much of the remembered pose has given way, up to 1.</param>
    public void Take(FigureAnimation animation, float moment, float share, bool isMirrored)
    {
        Array.Fill(_bones, BonePose.Rest);
        foreach (BoneTimeline line in animation.Bones) Bend(ref _bones[line.Bone], line, moment);
        if (share < 1)
            for (int i = 0; i < _bones.Length; i++) _bones[i] = BonePose.Blend(_old[i], _bones[i], share);
        PlaceBones(isMirrored);
        Dress(animation, moment, share);
    }

    public void Draw(DrawList list, in Matrix3x2 world, Color color)
    {
        foreach (PosedSlot slot in Slots)
        {
            if (slot.Shown is not { } sprite || slot.ShownColor.A <= 0) continue;
            // Parts lie where they were drawn in the setup pose, guests hang on the joint.
            Vector2 low = slot.HasGuest ? -sprite.Pivot : -sprite.Pivot - Data.Bones[slot.Bone].Origin;
            // With pivot 0 0 and a bone origin of 10 20, a part's low is -10 -20, and a bone at
            // rest carries it back to 0 0.
            list.AddSprite(sprite, Bones[slot.Bone] * world, new Rect(low.X, low.Y, sprite.Size.X, sprite.Size.Y), (color * slot.ShownColor).Premultiplied);
        }
    }

    private static void Bend(ref BonePose bone, BoneTimeline line, float moment)
    {
        int key = FigureKeys.Find(line.Times, moment, out float share);
        if (line.Channel == BoneChannel.Turn)
        {
            bone.Turn = FigureKeys.Value(line.Values, key, share);
            return;
        }
        var value = new Vector2(line.Values[key * 2], line.Values[key * 2 + 1]);
        // Values holds x and y in turn. The last key has no pair after it, so the next pair is
        // read only for a share above 0. From 10 0 to 20 4, a share of .25 gives 12.5 1.
        if (share > 0) value += (new Vector2(line.Values[key * 2 + 2], line.Values[key * 2 + 3]) - value) * share;
        if (line.Channel == BoneChannel.Move) bone.Move = value;
        else bone.Scale = value;
    }

    private void PlaceBones(bool isMirrored)
    {
        for (int i = 0; i < _bones.Length; i++)
        {
            (float turn, Vector2 move, Vector2 scale) = _bones[i];
            Vector2 at = Data.Bones[i].Offset + move;
            int parent = Data.Bones[i].Parent;
            (float sin, float cos) = turn == 0 ? (0, 1) : MathF.SinCos(turn);
            var local = new Matrix3x2(cos * scale.X, sin * scale.X, -sin * scale.Y, cos * scale.Y, at.X, at.Y);
            // Reads the parent's matrix of this same pass, so parents must stand before their
            // children in Data.Bones. Only bones without a parent are mirrored; the others inherit
            // it.
            if (parent >= 0) local *= Bones[parent];
            else if (isMirrored) local *= Matrix3x2.CreateScale(-1, 1);
            Bones[i] = local;
        }
    }

    private void Dress(FigureAnimation animation, float moment, float share)
    {
        foreach (PosedSlot slot in Slots) slot.Rest();
        // Before a line's first key FindStep gives a negative number, and the slot keeps what Rest
        // gave it, even a guest.
        foreach (PictureTimeline line in animation.Pictures)
            if (FigureKeys.FindStep(line.Times, moment) is >= 0 and int key) Slots[line.Slot].Show(line.Pictures[key]);
        foreach (AlphaTimeline line in animation.Alphas)
        {
            int key = FigureKeys.Find(line.Times, moment, out float way);
            Slots[line.Slot].Fade(FigureKeys.Value(line.Values, key, way));
        }
        if (share >= 1) return;
        // Only alpha blends, pictures switch at once. From 1 to 0, a share of .25 shows .75.
        foreach (PosedSlot slot in Slots) slot.Fade(float.Lerp(slot.OldAlpha, slot.ShownColor.A, share));
    }
}
