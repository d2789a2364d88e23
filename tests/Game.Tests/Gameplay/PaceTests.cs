namespace Tillory.Tests.Gameplay;

public sealed class PaceTests
{
    [Fact]
    public void All_who_hold_a_pace_multiply_and_each_gives_its_own_back_once()
    {
        var pace = new LevelPace();
        using IDisposable calm = pace.Hold(new Pace { Patience = .5f, Walking = 2 });
        IDisposable other = pace.Hold(new Pace { Patience = .5f }), frozen = pace.Hold(new Pace { Patience = 0, NewGuests = 0 });
        Assert.Equal(new Pace { Patience = 0, NewGuests = 0, Walking = 2 }, pace.Now);
        frozen.Dispose();
        frozen.Dispose();
        Assert.Equal(new Pace { Patience = .25f, Walking = 2 }, pace.Now);
        other.Dispose();
        Assert.Equal(new Pace { Patience = .5f, Walking = 2 }, pace.Now);
    }
}
