/*
 * Checks how pointer, finger and key events are gathered between frames. Events added by a test
 * stay unseen until Step, which makes them the state of that frame; the following Step clears what
 * lasts for one frame only, such as presses and movement. Pointer and Keys are reached statically,
 * so the tests share them by name rather than holding them.
 */
using System.Numerics;

namespace Tillory.Engine.Tests.Input;

public class InputTests : WorldTest
{
    [Fact]
    public void A_click_within_one_frame_is_not_lost()
    {
        Pointer.Add(new PointerEvent(PointerAction.Press, new Vector2(10, 20)));
        Pointer.Add(new PointerEvent(PointerAction.Release, new Vector2(12, 20)));
        Keys.Add(new KeyEvent(KeyAction.Press, Key.Escape));
        Keys.Add(new KeyEvent(KeyAction.Release, Key.Escape));
        // Nothing has been stepped yet, so the queued press must not show.
        Assert.False(Pointer.WasPressed());

        Step();
        Assert.Equal([PointerAction.Press, PointerAction.Release], Pointer.Events.Select(item => item.Action));
        // Both edges are reported for the one frame, while the held state is taken after the last
        // event and is therefore off.
        Assert.True(Pointer.WasPressed() && Pointer.WasReleased() && !Pointer.IsHeld());
        Assert.True(Keys.WasPressed(Key.Escape) && Keys.WasBackReleased && !Keys.IsHeld(Key.Escape));
        Step();
        Assert.Empty(Pointer.Events);
        Assert.False(Pointer.WasPressed() || Pointer.WasReleased() || Keys.WasBackReleased);
    }

    [Fact]
    public void Moves_between_two_frames_add_up()
    {
        Pointer.Add(new PointerEvent(PointerAction.Move, new Vector2(10, 20)));
        Step();
        // The first position has no earlier one to be compared with, so it gives no movement.
        Assert.Equal(Vector2.Zero, Pointer.Delta);
        Pointer.Add(new PointerEvent(PointerAction.Move, new Vector2(15, 20)));
        Pointer.Add(new PointerEvent(PointerAction.Move, new Vector2(30, 25)));
        Pointer.Add(new PointerEvent(PointerAction.Wheel, new Vector2(30, 25), Wheel: 2));
        Step();
        // The way runs from (10, 20) to (30, 25). The two moves are merged into one event, which
        // with the wheel makes two.
        Assert.Equal(new Vector2(20, 5), Pointer.Delta);
        Assert.Equal((2, 2), (Pointer.Events.Count, Pointer.Wheel));
    }

    [Fact]
    public void Fingers_are_known_as_long_as_they_are_down_and_the_last_one_is_the_mouse()
    {
        Pointer.AddFinger(PointerAction.Press, 7, new Vector2(10, 10));
        Pointer.AddFinger(PointerAction.Press, 9, new Vector2(50, 10));
        Pointer.AddFinger(PointerAction.Move, 9, new Vector2(60, 10));
        Step();
        Assert.Equal([new Finger(7, new Vector2(10, 10)), new Finger(9, new Vector2(60, 10), new Vector2(10, 0))], Pointer.Fingers);
        // The second finger takes over the mouse, so the first is let go at 10 before the press at
        // 50. Lifting finger 7 later therefore leaves the mouse held.
        Assert.Equal("Press 10, Release 10, Press 50, Move 60", string.Join(", ", Pointer.Events.Select(static item => $"{item.Action} {item.Position.X}")));
        Pointer.AddFinger(PointerAction.Release, 7, new Vector2(10, 10));
        Step();
        Assert.True(Pointer.IsHeld());
        // The finger did not move in this frame, so its movement is back to zero.
        Assert.Equal([new Finger(9, new Vector2(60, 10))], Pointer.Fingers);
    }

    [Fact]
    public void Backspace_is_no_way_back_while_typing()
    {
        // Set by hand, as no field is open here. Escape counts as the way back in the first test;
        // Backspace must not while it may be deleting text.
        Keys.IsTyping = true;
        Keys.Add(new KeyEvent(KeyAction.Press, Key.Backspace));
        Keys.Add(new KeyEvent(KeyAction.Release, Key.Backspace));
        Step();
        Assert.False(Keys.WasBackReleased);
    }
}
