using System.Numerics;

namespace Tillory.Engine;

/// <summary>How sprites become triangles: whole, stretched between their borders, or cut like a progress bar.</summary>
public static class SpriteShape
{
    // A cut adds a corner at the most, and no piece is cut more than twice.
    private const int MostCorners = 6;

    private const uint WithoutAlpha = 0x00FFFFFF;

    /// <param name="place">From the object's own space to the world.</param>
    /// <param name="rect">
    /// What the whole picture fills, in the object's own space. When its size is not the sprite's, the picture is stretched between its borders.
    /// </param>
    /// <param name="color">As <see cref="Color.Premultiplied"/>.</param>
    public static void AddSprite(this DrawList list, Sprite sprite, in Matrix3x2 place, in Rect rect,
        uint color, ImageFill fill = ImageFill.Whole, float amount = 1)
    {
        if (fill != ImageFill.Whole && amount < 1)
        {
            if (amount > 0) AddCut(list, sprite, place, rect, color, fill, amount);
        }
        else if (rect.Width == sprite.Size.X && rect.Height == sprite.Size.Y)
        {
            Rect area = sprite.Area;
            var low = new Vector2(rect.X + area.X, rect.Y + area.Y);
            if (sprite.Corners.Length == 0) AddWhole(list, sprite.Texture, place, low, area.Size, sprite.Uv, color);
            else AddFilled(list, sprite, place, low, color);
        }
        else
        {
            AddStretched(list, sprite, place, rect, color);
        }
    }

    /// <summary>Adds the light of a shine to a sprite that was drawn the same way.</summary>
    public static void AddShine(this DrawList list, Sprite sprite, in Matrix3x2 place, in Rect rect, Color color, Shine shine)
    {
        AddLight(list, sprite, place, rect, color.WithAlpha(color.A * shine.Brightness), shine.In(rect));
        if (shine.Gloss > 0) AddLight(list, sprite, place, rect, color.WithAlpha(color.A * shine.Brightness * shine.Gloss), shine.GlintIn(rect));
    }

    private static void AddLight(DrawList list, Sprite sprite, in Matrix3x2 place, in Rect rect, Color color, in ShineBand band)
    {
        if (band.Reach <= 0) return;
        ReadOnlySpan<float> lines = [-band.Reach, -band.Core, band.Core, band.Reach];
        Span<Vector2> corners = stackalloc Vector2[MostCorners];
        foreach (Piece piece in new Pieces(sprite, rect))
        {
            for (int i = 0; i < 3; i++)
            {
                var from = new Cut(band.Across, band.Across * (band.Middle + lines[i]));
                var to = new Cut(-band.Across, band.Across * (band.Middle + lines[i + 1]));
                int count = piece.CutOut([from, to], corners);
                Span<Vertex> lit = AddFan(list, sprite.Texture, place, piece, corners[..count], 0);
                for (int corner = 0; corner < lit.Length; corner++)
                    lit[corner].Color = color.WithAlpha(color.A * band.LightAt(corners[corner])).Premultiplied & WithoutAlpha;
            }
        }
    }

    private static void AddStretched(DrawList list, Sprite sprite, in Matrix3x2 place, in Rect rect, uint color)
    {
        foreach (Piece piece in new Pieces(sprite, rect)) AddWhole(list, sprite.Texture, place, piece.Low, piece.High - piece.Low, piece.Uv, color);
    }

    private static void AddFilled(DrawList list, Sprite sprite, in Matrix3x2 place, Vector2 low, uint color)
    {
        Rect uv = sprite.Uv;
        Vector2[] corners = sprite.Corners;
        Vector2 corner = Vector2.Transform(low, place), right = place.X * sprite.Area.Width, up = place.Y * sprite.Area.Height;
        Span<Vertex> vertices = list.AddShape(sprite.Texture, corners.Length);
        for (int i = 0; i < vertices.Length; i++)
        {
            Vector2 share = corners[i];
            Set(ref vertices[i], corner + right * share.X + up * share.Y, new Vector2(uv.X + share.X * uv.Width, uv.Top - share.Y * uv.Height), color);
        }
    }

