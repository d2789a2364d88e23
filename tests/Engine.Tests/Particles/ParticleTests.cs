/*
 * Checks how many particles come, how systems answer to play, stop, pause and clear, where
 * particles fly and how trails fade. Create sets a system up and puts it on a node, steps let time
 * pass, and the result is read from the system's state or from the drawn vertices, which Bounds
 * sums up as one rectangle. The pictures depend on a seeded Chance, so equal settings can be
 * compared vertex by vertex.
 */
using System.Numerics;

namespace Tillory.Engine.Tests.Particles;

public class ParticleTests : DrawingTest
{
    [Theory]
    [InlineData(1)]
    [InlineData(7)]
    [InlineData(200)]
    public void As_many_particles_come_whatever_the_frames(int frames)
    {
        ParticleSystem system = Create(system =>
        {
            // The rate climbs from 0 to 40 over two seconds, 20 on average, which makes 40
            // particles a round. The bursts add 7, and the long lifetime keeps them all, so Count
            // is the number that ever came.
            system.Rate = new Curve(new CurveKey(0, 0), new CurveKey(1, 40));
            system.Bursts = [new Burst(0, 3), new Burst(1, 4)];
            system.Duration = 2;
            system.Lifetime = 100;
        });
        Step(frames, 4f / frames);
        // Four seconds are two rounds, 94 particles. The range leaves room for fractions of a
        // particle and for the burst of 3 that opens the third round just as the time is up.
        Assert.InRange(system.Count, 2 * (40 + 7) - 2, 2 * (40 + 7) + 3);
    }

    /// <summary>Particles come for a second and live for half a second. A number is a frame of so many seconds.</summary>
    [Theory]
    [InlineData("0.7", "flying")]
    [InlineData("0.7 stop", "flying")]
    [InlineData("0.7 stop 0.6", "stopped")]
    [InlineData("0.7 clear 1", "stopped")]
    [InlineData("0.7 pause 100", "paused")]
    [InlineData("0.7 pause 100 play 0.6", "flying")]
    [InlineData("0.7 pause stop 0.6", "stopped")]
    [InlineData("0.7 clear pause play 0.1", "flying")]
    [InlineData("1.4", "flying")]
    [InlineData("1.6", "stopped")]
    [InlineData("1.6 play 0.3", "flying")]
    [InlineData("0.7 hide show 0", "stopped")]
    public void A_system_and_those_below_do_what_they_are_asked(string script, string state)
    {
        // The node between them has no system of its own, so what is asked of the upper system has
        // to pass through it to reach the lower one.
        ParticleSystem system = Create(Settings), below = Create(Settings, new Node("between", system.Node));
        system.Play();
        foreach (string word in script.Split(' '))
        {
            switch (word)
            {
                case "play": system.Play(); break;
                case "stop": system.Stop(); break;
                case "clear": system.Clear(); break;
                case "pause": system.Pause(); break;
                case "hide": system.Node.Active = false; break;
                case "show": system.Node.Active = true; break;
                default: World.Step(float.Parse(word)); break;
            }
        }
        Assert.Equal((state, state), (StateOf(system), StateOf(below)));
        // Clearing alone stops the upper system and leaves the one below as it was.
        system.ClearAlone();
        Assert.Equal(("stopped", state), (StateOf(system), StateOf(below)));

        static void Settings(ParticleSystem system)
        {
            system.AutoPlay = false;
            system.Loop = false;
            system.Duration = 1;
            system.Lifetime = .5f;
        }

        // A system counts as flying until its last particle is gone: the emission ends at 1 and
        // lives on until 1.5, so 1.4 is flying and 1.6 is stopped.
        static string StateOf(ParticleSystem system) => system.IsStopped ? "stopped" : system.IsPaused ? "paused" : "flying";
    }

