using System.Numerics;
using Newtonsoft.Json.Linq;

namespace Tillory.ContentBuilder;

/// <summary>Reads a figure's rig file (assets/art/STYLE.md describes it), and turns its axes and angles into those of the game.</summary>
public sealed class RigReader
{
    private readonly RigFile _file;
    private readonly SvgPicture _art;
    private readonly List<string> _parts = [];
    private FigureBone[] _bones = [];
    private FigureSlot[] _slots = [];

    private RigReader(RigFile file, SvgPicture art)
    {
        _file = file;
        _art = art;
    }

    /// <summary>None after reporting that the file or its picture is missing or broken.</summary>
    /// <param name="pictures">The pictures of the rig's folder, by their paths.</param>
    public static Rig? Load(string file, string name, IReadOnlyDictionary<string, SvgPicture> pictures, Problems problems)
    {
        var rigFile = new RigFile(file, problems);
        if (rigFile.Load() is not { } root) return null;
        string artName = rigFile.Text(root, "art"), folder = Path.GetDirectoryName(file)!;
        if (pictures.TryGetValue(Path.Combine(folder, artName), out SvgPicture? art)) return new RigReader(rigFile, art).Read(name, root);
        // A picture that is there but broken has been reported already.
        if (!File.Exists(Path.Combine(folder, artName)))
            problems.Unknown(file, 1, $"there is no picture \"{artName}\"", artName,
                pictures.Keys.Where(path => Path.GetDirectoryName(path) == folder).Select(path => Path.GetFileName(path)));
        return null;
    }

    private Rig Read(string name, JObject root)
    {
        _file.Fields(root, "art", "bones", "slots", "skins", "mixes", "animations");
        _bones = ReadBones(root["bones"]);
        _slots = [.. _file.List(root["slots"]).Select(ReadSlot)];
        ReportDoubles(root["slots"], "slot", _slots.Select(slot => slot.Name));
        FigureAnimation[] animations = [.. _file.Object(root["animations"]).Properties().Select(ReadAnimation)];
        (string Name, Dictionary<int, int> Swaps)[] swaps = [.. _file.Object(root["skins"]).Properties().Select(ReadSkin)];
        FigureSkin[] skins = [.. swaps.Select(skin => new FigureSkin(skin.Name,
            [.. Enumerable.Range(0, _parts.Count).Select(part => skin.Swaps.GetValueOrDefault(part, part))]))];
        JObject mixes = _file.Object(root["mixes"]);
        float defaultMix = _file.Number(mixes["default"], 0);
        FigureMix[] pairs = [.. mixes.Properties()
            .Where(mix => mix.Name != "default")
            .Select(mix => ReadMix(mix, [.. animations.Select(animation => animation.Name)]))];

        return new Rig(name, _art, _parts, _file.IsFaulty, pictures => new FigureData
        {
            Name = name, Pictures = pictures, Bones = _bones, Slots = _slots, Skins = skins, Animations = animations, DefaultMix = defaultMix, Mixes = pairs,
        });
    }

    private FigureBone[] ReadBones(JToken? token)
    {
        JObject[] sources = [.. _file.List(token).Select(bone => _file.Fields(bone, "name", "parent", "at"))];
        string[] names = [.. sources.Select(source => _file.Text(source, "name"))];
        ReportDoubles(token, "bone", names);
        int[] parents = [.. sources.Select(source => source["parent"] == null ? -1 : _file.IndexOf(source, "bone", _file.Text(source, "parent"), names))];
        Vector2[] origins = [.. sources.Select(source => _file.Numbers(source["at"], 2, source) is var at
            ? new Vector2(at[0] - _art.Pivot.X, _art.Pivot.Y - at[1])
            : default)];

        List<int> order = [];
        while (order.Count < sources.Length)
        {
            int[] ready = [.. Enumerable.Range(0, sources.Length).Where(bone => !order.Contains(bone) && (parents[bone] < 0 || order.Contains(parents[bone])))];
            if (ready.Length == 0)
            {
                int stuck = Enumerable.Range(0, sources.Length).First(bone => !order.Contains(bone));
                _file.Add(sources[stuck], $"the bone \"{names[stuck]}\" hangs on itself through its parents");
                parents[stuck] = -1;
            }
            order.AddRange(ready);
        }
        return [.. order.Select(bone => new FigureBone(names[bone], order.IndexOf(parents[bone]),
            origins[bone] - (parents[bone] < 0 ? default : origins[parents[bone]]), origins[bone]))];
    }

