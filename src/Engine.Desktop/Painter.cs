using System.Runtime.InteropServices;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace Tillory.Engine.Desktop;

/// <summary>Shows a frame's list of triangles. Buffers grow to the largest frame and are used again.</summary>
internal sealed class Painter : IDisposable
{
    private static readonly VertexDeclaration Corners = new(
        new VertexElement(0, VertexElementFormat.Vector2, VertexElementUsage.Position, 0),
        new VertexElement(8, VertexElementFormat.Vector2, VertexElementUsage.TextureCoordinate, 0),
        new VertexElement(16, VertexElementFormat.Color, VertexElementUsage.Color, 0));

    private readonly GraphicsDevice _device;

    // Textures have copies of half their size, a quarter and so on. To mix two of them looks the same, and takes a processor that draws twice as long.
    private readonly SamplerState _smooth = new()
    {
        Filter = TextureFilter.LinearMipPoint, AddressU = TextureAddressMode.Clamp, AddressV = TextureAddressMode.Clamp,
    };

    private readonly SpriteEffect _effect;
    private readonly TextureStore _textures;
    private readonly GroundPicture _ground;
    private readonly RasterizerState _clipped = new() { CullMode = CullMode.None, ScissorTestEnable = true };
    private DynamicVertexBuffer? _vertices;
    private DynamicIndexBuffer? _indices;

    public Painter(GraphicsDevice device)
    {
        _device = device;
        _effect = new SpriteEffect(device);
        _textures = new TextureStore(device);
        _ground = new GroundPicture(device);
        KeepMemory();
    }

    public void Draw(DrawList list)
    {
        // New pixels go first: the window library waits with them until all is drawn that was asked for before.
        _textures.Prepare(list);
        if (list.VertexCount > 0) Fill(list);
        bool isGroundKnown = _ground.Knows(list, _textures.Changes);
        if (isGroundKnown && !_ground.IsDrawn) DrawGround(list);
        _device.SetRenderTarget(null);
        // What the last picture was cut to would cut this as well, and the bars beside the game would keep old colours.
        _device.RasterizerState = RasterizerState.CullNone;
        _device.Clear(Microsoft.Xna.Framework.Color.Black);
        int next = 0;
        for (int i = 0; i < list.Passes.Count; i++)
        {
            Begin(list.Passes[i]);
            if (i == 0 && isGroundKnown)
            {
                _ground.Show();
                next = list.Ground.Length;
            }
            SetUp();
            for (; next < list.Batches.Count && list.Batches[next].Pass == i; next++) Draw(list.Batches[next], list.Passes[i]);
        }
        _device.SetRenderTarget(null);
    }

    public void Dispose()
    {
        _vertices?.Dispose();
        _indices?.Dispose();
        _effect.Dispose();
        _clipped.Dispose();
        _smooth.Dispose();
        _textures.Dispose();
        _ground.Dispose();
    }

    /// <summary>
    /// A driver that draws with the processor borrows some megabytes for every batch. Linux takes them back and clears them each time, which costs
    /// more than all the drawing, until a program has returned a large piece once: then it keeps what it has.
    /// </summary>
    private static void KeepMemory() => Marshal.FreeHGlobal(Marshal.AllocHGlobal(24 << 20));

    private void DrawGround(DrawList list)
    {
        DrawPass pass = list.Passes[0] with { Target = _ground.Begin() };
        Begin(pass);
        SetUp();
        foreach (DrawBatch batch in list.Ground) Draw(batch, pass);
    }

    /// <summary>How all batches are drawn.</summary>
    private void SetUp()
    {
        _device.BlendState = BlendState.AlphaBlend;
        _device.DepthStencilState = DepthStencilState.None;
        _device.SamplerStates[0] = _smooth;
    }

    private void Fill(DrawList list)
    {
        if (_vertices == null || _vertices.VertexCount < list.VertexCount)
        {
            _vertices?.Dispose();
            _vertices = new DynamicVertexBuffer(_device, Corners, list.VertexBuffer.Length, BufferUsage.WriteOnly);
        }
        if (_indices == null || _indices.IndexCount < list.IndexCount)
        {
            _indices?.Dispose();
            _indices = new DynamicIndexBuffer(_device, IndexElementSize.ThirtyTwoBits, list.IndexBuffer.Length, BufferUsage.WriteOnly);
        }
        _vertices.SetData(list.VertexBuffer, 0, list.VertexCount, SetDataOptions.Discard);
        _indices.SetData(list.IndexBuffer, 0, list.IndexCount, SetDataOptions.Discard);
        _device.SetVertexBuffer(_vertices);
        _device.Indices = _indices;
    }

    private void Begin(DrawPass pass)
    {
        _device.SetRenderTarget(pass.Target is { } target ? _textures.TargetOf(target) : null);
        if (pass.Target != null) _device.Clear(Microsoft.Xna.Framework.Color.Transparent);
        Rectangle viewport = ToPixels(pass.Viewport, pass);
        _device.Viewport = new Viewport(viewport);
        if (pass.Background is { } color)
        {
            // Or it would fill all of the window.
            _device.RasterizerState = _clipped;
            _device.ScissorRectangle = viewport;
            _device.Clear(new Microsoft.Xna.Framework.Color(color.R, color.G, color.B));
        }
        // From world units to the viewport's pixels, whose y grows downwards.
        float scale = viewport.Height / pass.View.Height;
        _effect.TransformMatrix = Matrix.CreateTranslation(-pass.View.X, -pass.View.Top, 0) * Matrix.CreateScale(viewport.Width / pass.View.Width, -scale, 1);
    }

    private void Draw(DrawBatch batch, DrawPass pass)
    {
        if (_textures.Of(batch.Texture) is not { } texture) return;
        if (batch.Clip is { } clip)
        {
            _device.RasterizerState = _clipped;
            _device.ScissorRectangle = Rectangle.Intersect(ToPixels(ToScreen(clip, pass), pass), _device.Viewport.Bounds);
        }
        else
        {
            _device.RasterizerState = RasterizerState.CullNone;
        }
        _effect.CurrentTechnique.Passes[0].Apply();
        _device.Textures[0] = texture;
        _device.DrawIndexedPrimitives(PrimitiveType.TriangleList, 0, batch.FirstIndex, batch.IndexCount / 3);
    }

    private static Rect ToScreen(Rect world, DrawPass pass)
    {
        System.Numerics.Vector2 scale = pass.Viewport.Size / pass.View.Size;
        return new Rect(pass.Viewport.X + (world.X - pass.View.X) * scale.X,
            pass.Viewport.Y + (world.Y - pass.View.Y) * scale.Y, world.Width * scale.X, world.Height * scale.Y);
    }

    /// <summary>Whole pixels from the upper left corner, as the device counts them.</summary>
    private Rectangle ToPixels(Rect rect, DrawPass pass)
    {
        int height = pass.Target?.Height ?? _device.PresentationParameters.BackBufferHeight;
        int left = (int)MathF.Round(rect.X), right = (int)MathF.Round(rect.Right);
        int top = height - (int)MathF.Round(rect.Top), bottom = height - (int)MathF.Round(rect.Y);
        return new Rectangle(left, top, right - left, bottom - top);
    }
}
