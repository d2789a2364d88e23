/*
 * Checks that a particle system and a trail written as template text come out with the values of
 * their attributes.
 */
using System.Numerics;
using Tillory.Engine.Tests.Templates;

namespace Tillory.Engine.Tests.Particles;

public class AuthoredParticlesTests : TemplateTest
{
    [Fact]
    public void Particles_and_trails_are_written_as_text()
    {
        Node node = Template("""
            <Object>
              <ParticleSystem autoPlay="false" loop="false" duration="2" rate="0:0 1:40" bursts="0:30 0.5:10" lifetime="1.5" shape="ring" shapeSize="20 10"
                size="0:0.5 1:1" colorOverLife="0:FFFFFF 1:FFCC0000" forceTo="10 -20" glow="0.5"/>
              <Trail width="0:60 1:0" colors="FFE060" lifetime="0.4"/>
            </Object>
            """).Create();
        ParticleSystem system = node.Get<ParticleSystem>()!;
        Assert.True(system is { IsStopped: true, Loop: false, Duration: 2, Shape: EmitterShape.Ring, Glow: .5f });
        // Keys are written as time:value with straight lines between them, so halfway from 0 to 40
        // is 20, and from .5 to 1 is .75.
        Assert.Equal((20, .75f, 1.5f), (system.Rate.At(.5f), system.Size.At(.5f), system.Lifetime.At(1)));
        Assert.Equal([new Burst(0, 30), new Burst(.5f, 10)], system.Bursts);
        Assert.Equal((new Vector2(20, 10), new Vector2(10, -20)), (system.ShapeSize, system.ForceTo));
        // The last two of eight digits are alpha, which is .5 halfway from 1 to 0, while green
        // goes from 1 to .8. Blue is left out of the comparison.
        Assert.Equal(new Color(1, .9f, 0, .5f), system.ColorOverLife.At(.5f) with { B = 0 });
        Assert.Equal((30, new Color(1, 224 / 255f, 96 / 255f)), (node.Get<Trail>()!.Width.At(.5f), node.Get<Trail>()!.Colors.At(1)));
    }
}