    private FigureSlot ReadSlot(JToken token)
    {
        JObject source = _file.Fields(token, "name", "bone", "picture");
        string name = _file.Text(source, "name");
        return new FigureSlot(name, BoneOf(source, _file.Text(source, "bone")), PartOf(source["picture"] ?? source, _file.Text(source, "picture", name)));
    }

    private (string, Dictionary<int, int>) ReadSkin(JProperty skin)
    {
        Dictionary<int, int> swaps = [];
        foreach (JProperty swap in _file.Object(skin.Value).Properties()) swaps[PartOf(swap, swap.Name)] = PartOf(swap, swap.Value.ToString());
        return (skin.Name, swaps);
    }

    private FigureMix ReadMix(JProperty mix, string[] animations)
    {
        string[] pair = mix.Name.Split(' ');
        if (pair.Length != 2)
        {
            _file.Add(mix, $"\"{mix.Name}\" must be \"default\" or two animations, \"FROM TO\"");
            return new FigureMix(0, 0, 0);
        }
        return new FigureMix(_file.IndexOf(mix, "animation", pair[0], animations),
            _file.IndexOf(mix, "animation", pair[1], animations), _file.Number(mix.Value, 0));
    }

    private FigureAnimation ReadAnimation(JProperty property)
    {
        JObject source = _file.Fields(property.Value, "duration", "openEnd", "bones", "slots", "events");
        float duration = _file.Number(source["duration"], 0);
        if (duration <= 0) _file.Add(property, $"the animation \"{property.Name}\" needs a duration");
        bool isOpen = source.Value<bool?>("openEnd") ?? false;
        var lines = new RigTimelines(_file, duration, isOpen);

        List<BoneTimeline> bones = [];
        foreach (JProperty bone in _file.Object(source["bones"]).Properties())
        {
            int index = BoneOf(bone, bone.Name);
            JObject channels = _file.Fields(bone.Value, "rotate", "move", "scale");
            if (lines.Read(channels["rotate"], 1, 360) is { } turn)
                bones.Add(new BoneTimeline(index, BoneChannel.Turn, turn.Times, [.. turn.Values.Select(degrees => -float.DegreesToRadians(degrees))]));
            if (lines.Read(channels["move"], 2) is { } move)
                bones.Add(new BoneTimeline(index, BoneChannel.Move, move.Times, [.. move.Values.Select((value, i) => i % 2 == 0 ? value : -value)]));
            if (lines.Read(channels["scale"], 2) is { } scale) bones.Add(new BoneTimeline(index, BoneChannel.Scale, scale.Times, scale.Values));
        }

        List<AlphaTimeline> alphas = [];
        List<PictureTimeline> pictures = [];
        string[] slotNames = [.. _slots.Select(slot => slot.Name)];
        foreach (JProperty slot in _file.Object(source["slots"]).Properties())
        {
            int index = _file.IndexOf(slot, "slot", slot.Name, slotNames);
            JObject channels = _file.Fields(slot.Value, "picture", "alpha");
            if (lines.Read(channels["alpha"], 1) is { } alpha) alphas.Add(new AlphaTimeline(index, alpha.Times, alpha.Values));
            if (lines.ReadNames(channels["picture"]) is { } switches)
                pictures.Add(new PictureTimeline(index, switches.Times, [.. switches.Names.Select(part => PartOf(part, part.ToString()))]));
        }

        (float[] times, JToken[] names) = lines.ReadNames(source["events"]) ?? ([], []);
        return new FigureAnimation
        {
            Name = property.Name, Duration = duration, Bones = [.. bones], Alphas = [.. alphas], Pictures = [.. pictures],
            Events = [.. times.Zip(names, (time, name) => new FigureEvent(time, name.ToString()))],
        };
    }

    private int BoneOf(JToken place, string name) => _file.IndexOf(place, "bone", name, [.. _bones.Select(bone => bone.Name)]);

    /// <summary>The number under which the figure knows a group of its picture; -1 for nothing.</summary>
    private int PartOf(JToken place, string name)
    {
        if (name.Length == 0) return -1;
        if (!_art.Parts.Contains(name))
        {
            _file.IndexOf(place, $"group in {Path.GetFileName(_art.File)} with the id", name, [.. _art.Parts]);
            return -1;
        }
        if (!_parts.Contains(name)) _parts.Add(name);
        return _parts.IndexOf(name);
    }

    private void ReportDoubles(JToken? list, string kind, IEnumerable<string> names)
    {
        foreach (IGrouping<string, (string Name, int Index)> same in names.Select((name, index) => (name, index)).GroupBy(item => item.name))
            foreach ((string name, int index) in same.Skip(1)) _file.Add(list![index]!, $"there are two {kind}s \"{name}\"");
    }
}
