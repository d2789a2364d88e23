using System.Numerics;

namespace Tillory.Tests;

/// <summary>What the player sees of the town on coming home.</summary>
public sealed class TownFirstViewTests : IDisposable
{
    private readonly TownGame _game = new(repairs: 0, progress: PlayedGame.Won);

    private MetaCommonComponents Town => _game.Town;

    public void Dispose() => _game.Dispose();

    private void Repair()
    {
        if (_game.Meta.GetNextRestorationObject() is { } step) _game.Meta.SetRestorationObjectStepUnlockShown(step.ObjectName, step.StepName);
    }

    [Fact]
    public void The_next_repair_can_be_tapped_at_once_wherever_it_is()
    {
        Vector3 home = new(1400, 345, Town.Camera.Node.Position.Z);
        Node hammer = Scenes.Find<MetaRestorationIcon>()!.Node;
        var hidden = new List<string>();
        int repairs = 0;
        for (; _game.Meta.GetNextRestorationObject() is { } step; repairs++)
        {
            // The camera flies to land that opens.
            _game.Until(() => !Scenes.FindAll<MetaRegionView>().Exists(land => _game.Meta.IsRegionUnlocked(land.RegionId)));
            Town.Camera.Node.Position = home;
            _game.Game.Step();
            Town.Frame!.ShowWhatWaits(Town);
            _game.Game.Step();
            Node? found = EventSystem.ObjectAt(Town.Camera.ToScreen(hammer.Position));
            if (found?.IsWithin(hammer) != true) hidden.Add($"{step.ObjectName}: {found?.Name}");
            _game.Meta.SetRestorationObjectStepUnlockShown(step.ObjectName, step.StepName);
        }
        Assert.True(repairs > 40);
        Assert.Empty(hidden);
    }

    [Fact]
    public void A_repair_is_put_off_by_a_tap_beside_its_paper_and_not_on_it()
    {
        Vector3 home = Town.Camera.Node.Position;
        Town.Windows.TryShowMetaRestorationWindow(MetaController.MainHouse);
        _game.Wait(1.5f);
        Node paper = Scenes.Find<MetaRestorationWindow>()!.Node.Find("Panel")!;
        Rect area = paper.Rect!.Local.Transform(paper.World);
        _game.Game.Tap(Town.Camera.ToScreen(new Vector3(area.X + 60, area.Center.Y, 0)));
        _game.Wait(1);
        Assert.NotNull(Scenes.Find<MetaRestorationWindow>());
        Assert.NotEqual(home, Town.Camera.Node.Position);
        _game.Game.Tap(Town.Camera.ToScreen(new Vector3(area.X - 60, area.Center.Y, 0)));
        _game.Wait(1);
        Assert.Null(Scenes.Find<MetaRestorationWindow>());
        Assert.Equal(home, Town.Camera.Node.Position);
    }

    [Fact]
    public void A_double_click_on_the_hammer_does_not_stop_the_way_to_its_building()
    {
        TapHammer();
        _game.Wait(2);
        Vector3 building = Town.Camera.Node.Position;
        _game.Windows.CurrentWindow!.Window!.OnHide();
        _game.Wait(2);
        TapHammer();
        _game.Wait(.1f);
        _game.Game.Tap(Pointer.Position);
        _game.Wait(2);
        Assert.IsType<MetaRestorationWindow>(_game.Windows.CurrentWindow?.Window);
        Assert.Equal(building, Town.Camera.Node.Position);

        void TapHammer() => _game.Game.Tap(Town.Camera.ToScreen(Scenes.Find<MetaRestorationIcon>()!.Node.Position));
    }

    [Fact]
    public void After_a_repair_the_next_one_is_in_plain_view()
    {
        MetaRestorationIcon hammer = Scenes.Find<MetaRestorationIcon>()!;
        var hidden = new List<string>();
        for (int repairs = 0; repairs < 15 && _game.Meta.GetNextRestorationObject() is { } step; repairs++)
        {
            _game.Until(() => !Scenes.FindAll<MetaRegionView>().Exists(land => _game.Meta.IsRegionUnlocked(land.RegionId)));
            Town.MetaRestorationUnlockAnimation.CenterCamera(step);
            _game.Wait(1.5f);
            _game.Meta.SetRestorationObjectStepUnlockShown(step.ObjectName, step.StepName);
            _game.Game.Step();
            Town.MetaRestorationUnlockAnimation.ReturnCamera();
            _game.Wait(1);
            if (!Town.Frame!.Shows(hammer.Area)) hidden.Add($"{step.ObjectName} {step.StepName}");
        }
        Assert.Empty(hidden);
    }

