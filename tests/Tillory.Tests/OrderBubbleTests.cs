namespace Tillory.Tests;

public sealed class OrderBubbleTests
{
    /// <summary>A guest wants a tomato for 10 and milk for 20, and gives half of that on top with the last dish.</summary>
    [Fact]
    public void What_is_left_of_an_order_closes_up_and_what_was_paid_last_is_shown()
    {
        using var game = new LevelGame("""
            <level visitors='1' spawn='1h' wait='1h'><target type='Points' count='99'/><orders><order><food name='tomato'/><food name='milk'/></order></orders></level>
            """);
        var player = new Player(game);
        player.UntilServed(1);
        game.Wait(2);
        VisitorOrderView bubble = Scenes.FindAll<VisitorOrderView>().Single(static view => view.OrderViewRoot.ActiveInTree);
        VisitorOrderSlotView left = bubble.VisitorOrderSlotViews.Single(static slot => slot.IsActive);
        Assert.Equal((125, bubble.Widths[0]), (left.Node.LocalPosition.X, bubble.BubbleBackground.Size.X));

        player.UntilServed(2);
        game.Until(() => Scenes.FindAll<VisitorPayAnim>().Exists(static pay => pay.TotalPriceText.Alpha == 1));
        VisitorPayAnim paid = Scenes.FindAll<VisitorPayAnim>().Find(static pay => pay.TotalPriceText.Alpha == 1)!;
        Assert.Equal((left.FoodName == "milk" ? "35" : "25", "pay_tips"), (paid.TotalPriceText.Text, paid.MoneyAnimation.Player.Current!.Name));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_guest_settles_down_once_and_then_shows_how_patient_they_are()
    {
        using var game = new LevelGame("<level visitors='1' spawn='1h' wait='1h'><target type='Points' count='99'/><orders><order><food name='milk'/></order></orders></level>");
        game.Until(() => game.Level.VisitorsManager.ActiveVisitors.Any(static guest => guest.CurState == Visitor.State.Waiting));
        Visitor guest = game.Level.VisitorsManager.ActiveVisitors[0];
        VisitorAnimation moves = guest.Get<VisitorAnimation>()!;
        Assert.Equal(moves.IdleAnim.MainAnimations[0], moves.Animation.Player.Current!.Name);

        Upset(2);
        Assert.True(guest.TryUsePanicButton());
        game.Wait(LevelGame.FrameTime);
        Upset(2); // before they have calmed down
        Assert.Equal(moves.AngryAnim.MainAnimations[0], moves.Animation.Player.Current!.Name);

        void Upset(float seconds)
        {
            guest.SetTimerValueByMultiply(.8f);
            game.Wait(seconds);
        }
    }

    [Fact]
    public void A_tap_on_a_guest_who_still_arrives_is_told_that_it_does_not_count()
    {
        using var game = new LevelGame("<level visitors='1' spawn='1h' wait='1h'><target type='Points' count='99'/><orders><order><food name='milk'/></order></orders></level>");
        game.Until(static () => Scenes.FindAll<VisitorPOI>().Exists(static seat => seat.VisitorPlace.IsPlaceActive));
        VisitorPOI seat = Scenes.FindAll<VisitorPOI>().Single(static seat => seat.VisitorPlace.IsPlaceActive);
        game.Tap(seat);
        Assert.True(seat.Node.GetBelow<QueueIndGroup>()!.Refusal.Picture.Active);
        Assert.Equal(Farmer.State.Idle, game.Level.Farmer.CurState);
    }

    [Fact]
    public void A_guest_refuses_the_wrong_dish_and_a_farmer_with_full_hands_says_so()
    {
        using var game = new LevelGame("<level visitors='1' spawn='1h' wait='1h'><target type='Points' count='99'/><orders><order><food name='milk'/></order></orders></level>");
        game.Until(() => game.Level.VisitorsManager.ActiveVisitors.Count > 0);
        VisitorRefusalAnim guest = Scenes.FindAll<VisitorRefusalAnim>().Single(static seat => seat.Station.VisitorPlace.IsVisitorActive);
        RefusalSign fullHands = Scenes.Find<FarmerFullHandsAnim>()!.Sign;
        ProducingCookingPlace tomatoes = Scenes.FindAll<ProducingCookingPlace>().Single(static bed => bed.CurFoodName == "tomato");
        game.Tap(guest.Station);
        game.Wait(1);
        Assert.False(guest.Sign.Picture.Active); // he had brought nothing

        Grow();
        game.Tap(guest.Station);
        game.Until(() => guest.Sign.Picture.Active);
        Grow();
        Assert.False(fullHands.Picture.Active);
        Grow();
        Assert.True(fullHands.Picture.Active);
        game.Wait(3);
        Assert.Equal((false, false), (guest.Sign.Picture.Active, fullHands.Picture.Active));
        Assert.Empty(game.Errors);

        void Grow()
        {
            game.Tap(tomatoes);
            game.Until(() => tomatoes.CanTakeDish);
            game.Tap(tomatoes);
            game.Wait(1);
        }
    }
}
