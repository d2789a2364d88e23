/*
 * Moves the particles that fly, adds new ones and hands them to the draw list. Advance first flies
 * the old ones and drops those past their lifetime, then calls Emit for each playback that the
 * seconds reach into. Emit works out when each new particle was due, and Add lets it fly from that
 * moment to now. The first Count entries of _particles are alive, in the order in which they are
 * drawn.
 */
using System.Numerics;

namespace Tillory.Engine;

// How particles come, fly and are drawn.
public sealed partial class ParticleSystem
{
    private const float Radian = MathF.PI / 180;
    /// <summary>
    /// Keeps the divisor above zero and makes each new round of a loop use up time, so that Advance
    /// comes to an end.
    /// </summary>
    private const float ShortestPlayback = .01f;

    private Particle[] _particles = new Particle[16];
    private float _owed; // the part of the next particle that is due already

    /// <summary>Moves on by seconds, as if they had passed frame by frame.</summary>
    public void Advance(float seconds)
    {
        if (IsPaused || IsStopped || seconds <= 0) return;
        int kept = 0;
        for (int i = 0; i < Count; i++)
        {
            Fly(ref _particles[i], seconds);
            if (_particles[i].Age < _particles[i].Lifetime) _particles[kept++] = _particles[i];
        }
        // Set before Emit, since Add puts newcomers at Count. They have flown their age already
        // and must not fly twice.
        Count = kept;
        while (IsEmitting && seconds > 0) seconds = Emit(seconds);
    }

    protected internal override void Draw(DrawList list)
    {
        Matrix3x2 world = StaysInWorld ? Matrix3x2.Identity : Node.World;
        for (int i = 0; i < Count; i++)
        {
            ref readonly Particle particle = ref _particles[i];
            float life = particle.Age / particle.Lifetime;
            float size = particle.Size * particle.Unit * SizeOverLife.At(life);
            uint color = (particle.Color * ColorOverLife.At(life)).Glowing(Glow);
            if (color == 0 || size <= 0) continue;
            Matrix3x2 place = Matrix3x2.CreateScale(size) * Matrix3x2.CreateRotation(particle.Angle * Radian);
            place.Translation = particle.Position;
            Sprite sprite = particle.Sprite;
            list.AddSprite(sprite, place * world, new Rect(-sprite.Pivot.X, -sprite.Pivot.Y, sprite.Size.X, sprite.Size.Y), color);
        }
    }

    private void Fly(ref Particle particle, float seconds)
    {
        particle.Age += seconds;
        particle.Angle += particle.Spin * seconds;
        Vector2 push = Between(ForceFrom, ForceTo, particle.ForceShare) - new Vector2(0, Gravity);
        Vector2 before = particle.Velocity;
        // The exponential cannot turn the velocity round, however long the step. From rest and
        // without drag, a push of 10 gives a velocity of 10 after one second; the mean of before
        // and after moves the particle by 5.
        particle.Velocity = (before + push * seconds) * MathF.Exp(-Drag * seconds);
        Vector2 drift = Between(VelocityFrom, VelocityTo, particle.VelocityShare);
        particle.Position += ((before + particle.Velocity) / 2 + drift) * (seconds * particle.Unit);
    }

    /// <summary>Goes on to the end of the seconds or of the playback, and returns what is left of them.</summary>
    private float Emit(float seconds)
    {
        float duration = Math.Max(Duration, ShortestPlayback), left = Math.Max(0, duration - PlaybackTime);
        bool ends = seconds >= left;
        float step = ends ? left : seconds, rest = seconds - step, end = PlaybackTime + step;

        // A burst right at the end of a step waits for the next call, whose span begins there, so
        // it comes once. Where the playback ends no such call follows, so it comes now.
        foreach (Burst burst in Bursts)
            if (burst.Time >= PlaybackTime && (burst.Time < end || ends && burst.Time <= end))
                for (int i = 0; i < burst.Count; i++) Add(burst.Time / duration, end - burst.Time + rest);

        float rate = Rate.At((PlaybackTime + step / 2) / duration);
        // At a rate of 10, a step of .25 makes 2.5 due: one came .15 seconds ago, one .05, and .5
        // stays owed. Less than 1 is ever carried over, so a rate of 0 never gets as far as the
        // division.
        for (_owed += Math.Max(0, rate) * step; _owed >= 1;)
        {
            _owed--;
            float ago = _owed / rate;
            Add((end - ago) / duration, ago + rest);
        }

        PlaybackTime = end;
        if (!ends) return 0;
        if (Loop) PlaybackTime = 0;
        else IsEmitting = false;
        return rest;
    }

