namespace Tillory.Engine;

/// <summary>What a slot of one figure shows. Where the playing animation has keys for the slot it has the last word, everywhere else the game.</summary>
public sealed class PosedSlot
{
    private readonly FigurePlayer _player;
    private readonly FigurePose _pose;
    private readonly FigureSlot _slot;
    private int _part;
    private Sprite? _guest;
    private Color _color;

    internal PosedSlot(FigurePlayer player, FigurePose pose, FigureSlot slot)
    {
        _player = player;
        _pose = pose;
        _slot = slot;
        Reset();
    }

    /// <summary>A part of the figure lies where it was drawn, any other sprite hangs with its pivot on the slot's bone.</summary>
    public Sprite? Picture
    {
        get
        {
            _player.Posed(_pose);
            return Shown;
        }
        set
        {
            _part = value == null ? -1 : Array.IndexOf(_pose.Data.Pictures, value);
            _guest = _part < 0 ? value : null;
            _player.MarkMoved();
        }
    }

    public Color Color
    {
        get
        {
            _player.Posed(_pose);
            return ShownColor;
        }
        set
        {
            _color = value;
            _player.MarkMoved();
        }
    }

    internal int Bone => _slot.Bone;
    internal Sprite? Shown { get; private set; }
    internal Color ShownColor { get; private set; }

    /// <summary>The shown sprite is no part of the figure.</summary>
    internal bool HasGuest { get; private set; }

    internal float OldAlpha { get; set; }

    internal void Reset()
    {
        _part = _slot.Picture;
        _guest = null;
        _color = Color.White;
        _player.MarkMoved();
    }

    /// <summary>Shows what the game wants, before the animation has its say.</summary>
    internal void Rest()
    {
        Show(_part);
        ShownColor = _color;
        if (_guest == null) return;
        Shown = _guest;
        HasGuest = true;
    }

    internal void Show(int part)
    {
        Shown = part < 0 ? null : _pose.Data.Pictures[_pose.Skin?.Pictures[part] ?? part];
        HasGuest = false;
    }

    internal void Fade(float alpha) => ShownColor = ShownColor.WithAlpha(alpha);
}
