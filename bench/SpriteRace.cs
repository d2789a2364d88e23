using System.Diagnostics;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using Tillory.Engine.Desktop;
using Vector2 = System.Numerics.Vector2;
using Vector3 = System.Numerics.Vector3;

namespace Tillory.Bench;

/// <summary>
/// 20,000 turning sprites of one atlas in a real window, beside a bare loop that writes the same corners and submits them.
/// Where the processor also draws, GALLIUM_NOOP=1 leaves the drawing out.
/// </summary>
internal sealed class SpriteRace : RaceWindow
{
    private const int Count = 20_000, Frames = 400;
    private const float Half = 8, Step = 1 / 60f;

    private static readonly VertexDeclaration Corners = new(
        new VertexElement(0, VertexElementFormat.Vector2, VertexElementUsage.Position, 0),
        new VertexElement(8, VertexElementFormat.Vector2, VertexElementUsage.TextureCoordinate, 0),
        new VertexElement(16, VertexElementFormat.Color, VertexElementUsage.Color, 0));

    private readonly List<double> _sprites = [], _bare = [], _built = [];
    private readonly DrawList _list = new();
    private readonly Vertex[] _vertices = new Vertex[Count * 4];
    private readonly int[] _indices = new int[Count * 6];
    private readonly Vector2[] _places = new Vector2[Count];
    private readonly float[] _turns = new float[Count];
    private SpriteEffect _effect = null!;
    private DynamicVertexBuffer _vertexBuffer = null!;
    private DynamicIndexBuffer _indexBuffer = null!;
    private Texture2D _texture = null!;
    private int _frame;

    public static void Run(TextWriter output)
    {
        using var race = new SpriteRace();
        ((Game)race).Run();
        double sprites = Median(race._sprites), bare = Median(race._bare);
        output.WriteLine($"20,000 turning sprites take {sprites / bare:0.00} times as long as the bare loop "
            + $"({sprites:0.00} and {bare:0.00} ms a frame, of which {Median(race._built):0.00} ms before they are submitted).");
    }

    protected override void Initialize()
    {
        base.Initialize();
        new Node("Camera").Add<Camera>();
        byte[] pixels = new byte[16 * 16 * 4];
        Array.Fill(pixels, (byte)255);
        var sprite = new Sprite(new Tillory.Engine.Texture(16, 16, () => new PixelLevels(16, 16, pixels)), new Rect(0, 0, 1, 1))
        {
            Size = new Vector2(Half * 2),
            Area = new Rect(0, 0, Half * 2, Half * 2),
            Pivot = new Vector2(Half),
        };
        var random = new Random(1);
        for (int i = 0; i < Count; i++)
        {
            _places[i] = new Vector2(random.Next(-1200, 1200), random.Next(-700, 700));
            var node = new Node("Sprite") { LocalPosition = new Vector3(_places[i], 0) };
            node.Add<SpriteView>().Sprite = sprite;
            node.Add<Turner>();
        }
        _effect = new SpriteEffect(GraphicsDevice)
        {
            TransformMatrix = Matrix.CreateTranslation(1365, -768, 0) * Matrix.CreateScale(720 / 1536f, -720 / 1536f, 1),
        };
        _vertexBuffer = new DynamicVertexBuffer(GraphicsDevice, Corners, _vertices.Length, BufferUsage.WriteOnly);
        _indexBuffer = new DynamicIndexBuffer(GraphicsDevice, IndexElementSize.ThirtyTwoBits, _indices.Length, BufferUsage.WriteOnly);
        _texture = new Texture2D(GraphicsDevice, 16, 16);
        _texture.SetData(pixels);
    }

    protected override void Draw(GameTime gameTime)
    {
        bool isWarm = _frame > Frames / 2;
        long start = Stopwatch.GetTimestamp();
        if (_frame % 2 == 0)
        {
            World.Step(Step);
            World.Draw(_list);
            if (isWarm) _built.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            Painter.Draw(_list);
            World.EndFrame();
            if (isWarm) _sprites.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
        else
        {
            WriteCorners();
            Submit();
            if (isWarm) _bare.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
        if (++_frame == Frames) Exit();
    }

    private void WriteCorners()
    {
        for (int i = 0; i < Count; i++)
        {
            _turns[i] += Step * 90;
            (float sin, float cos) = MathF.SinCos(_turns[i] * (MathF.PI / 180));
            Vector2 place = _places[i], right = new Vector2(cos, sin) * Half, up = new Vector2(-sin, cos) * Half;
            int corner = i * 4, index = i * 6;
            _vertices[corner] = new Vertex(place - right - up, new Vector2(0, 1), uint.MaxValue);
            _vertices[corner + 1] = new Vertex(place - right + up, new Vector2(0, 0), uint.MaxValue);
            _vertices[corner + 2] = new Vertex(place + right + up, new Vector2(1, 0), uint.MaxValue);
            _vertices[corner + 3] = new Vertex(place + right - up, new Vector2(1, 1), uint.MaxValue);
            _indices[index] = corner;
            _indices[index + 1] = corner + 1;
            _indices[index + 2] = corner + 2;
            _indices[index + 3] = corner;
            _indices[index + 4] = corner + 2;
            _indices[index + 5] = corner + 3;
        }
    }

    private void Submit()
    {
        GraphicsDevice.Clear(Microsoft.Xna.Framework.Color.Black);
        _vertexBuffer.SetData(_vertices, 0, _vertices.Length, SetDataOptions.Discard);
        _indexBuffer.SetData(_indices, 0, _indices.Length, SetDataOptions.Discard);
        GraphicsDevice.SetVertexBuffer(_vertexBuffer);
        GraphicsDevice.Indices = _indexBuffer;
        GraphicsDevice.BlendState = BlendState.AlphaBlend;
        GraphicsDevice.RasterizerState = RasterizerState.CullNone;
        _effect.CurrentTechnique.Passes[0].Apply();
        GraphicsDevice.Textures[0] = _texture;
        GraphicsDevice.DrawIndexedPrimitives(PrimitiveType.TriangleList, 0, 0, Count * 2);
    }

    private static double Median(List<double> times)
    {
        times.Sort();
        return times[times.Count / 2];
    }

    private sealed class Turner : Component, IUpdate
    {
        public void Update() => Node.LocalRotation += Time.Delta * 90;
    }
}