    /// <param name="playback">How far the playback was, from 0 to 1.</param>
    /// <param name="age">How long ago that was: several come in one frame, but not from one place.</param>
    private void Add(float playback, float age)
    {
        if (Count >= MaxCount || Sprites.Count == 0) return;
        Chance chance = Chance ?? Chance.Looks;
        (Vector2 place, float direction) = Start(chance);
        (float sin, float cos) = MathF.SinCos(direction);
        var particle = new Particle
        {
            Position = place,
            Velocity = new Vector2(cos, sin) * Vary(Speed, SpeedVariety),
            Lifetime = Vary(Lifetime, LifetimeVariety),
            Size = Vary(Size, SizeVariety),
            Unit = 1,
            Angle = chance.Between(AngleFrom, AngleTo),
            Spin = chance.Between(SpinFrom, SpinTo),
            Color = Color,
            Sprite = Sprites[chance.Next(Sprites.Count)],
            VelocityShare = new Vector2(chance.Share(), chance.Share()),
            ForceShare = new Vector2(chance.Share(), chance.Share()),
        };
        // Unit is 2 where the object is twice as large. The velocity is divided by it because Fly
        // multiplies by it again, so this must come before Fly.
        if (StaysInWorld)
        {
            Matrix3x2 world = Node.World;
            particle.Unit = MathF.Sqrt(MathF.Abs(world.GetDeterminant()));
            particle.Position = Vector2.Transform(place, world);
            particle.Velocity = particle.Unit > 0 ? Vector2.TransformNormal(particle.Velocity, world) / particle.Unit : default;
            particle.Angle += Node.WorldRotation;
        }
        Fly(ref particle, age);
        if (particle.Age >= particle.Lifetime) return;
        if (Count == _particles.Length) Array.Resize(ref _particles, Count * 2);
        _particles[Count++] = particle;

        // A curve value of 100, a variety of .5 and a share of .4 give 80.
        float Vary(Curve curve, float variety) => curve.At(playback) * (1 - variety * chance.Share());
    }

    /// <summary>A place of the shape, and the direction from there in radians.</summary>
    private (Vector2 Place, float Direction) Start(Chance chance)
    {
        Vector2 place = Vector2.Zero;
        if (Shape == EmitterShape.Box)
        {
            place = new Vector2(chance.Between(-.5f, .5f), chance.Between(-.5f, .5f));
        }
        else if (Shape != EmitterShape.Point)
        {
            (float sin, float cos) = MathF.SinCos(chance.Between(0, MathF.Tau));
            // The root keeps particles from crowding the middle: a share of .25 lands at half the
            // radius, which encloses a quarter of the area.
            place = new Vector2(cos, sin) * (Shape == EmitterShape.Ring ? .5f : .5f * MathF.Sqrt(chance.Share()));
        }
        place *= ShapeSize;
        float direction = (Direction + chance.Between(-.5f, .5f) * Fan) * Radian;
        // The very middle has no way outwards, so Direction and Fan hold there, as they do for
        // Point.
        return (place, Outwards && place != Vector2.Zero ? MathF.Atan2(place.Y, place.X) : direction);
    }

    private static Vector2 Between(Vector2 a, Vector2 b, Vector2 share) => a + (b - a) * share;
}