    [Fact]
    public void A_particle_flies_as_its_forces_tell_it()
    {
        ParticleSystem system = Create(system =>
        {
            system.Rate = 0;
            system.Bursts = [new Burst(0, 1)];
            system.Lifetime = 10;
            system.Speed = 20;
            system.Direction = 0;
            system.Gravity = 10;
            system.SizeOverLife = new Curve(new CurveKey(0, 0), new CurveKey(1, 10));
        });
        system.Node.LocalScale = new Vector2(2, 2);
        World.Step(1);
        // 20 to the right, 5 down, and as large as at a tenth of its life; all of it twice as large as drawn.
        Assert.Equal(new Rect(35, -15, 10, 10), Bounds());
        // By default flying particles move along with their node, so the rectangle shifts by the
        // same 5.
        system.Node.LocalPosition = new Vector3(5, 0, 0);
        Assert.Equal(40, Bounds().X);

        system.ClearAlone();
        system.StaysInWorld = true;
        // Equal bounds leave nothing to chance. Five upwards make up for the five that gravity
        // takes, so the particle stays level and its centre is at 5 + 2 * 20 = 45.
        system.VelocityFrom = system.VelocityTo = new Vector2(0, 5);
        system.Play();
        World.Step(1);
        // The particle is left behind in the world, so the jump of its node must not show.
        system.Node.LocalPosition = new Vector3(-50, 0, 0);
        Assert.Equal(new Rect(40, -5, 10, 10), Bounds());
    }

    [Fact]
    public void The_same_chance_makes_the_same_picture_and_warm_ones_cost_no_memory()
    {
        ParticleSystem system = Create(Settings);
        Step(300);
        string first = string.Join(' ', Draw().Vertices.ToArray());
        system.ClearAlone();
        // A new Chance with the same seed is needed here, since the first run has used up numbers
        // of the old one.
        Settings(system);
        system.Play();
        Step(300);
        Assert.Equal(first, string.Join(' ', Draw().Vertices.ToArray()));

        // The runs above have warmed everything up, so stepping and drawing may not allocate any
        // more.
        Assert.Equal(0, Allocated.By(() =>
        {
            for (int i = 0; i < 100; i++)
            {
                Step();
                Draw();
            }
        }));

        static void Settings(ParticleSystem system)
        {
            system.Chance = new Chance(7);
            system.Shape = EmitterShape.Disc;
            system.Outwards = true;
            system.Fan = 90;
            system.Rate = 200;
            system.LifetimeVariety = .5f;
            system.SizeVariety = .5f;
            system.ForceFrom = new Vector2(-10);
            system.ForceTo = new Vector2(10);
            system.SpinTo = 90;
        }
    }

    [Fact]
    public void A_trail_follows_its_object_and_fades()
    {
        var node = new Node("coin");
        Trail trail = node.Add<Trail>();
        trail.Lifetime = 1;
        trail.Width = 10;
        node.MoveTo(new Vector2(50, 0), 1).Eased(Ease.Linear);
        Step(10, .1f);
        // The points lie where the frames ended, from 5 to 50, so the start at 0 isn't part of the
        // trail.
        Assert.Equal(new Rect(5, -5, 45, 10), Bounds());
        Step(5, .1f);
        // After 1.5 seconds the points up to the one laid at .5 have lived their second. The
        // oldest left was laid at .6, at x = 30.
        Assert.Equal(30, Bounds().X, .01f);
        // Switching off drops the points, so the jump to -50 draws no streak, and a trail that
        // stands still draws nothing.
        trail.Enabled = false;
        node.Position = new Vector3(-50, 0, 0);
        trail.Enabled = true;
        Step(2, .1f);
        Assert.Equal(0, Draw().VertexCount);
    }

    private static ParticleSystem Create(Action<ParticleSystem> set, Node? parent = null)
    {
        // The settings are made before the system joins its node, so that AutoPlay and the rest
        // already hold when it comes to life.
        var system = new ParticleSystem { Sprites = [Picture(5, 5)] };
        set(system);
        new Node("particles", parent).Add(system);
        return system;
    }

    /// <summary>The rectangle around all that is drawn.</summary>
    private Rect Bounds()
    {
        // Rounding to thousandths lets the tests compare whole rectangles exactly. Something has
        // to be drawn, as Aggregate throws on an empty list.
        Vector2[] corners = [.. Draw().Vertices.ToArray().Select(vertex => Vector2.Round(vertex.Position * 1000) / 1000)];
        return Rect.FromCorners(corners.Aggregate(Vector2.Min), corners.Aggregate(Vector2.Max));
    }
}