    private static void AddWhole(DrawList list, Texture texture, in Matrix3x2 place, Vector2 low, Vector2 size, in Rect uv, uint color)
    {
        Vector2 corner = Vector2.Transform(low, place), right = place.X * size.X, up = place.Y * size.Y;
        Span<Vertex> corners = list.AddQuads(texture, 1);
        Set(ref corners[0], corner, new Vector2(uv.X, uv.Top), color);
        Set(ref corners[1], corner + up, new Vector2(uv.X, uv.Y), color);
        Set(ref corners[2], corner + up + right, new Vector2(uv.Right, uv.Y), color);
        Set(ref corners[3], corner + right, new Vector2(uv.Right, uv.Top), color);
    }

    private static void Set(ref Vertex vertex, Vector2 position, Vector2 uv, uint color)
    {
        vertex.Position = position;
        vertex.Uv = uv;
        vertex.Color = color;
    }

    private static void AddCut(DrawList list, Sprite sprite, in Matrix3x2 place, in Rect rect, uint color, ImageFill fill, float amount)
    {
        foreach (Piece piece in new Pieces(sprite, rect))
        {
            if (fill is ImageFill.Clockwise or ImageFill.CounterClockwise)
            {
                float side = fill == ImageFill.Clockwise ? 1 : -1;
                (float sin, float cos) = MathF.SinCos(amount * MathF.Tau);
                var hand = new Cut(new Vector2(-cos * side, sin), rect.Center);
                var firstHalf = new Cut(new Vector2(side, 0), rect.Center);
                var secondHalf = new Cut(new Vector2(-side, 0), rect.Center);
                if (amount <= .5f)
                {
                    AddCut(list, sprite.Texture, place, piece, color, [firstHalf, hand]);
                }
                else
                {
                    AddCut(list, sprite.Texture, place, piece, color, [firstHalf]);
                    AddCut(list, sprite.Texture, place, piece, color, [secondHalf, hand]);
                }
            }
            else
            {
                AddCut(list, sprite.Texture, place, piece, color, [fill switch
                {
                    ImageFill.FromLeft => new Cut(-Vector2.UnitX, new Vector2(rect.X + rect.Width * amount, 0)),
                    ImageFill.FromRight => new Cut(Vector2.UnitX, new Vector2(rect.Right - rect.Width * amount, 0)),
                    ImageFill.FromBottom => new Cut(-Vector2.UnitY, new Vector2(0, rect.Y + rect.Height * amount)),
                    _ => new Cut(Vector2.UnitY, new Vector2(0, rect.Top - rect.Height * amount)),
                }]);
            }
        }
    }

    private static void AddCut(DrawList list, Texture texture, in Matrix3x2 place, in Piece piece, uint color, ReadOnlySpan<Cut> cuts)
    {
        Span<Vector2> corners = stackalloc Vector2[MostCorners];
        AddFan(list, texture, place, piece, corners[..piece.CutOut(cuts, corners)], color);
    }

    private static Span<Vertex> AddFan(DrawList list, Texture texture, in Matrix3x2 place, in Piece piece, scoped ReadOnlySpan<Vector2> corners, uint color)
    {
        if (corners.Length < 3) return [];
        Span<Vertex> vertices = list.AddShape(texture, corners.Length);
        for (int i = 0; i < corners.Length; i++) vertices[i] = new Vertex(Vector2.Transform(corners[i], place), piece.UvAt(corners[i]), color);
        return vertices;
    }

    /// <summary>An upright part of the picture with its place.</summary>
    private readonly record struct Piece(Vector2 Low, Vector2 High, Rect Uv)
    {
        public Vector2 UvAt(Vector2 point)
        {
            Vector2 share = (point - Low) / (High - Low);
            return new Vector2(Uv.X + share.X * Uv.Width, Uv.Top - share.Y * Uv.Height);
        }

        /// <summary>What the cuts leave of the piece: fills in its corners and answers with their number.</summary>
        public int CutOut(ReadOnlySpan<Cut> cuts, Span<Vector2> corners)
        {
            Span<Vector2> before = stackalloc Vector2[MostCorners];
            corners[0] = Low;
            corners[1] = new Vector2(Low.X, High.Y);
            corners[2] = High;
            corners[3] = new Vector2(High.X, Low.Y);
            int count = 4;
            foreach (Cut cut in cuts)
            {
                corners[..count].CopyTo(before);
                count = cut.Keep(before[..count], corners);
            }
            return count;
        }
    }

