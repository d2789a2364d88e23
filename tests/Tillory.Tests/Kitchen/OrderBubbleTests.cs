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
    public void Coins_fly_on_behind_a_window()
    {
        using var game = new LevelGame("<level visitors='4' spawn='1h' wait='1h'><target type='Points' count='99'/><orders><order><food name='milk'/></order></orders></level>");
        new Player(game).UntilServed(1);
        game.Until(() => Scenes.FindAll<VisitorPayAnim>().Exists(static pay => pay.TotalPriceText.Alpha == 1));
        Assert.True(game.Level.FarmManager.TryShowPauseWindow());
        game.Wait(6);
        Assert.Contains(nameof(CoinsLanded), game.Log);
        Assert.True(game.Level.PauseManager.IsPaused);
    }

    [Fact]
    public void A_fourth_dish_takes_the_place_of_the_first_that_was_served()
    {
        using var game = new LevelGame("""
            <level visitors='1' spawn='1h' wait='1h'><target type='Points' count='99'/>
              <orders><order><food name='milk'/><food name='milk'/><food name='milk'/><food name='tomato'/></order></orders>
            </level>
            """);
        var player = new Player(game);
        player.UntilServed(1);
        VisitorOrderSlot slot = game.Level.VisitorsManager.ActiveVisitors[0].Slots.Single(static slot => slot.FoodName == "tomato");
        game.Wait(1.8f); // a tick for the one, then a bud for the other
        Assert.Equal((true, true), (slot.IsActive, slot.IsLocked));
        game.Wait(.3f);
        Assert.False(slot.IsLocked);
        player.UntilServed(4);
        game.Until(() => game.Log.Contains(nameof(CoinsLanded), StringComparison.Ordinal));
        Assert.Empty(game.Errors);
    }

    /// <summary>Again and again light shines on a calm guest: for 1.2 seconds, with 5 between.</summary>
    [Theory]
    [InlineData(BoosterType.Zen, "work idle work idle")]
    [InlineData(BoosterType.Shield, "")]
    public void Calm_guests_are_seen_from_afar_and_a_cat_keeps_them_company(BoosterType booster, string shown)
    {
        using var game = new LevelGame("<level visitors='1' spawn='1h' wait='1h'><target type='Points' count='99'/><orders><order><food name='milk'/></order></orders></level>", [booster]);
        game.Until(static () => Scenes.FindAll<VisitorOrderView>().Exists(static view => view.OrderViewRoot.ActiveInTree));
        VisitorOrderView bubble = Scenes.FindAll<VisitorOrderView>().Single(static view => view.OrderViewRoot.ActiveInTree);
        List<string> seen = [];
        foreach (float seconds in (float[])[.6f, 5, 1, 1])
        {
            game.Wait(seconds);
            if (bubble.VisitorZenAnimation.Node.ActiveInTree) seen.Add(bubble.VisitorZenAnimation.Player.Current!.Name);
        }
        Assert.Equal((shown, booster == BoosterType.Zen), (string.Join(' ', seen), Scenes.Find<FarmZenCat>()!.Root.Active));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_guest_settles_down_once_and_then_shows_how_patient_they_are()
    {
        using var game = new LevelGame("<level visitors='1' spawn='1h' wait='1h'><target type='Points' count='99'/><orders><order><food name='milk'/></order></orders></level>",
            farm: LevelGame.Farm.Replace("'guest'", "'girl'"));
        game.Until(() => game.Level.VisitorsManager.ActiveVisitors.Any(static guest => guest.CurState == Visitor.State.Waiting));
        Visitor guest = game.Level.VisitorsManager.ActiveVisitors[0];
        VisitorAnimation moves = guest.Get<VisitorAnimation>()!;
        Assert.Equal(moves.IdleAnim.MainAnimationNames[0], moves.Animation.Player.Current!.Name);

        Upset(2);
        Assert.True(guest.TryUsePanicButton());
        game.Wait(LevelGame.FrameTime);
        Upset(2); // before they have calmed down
        Assert.Equal(moves.AngryAnim.MainAnimationNames[0], moves.Animation.Player.Current!.Name);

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
