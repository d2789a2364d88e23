using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using Tillory.Engine.Desktop;

namespace Tillory.Bench;

/// <summary>A real window that draws as fast as it can.</summary>
internal abstract class RaceWindow : Game
{
    protected const int Width = 1280, Height = 720;

    protected RaceWindow()
    {
        _ = new GraphicsDeviceManager(this)
        {
            GraphicsProfile = GraphicsProfile.HiDef,
            PreferredDepthStencilFormat = DepthFormat.None,
            PreferredBackBufferWidth = Width,
            PreferredBackBufferHeight = Height,
            SynchronizeWithVerticalRetrace = false,
        };
        IsFixedTimeStep = false;
    }

    protected Painter Painter { get; private set; } = null!;

    protected override void Initialize()
    {
        base.Initialize();
        World.Start();
        Screen.SetSize(Width, Height);
        Painter = new Painter(GraphicsDevice);
    }
}