    /// <summary>A line that keeps only what lies on the side to which its normal points.</summary>
    private readonly record struct Cut(Vector2 Normal, Vector2 Point)
    {
        public int Keep(ReadOnlySpan<Vector2> corners, Span<Vector2> kept)
        {
            int count = 0;
            for (int i = 0; i < corners.Length; i++)
            {
                Vector2 a = corners[i], b = corners[(i + 1) % corners.Length];
                float before = Vector2.Dot(Normal, a - Point), after = Vector2.Dot(Normal, b - Point);
                if (before >= 0) kept[count++] = a;
                if (before * after < 0) kept[count++] = Vector2.Lerp(a, b, before / (before - after));
            }
            return count;
        }
    }

    /// <summary>The parts that the borders make, without those that have no size or picture.</summary>
    private ref struct Pieces(Sprite sprite, Rect rect)
    {
        private readonly Axis _x = new(sprite.Size.X, sprite.Area.X, sprite.Area.Right, sprite.Border.Left, sprite.Border.Right, rect.X, rect.Width);
        private readonly Axis _y = new(sprite.Size.Y, sprite.Area.Y, sprite.Area.Top, sprite.Border.Bottom, sprite.Border.Top, rect.Y, rect.Height);
        private int _next;

        public Piece Current { get; private set; }

        public readonly Pieces GetEnumerator() => this;

        public bool MoveNext()
        {
            while (_next < _x.Parts * _y.Parts)
            {
                Part x = _x.PartAt(_next % _x.Parts), y = _y.PartAt(_next / _x.Parts);
                _next++;
                if (x.IsEmpty || y.IsEmpty) continue;
                Current = new Piece(new Vector2(x.Low, y.Low), new Vector2(x.High, y.High), UvOf(x.From, y.From, x.To, y.To));
                return true;
            }
            return false;
        }

        private readonly Rect UvOf(float fromX, float fromY, float toX, float toY)
        {
            Vector2 scale = sprite.Uv.Size / sprite.Area.Size;
            return new Rect(sprite.Uv.X + (fromX - sprite.Area.X) * scale.X, sprite.Uv.Y + (sprite.Area.Top - toY) * scale.Y,
                (toX - fromX) * scale.X, (toY - fromY) * scale.Y);
        }
    }

    /// <summary>Where the picture's lengths come to lie in one direction: the borders keep theirs as long as there is room.</summary>
    private readonly struct Axis
    {
        // Where the middle has too little room, thin slices of it are shown in their own size. If all of it were squeezed,
        // the device would take a smaller copy of the picture, and blur the rim across as well.
        private const int Slices = 6;

        private readonly float _size, _areaFrom, _areaTo, _borderFrom, _borderTo, _start, _end, _middleStart, _middleEnd;

        public Axis(float size, float areaFrom, float areaTo, float borderFrom, float borderTo, float start, float length)
        {
            (_size, _areaFrom, _areaTo, _borderFrom, _borderTo, _start, _end) = (size, areaFrom, areaTo, borderFrom, borderTo, start, start + length);
            float borders = borderFrom + borderTo, scale = borders > length ? length / borders : 1;
            _middleStart = start + borderFrom * scale;
            _middleEnd = _end - borderTo * scale;
            Parts = borders > 0 && length < size ? Slices + 2 : 3;
        }

        public int Parts { get; }

        public Part PartAt(int number)
        {
            Part part;
            if (number == 0) part = new Part(0, _borderFrom, _start, _middleStart);
            else if (number == Parts - 1) part = new Part(_size - _borderTo, _size, _middleEnd, _end);
            else if (Parts == 3) part = new Part(_borderFrom, _size - _borderTo, _middleStart, _middleEnd);
            else part = SliceAt(number - 1);
            return part.Within(_areaFrom, _areaTo);
        }

        /// <summary>The first and the last one go on from the borders.</summary>
        private Part SliceAt(int number)
        {
            float middle = _size - _borderFrom - _borderTo, length = (_middleEnd - _middleStart) / Slices;
            float from = _borderFrom + (middle - length) * number / (Slices - 1);
            return new Part(from, from + length, Line(number), Line(number + 1));
        }

        private float Line(int slice) => float.Lerp(_middleStart, _middleEnd, (float)slice / Slices);
    }

    /// <summary>A length of the picture, and its place.</summary>
    private readonly record struct Part(float From, float To, float Low, float High)
    {
        public bool IsEmpty => From >= To || Low >= High;

        public Part Within(float from, float to) => new(Math.Max(From, from), Math.Min(To, to), PlaceOf(from), PlaceOf(to));

        private float PlaceOf(float at)
        {
            if (at <= From) return Low;
            return at >= To ? High : float.Lerp(Low, High, (at - From) / (To - From));
        }
    }
}