    [Fact]
    public void The_next_repair_stays_in_plain_view_when_the_window_gets_another_shape()
    {
        MetaRestorationIcon hammer = Scenes.Find<MetaRestorationIcon>()!;
        foreach ((int width, int height) in ((int, int)[])[(1600, 900), (1024, 768), (1680, 720), (1024, 768)])
        {
            Screen.SetSize(width, height);
            _game.Game.Step(2);
            Assert.True(Town.Frame!.Shows(hammer.Area), $"{width} x {height}");
        }

        // Who looks at something else goes on doing so.
        Vector2 elsewhere = new(2500, 800);
        Town.MetaCameraAnimationController.CenterCameraImmediately(elsewhere);
        _game.Game.Step();
        Screen.SetSize(1600, 900);
        _game.Game.Step(2);
        Assert.Equal(elsewhere, new Vector2(Town.Camera.Node.Position.X, Town.Camera.Node.Position.Y));
    }

    [Fact]
    public void Nobody_speaks_from_behind_the_menu()
    {
        TownFrame frame = Town.Frame!;
        Node play = Scenes.FindAll("PlayButton")[0];
        Vector3 button = play.Position;
        Assert.False(frame.Shows(new Rect(button.X - 10, button.Y - 10, 20, 20)));
        Rect view = Town.Camera.View;
        Assert.True(frame.Shows(new Rect(view.Center.X, view.Center.Y, 200, 100)));
        Assert.False(frame.Shows(new Rect(view.Right - 100, view.Center.Y, 200, 100)));

        BaseMetaDialogView speech = LetGrandmaSpeak();
        // The play button slides over the bubble.
        Town.Camera.Node.Position = speech.Node.Position with { Y = speech.Node.Position.Y + Town.Camera.Size * .8f };
        _game.Game.Step(2);
        Assert.False(speech.IsShowing);
    }

    [Fact]
    public void Grandma_is_silent_during_a_story_and_under_a_window_and_repeats_herself_only_later()
    {
        BaseMetaDialogView speech = LetGrandmaSpeak();
        for (int i = 0; i < 12; i++)
        {
            string said = speech.Text.Text;
            speech.ForceHide();
            Assert.NotEqual(said, LetGrandmaSpeak().Text.Text);
        }
        RunningStory.IsActive = true;
        _game.Game.Step();
        Assert.False(speech.IsShowing);
        RunningStory.IsActive = false;
        LetGrandmaSpeak();
        Town.Windows.TryShowMetaShopWindow();
        _game.Game.Step(2);
        Assert.False(speech.IsShowing);
    }

    /// <summary>Or a hammer that is thought to be clear of the bubble covers its first word.</summary>
    [Fact]
    public void A_speech_bubble_is_never_larger_than_its_room()
    {
        BaseMetaDialogView speech = LetGrandmaSpeak();
        Node bubble = speech.RootLayoutElement.Node;
        var outside = new List<string>();
        foreach (SystemLanguage language in LocaleUtils.SupportedLanguages)
        {
            foreach ((string id, string text) in FarmContext.Instance.ConfigsLoader.GetLatest<LocaleConfig>(language.ToString())!.Translations)
            {
                if (!id.StartsWith("Meta.Dialogs.", StringComparison.Ordinal)) continue;
                speech.ForceHide();
                speech.Show(text, 1);
                Layouts.Settle();
                Rect seen = bubble.Rect!.Local.Transform(Matrix3x2.CreateTranslation(bubble.LocalPosition.X, bubble.LocalPosition.Y) * speech.Node.World);
                Rect room = speech.Area;
                if (seen.X < room.X - 1 || seen.Y < room.Y - 1 || seen.Right > room.Right + 1 || seen.Top > room.Top + 1)
                    outside.Add($"{language} {text}");
            }
        }
        Assert.Empty(outside);
    }

    /// <summary>Wherever one looks in a town at work: none hides another, or is half hidden by a button.</summary>
    [Fact]
    public void Signs_keep_clear_of_the_menu_and_of_each_other()
    {
        for (int i = 0; i < 25; i++) Repair();
        foreach (GridCoords cell in new GridCoords[] { new(4, 3), new(2, 3) })
        {
            _game.Building.StartPlacingBuilding("House_0", isPlacingStoredBuilding: false);
            _game.Building.TryPlaceSelectedObject(cell);
            _game.Building.TryFinishPlacingFromMenu(saveChanges: true);
        }
        Assert.Equal(2, TownSign.All.Count(static sign => sign is { IsShown: true, Node.Name: "BuildingTime" }));
        // Signs take a moment to make room for whoever begins to speak.
        Town.MetaDialogManager.Enabled = false;
        _game.Wait(3);
        var places = from x in Enumerable.Range(0, 5) from y in Enumerable.Range(0, 4) select new Vector2(200 + x * 650, -200 + y * 350);
        var faults = new List<string>();
        int seen = 0;
        foreach (Vector2 place in places)
        {
            Town.MetaCameraAnimationController.CenterCameraImmediately(place);
            _game.Wait(1);
            TownSign[] signs = [.. TownSign.All.Where(static sign => sign is { IsShown: true, Stays: false, Node.LocalScale.X: > .5f }).Where(sign => AreaOf(sign).Overlaps(Town.Camera.View))];
            seen += signs.Length;
            foreach (TownSign sign in signs)
            {
                faults.AddRange(Town.Frame!.Parts.Where(part => part.Rect!.Local.Transform(part.World).Overlaps(AreaOf(sign))).Select(part => $"{place} {sign.Node.Name} {part.Name}"));
                faults.AddRange(signs.Where(other => other != sign && AreaOf(other).Overlaps(AreaOf(sign))).Select(other => $"{place} {sign.Node.Name} {other.Node.Name}"));
            }
        }
        Assert.Empty(faults);
        Assert.True(seen > 50, $"{seen} signs");

        // At rest: some pulse a little.
        static Rect AreaOf(TownSign sign)
        {
            Node shown = sign.Node.Children[0];
            return shown.Rect!.Local.Transform(Matrix3x2.CreateTranslation(shown.LocalPosition.X, shown.LocalPosition.Y) * sign.Node.World);
        }
    }

