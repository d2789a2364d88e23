namespace Tillory.Engine;

/// <summary>
/// All about a moving figure that its copies share. Lengths are units, y grows upwards, 0 0 is the figure's pivot; angles are radians, counter-clockwise.
/// In the setup pose no bone is turned or scaled, and every picture lies where its sprite's pivot puts it: on the figure's pivot.
/// So a slot draws its sprite with the matrix of its bone, after moving it by minus the bone's <see cref="FigureBone.Origin"/>.
/// </summary>
public sealed class FigureData : Asset
{
    private Rect? _reach;

    /// <summary>Parents stand before their children.</summary>
    public required FigureBone[] Bones { get; init; }

    /// <summary>In drawing order, the furthest back first.</summary>
    public required FigureSlot[] Slots { get; init; }

    /// <summary>Everything that a slot can show; slots, skins and timelines count these.</summary>
    public required Sprite[] Pictures { get; init; }

    public required FigureSkin[] Skins { get; init; }

    /// <summary>In the order of the rig file.</summary>
    public required FigureAnimation[] Animations { get; init; }

    /// <summary>Seconds of blending between two animations for which <see cref="Mixes"/> says nothing.</summary>
    public required float DefaultMix { get; init; }

    public required FigureMix[] Mixes { get; init; }

    /// <summary>Where the figure can be seen, from its pivot, in all its animations and mirrored as well.</summary>
    public Rect Reach { get => _reach ??= FigureReach.Measure(this); private init => _reach = value; }

    public float MixBetween(FigureAnimation from, FigureAnimation to)
    {
        foreach (FigureMix mix in Mixes)
            if (Animations[mix.From] == from && Animations[mix.To] == to) return mix.Seconds;
        return DefaultMix;
    }

    public FigureAnimation? FindAnimation(string name) => Array.Find(Animations, animation => animation.Name == name);

    public FigureSkin? FindSkin(string name) => Array.Find(Skins, skin => skin.Name == name);

    /// <summary>The place of a bone in <see cref="Bones"/>, or -1.</summary>
    public int FindBone(string name)
    {
        for (int i = 0; i < Bones.Length; i++)
            if (Bones[i].Name == name) return i;
        return -1;
    }

    /// <summary>The place of a slot in <see cref="Slots"/>, or -1.</summary>
    public int FindSlot(string name) => Array.FindIndex(Slots, slot => slot.Name == name);

    public void Write(BinaryWriter writer)
    {
        writer.WriteList(Pictures, picture => writer.Write(picture.Name));
        writer.WriteList(Bones, bone => { writer.Write(bone.Name); writer.Write(bone.Parent); writer.Write(bone.Offset); writer.Write(bone.Origin); });
        writer.WriteList(Slots, slot => { writer.Write(slot.Name); writer.Write(slot.Bone); writer.Write(slot.Picture); });
        writer.WriteList(Skins, skin => { writer.Write(skin.Name); writer.WriteList(skin.Pictures, writer.Write); });
        writer.WriteList(Animations, animation => Write(writer, animation));
        writer.Write(DefaultMix);
        writer.WriteList(Mixes, mix => { writer.Write(mix.From); writer.Write(mix.To); writer.Write(mix.Seconds); });
        writer.Write(Reach);
    }

    /// <param name="reader">What <see cref="Write(BinaryWriter)"/> wrote.</param>
    /// <param name="find">Gives the sprites of the figure's bundle.</param>
    public static FigureData Read(BinaryReader reader, Func<string, Sprite?> find) => new()
    {
        Pictures = reader.ReadArray(() => reader.ReadString() is var name && find(name) is { } sprite
            ? sprite
            : throw new InvalidDataException($"The part {name} is missing.")),
        Bones = reader.ReadArray(() => new FigureBone(reader.ReadString(), reader.ReadInt32(), reader.ReadVector2(), reader.ReadVector2())),
        Slots = reader.ReadArray(() => new FigureSlot(reader.ReadString(), reader.ReadInt32(), reader.ReadInt32())),
        Skins = reader.ReadArray(() => new FigureSkin(reader.ReadString(), reader.ReadArray(reader.ReadInt32))),
        Animations = reader.ReadArray(() => ReadAnimation(reader)),
        DefaultMix = reader.ReadSingle(),
        Mixes = reader.ReadArray(() => new FigureMix(reader.ReadInt32(), reader.ReadInt32(), reader.ReadSingle())),
        Reach = reader.ReadRect(),
    };

    private static void Write(BinaryWriter writer, FigureAnimation animation)
    {
        writer.Write(animation.Name);
        writer.Write(animation.Duration);
        writer.WriteList(animation.Bones, line =>
        {
            writer.Write(line.Bone);
            writer.Write((byte)line.Channel);
            writer.WriteList(line.Times, writer.Write);
            writer.WriteList(line.Values, writer.Write);
        });
        writer.WriteList(animation.Alphas,
            line => { writer.Write(line.Slot); writer.WriteList(line.Times, writer.Write); writer.WriteList(line.Values, writer.Write); });
        writer.WriteList(animation.Pictures,
            line => { writer.Write(line.Slot); writer.WriteList(line.Times, writer.Write); writer.WriteList(line.Pictures, writer.Write); });
        writer.WriteList(animation.Events, notice => { writer.Write(notice.Time); writer.Write(notice.Name); });
    }

    private static FigureAnimation ReadAnimation(BinaryReader reader) => new()
    {
        Name = reader.ReadString(),
        Duration = reader.ReadSingle(),
        Bones = reader.ReadArray(() => new BoneTimeline(reader.ReadInt32(), (BoneChannel)reader.ReadByte(),
            reader.ReadArray(reader.ReadSingle), reader.ReadArray(reader.ReadSingle))),
        Alphas = reader.ReadArray(() => new AlphaTimeline(reader.ReadInt32(), reader.ReadArray(reader.ReadSingle), reader.ReadArray(reader.ReadSingle))),
        Pictures = reader.ReadArray(() => new PictureTimeline(reader.ReadInt32(), reader.ReadArray(reader.ReadSingle), reader.ReadArray(reader.ReadInt32))),
        Events = reader.ReadArray(() => new FigureEvent(reader.ReadSingle(), reader.ReadString())),
    };
}