    [Theory]
    [InlineData(1024, 768)]
    [InlineData(1680, 720)]
    public void A_sign_of_closed_land_is_never_cut_by_the_edge_of_the_window(int width, int height)
    {
        Screen.SetSize(width, height);
        _game.Game.Step();
        TownSign[] signs = [.. TownSign.All.Where(static sign => sign is { IsShown: true, Matters: TownSign.Importance.Land })];
        var cut = new List<string>();
        int seen = 0;
        for (int x = 0; x <= 3000; x += 300)
        {
            for (int y = -100; y <= 1100; y += 300)
            {
                Town.MetaCameraAnimationController.CenterCameraImmediately(new Vector2(x, y));
                _game.Wait(.7f);
                Rect view = Town.Camera.View;
                foreach (TownSign sign in signs.Where(static sign => sign.Node.LocalScale.X > .5f))
                {
                    Node shown = sign.Node.Children[0];
                    Rect area = shown.Rect!.Local.Transform(shown.World);
                    if (!area.Overlaps(view)) continue;
                    seen++;
                    if (area.X < view.X - 2 || area.Right > view.Right + 2 || area.Y < view.Y - 2 || area.Top > view.Top + 2) cut.Add($"{view.Center}: {area}");
                }
            }
        }
        Assert.Empty(cut);
        Assert.True(seen > 20, $"{seen} signs");
    }

    /// <summary>The sign rises above land that is open, where a ruin may stand.</summary>
    [Fact]
    public void The_sign_of_closed_land_tells_what_opens_it_until_it_opens()
    {
        MetaRegionView land = Scenes.FindAll<MetaRegionView>().First(static view => view.Lock.Node.ActiveInTree);
        Node sign = land.LockButton.Node;
        var board = new Vector3(sign.Rect!.Local.Center, 0);
        Town.Camera.Node.Position = sign.ToWorld(board) with { Z = Town.Camera.Node.Position.Z };
        _game.Game.Step(2);
        _game.Game.Tap(Town.Camera.ToScreen(sign.ToWorld(board)));
        _game.Wait(1);
        Assert.NotNull(Scenes.Find<MetaRegionUnlockWindow>());

        _game.Windows.HideAllWindows(force: true);
        _game.Wait(1);
        _game.Meta.UnlockRegion(land.RegionId);
        _game.Game.Tap(Town.Camera.ToScreen(sign.ToWorld(board)));
        _game.Wait(1);
        Assert.False(_game.Windows.HasWindows);
    }

    [Fact]
    public void The_camera_glides_on_until_it_shows_all_that_the_player_has_asked_for()
    {
        PlaceableMetaObject ruin = _game.Find("House_0_1");
        Town.Camera.Node.Position = ruin.Node.Position with { Y = ruin.Node.Position.Y - Town.Camera.Size * .8f };
        _game.Game.Step();
        _game.Game.Tap(Town.Camera.ToScreen(ruin.Node.Position + new Vector3(0, 120, 0)));
        Node hint = ruin.Node.Find("Hint")!;
        Assert.True(hint.ActiveInTree);
        Rect area = hint.Rect!.Local.Transform(hint.World);
        Assert.False(Town.Frame!.Shows(area));
        _game.Wait(.5f);
        Assert.True(hint.ActiveInTree);
        Assert.True(Town.Frame.Shows(area));
    }

    private BaseMetaDialogView LetGrandmaSpeak()
    {
        BaseMetaDialogView speech = Town.ObjectsParent.GetAllBelow<SimpleCharacterDialogController>()
            .Find(static one => one.DialogCharacterType == "OldLady")!.MetaDialogView;
        for (int tries = 0; !speech.IsShowing; tries++)
        {
            Assert.True(tries < 1000);
            Town.MetaDialogManager.ForceShowRandomDialog();
            _game.Game.Step();
        }
        return speech;
    }
}
