using System.Numerics;
using System.Text.Json;
using System.Text.RegularExpressions;

namespace Tillory.Tests;

/// <summary>Puts every text of every language where the game shows it, and measures it there.</summary>
public sealed class TextFitTests : PlayedGame
{
    /// <summary>In units of the interface. In a window 1080 pixels high that is a letter of 19 pixels.</summary>
    private const float SmallestLetters = 30;

    /// <summary>A stretched picture whose ends are wider is adorned there.</summary>
    private const float RoundedEnd = 100;

    /// <summary>
    /// Texts that code writes into labels, and the places of these: a label's name, after that of something around it where others have the same one.
    /// A label shows the texts of its own window that are named after it, if nothing else is said here. Film is the table of the window for ads.
    /// </summary>
    private const string Written = """
        Achievements.*.Desc                          AchievementBanner/Desc
        Achievements.*.Title                         AchievementBanner/Title
        Comics.*                                     Comics/Text
        Common.BoosterButton.FromLevel               Toggle/LockedText
        Common.Boosters.*.Desc                       BoosterHelpRow/Desc BoosterSuggestionWindow/Desc BuyBoosterWindow/Desc WinWindow/FarmText
        Common.Boosters.*.Title                      BoosterHelpRow/Title BuyBoosterWindow/Title WinWindow/FarmName
        Common.ConnectionErrorWindow.*Message        ConnectionErrorWindow/MessageText
        Common.Continue                              ContinueButtonText
        Common.FarmMachineNames.*                    FarmUpgradeCard/Name Info/Name MachineName WinWindow/FarmName
        Common.FarmNames.*                           FarmName
        Common.FarmUpgradesShop.(LockedLevel|Next*)  FarmUpgradeCard/LockedText FarmUpgradesShopWindow/LockedText
        Common.FarmUpgradesShop.MoneyFormat          LivesCount SoftCount
        Common.ForceUpdateWindow.(Install|Quit)      InstallText
        Common.ForceUpdateWindow.*                   ForceUpdateWindow/Message
        Common.Info*.Message                         MessageText
        Common.Info*.Title                           InformationWindow/TitleText
        Common.PlayWindow.OnceMore*                  Cheer
        Common.PlayWindow.*Title*                    Normal Hard Superhard
        Common.Price                                 Buy/Text
        Common.TimeDelta.PrettyShort*                DeliveryTime FarmUpgradeValue/New FarmUpgradeValue/Old GiftSlot/Value LivesText Timer
        Common.UnlimitedLivesAmount*                 OfferItem/Amount ShopLargeItem/Amount ShopSmallItem/Amount StarterPackItem/Amount
        Common.WindowTooltips.*                      Tooltip/Text
        Dialog.*.Step_*                              Dialogs/Words
        Dialog.CharacterNames.*                      NameRoot/Name
        Film.(America|Sunny)                         AdPopup/Title Controls/Title
        Film.*Text                                   AdPopup/Text Controls/Text
        Film.(GiftIsSafe|Thanks)                     EndingText
        Film.(Loading|Thanks)                        AdWindow/Words
        Film.(TakeGift|Continue)                     LeaveText
        Film.CallToAction                            Call
        Gameplay.Cat.*                               Cat/Text
        Gameplay.FarmRibbonWindow.LimitDesc.*        FarmRibbonWindow/LimitText
        Gameplay.FarmRibbonWindow.TargetDesc.*       GoalText
        Gameplay.LimitLoss.*                         LimitLoss/Text
        Gameplay.(PauseWindow.LoseLife|StrikeEventWarningWindow.Message)  PauseWindow/Cost
        Gameplay.WinWindow.Progress.*                RewardTitle
        Gameplay.WinWindow.Title*                    WinWindow/TitleText
        Gameplay.WinWindow.Unlock.*(Reward|Foods)    WinWindow/FarmText
        Gameplay.WinWindow.Unlock.*Title             UnlockTitleText
        Gameplay.WinWindow.Unlock.NoFarm*Text        WinWindow/FarmName
        Gameplay.WinWindow.Unlock.Upgrades.*.Desc    WinWindow/FarmText
        Gameplay.WinWindow.Unlock.Upgrades.*.Name    WinWindow/FarmName
        MainMenu.(SaveWarning|LeftLevel|DamagedKey|*Thanks).*   MessageText
        MainMenu.(SaveWarning|LeftLevel|DamagedKey|*Thanks).Title  InformationWindow/TitleText
        MainMenu.Common.Lives.Full                   LivesText
        MainMenu.Common.PlayButton                   LevelText
        MainMenu.CrossPromoWindow.Desc*              Offer
        MainMenu.EndlessGameplayEventWindow.(Play|*Collect)  EndlessGameplayEventWindow/Text
        MainMenu.EndlessGameplayEventWindow.Timer    EndlessGameplayEventWindow/Timer
        MainMenu.FarmChoiceWindow.*.Keep             Keep/Text
        MainMenu.FarmChoiceWindow.*.Name             FarmChoiceCard/Name
        MainMenu.FarmChoiceWindow.Built              FarmChoiceCard/Built
        MainMenu.FarmChoiceWindow.Level              FarmChoiceCard/Level
        MainMenu.LanguageWindow.Languages.*          LanguageContainer/Name LanguageWindow/Name
        MainMenu.(QuitGameWindow.Message|SaveWarning.NotSaved)  QuitGameWindow/Message
        MainMenu.RewardWindow.Rewards.*              RewardPage/TitleText StrikeEventFinalRewardWindow/TitleText
        MainMenu.SaleWindow.Discount.*               SaleWindow/TagText
        MainMenu.SaleWindow.Discount.LesserPrice     DiscountText
        MainMenu.SettingsWindow.(TapToCopy|Copied)   TapToCopy
        MainMenu.ShopWindow.Bundles.bundle*          BundleName InformationWindow/TitleText
        MainMenu.ShopWindow.Bundles.Labels.*         ShopBundleView/TagText
        MainMenu.ShopWindow.NextGift                 MessageText
        MainMenu.UpdateRewardWindow.Desc*            News
        Meta.Collectibles.*                          MetaShopWindow/Name MissingMaterial/Name
        Meta.Dialogs.*                               Said/Text
        Meta.MetaBuildingSkipConfirmationWindow.Ad*  AdSkipText
        Meta.MetaBuildMenu.*Hint                     BuildMenu/HintText
        Meta.MetaProgressRewardWindow.Message        MetaProgressRewardWindow/Count
        Meta.MetaRestorationHint.*                   RuinHint/Message
        Meta.MetaShopWindow.(Locked|LimitExceeded)   TownShopCard/LockedText
        Meta.MetaShopWindow.RoadRemoval.Title        TownShopCard/Name
        Meta.MetaShopWindow.Room                     TownShopCard/LimitText
        Meta.Objects.*                               CenterItem/Name ProductionPanel/Title RuinHint/Title TownShopCard/Name
        Meta.RestorationObjects.*                    MetaRestorationWindow/Title RuinHint/Title
        Sales.*                                      SaleWindow/Title
        StarterPack.*                                LabelText
        Tutorials.*                                  Tutorials/Text
        """;

    private static readonly ILookup<string, Regex> Places = Written.Split('\n')
        .Select(static line => line.Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
        .SelectMany(static line => line[1..], static (line, place) => (Place: place, Ids: new Regex($"^{line[0].Replace(".", "\\.").Replace("*", ".*")}$")))
        .ToLookup(static entry => entry.Place, static entry => entry.Ids);

    /// <summary>Texts whose first number has two digits at most. The others may tell of level 148.</summary>
    private static readonly Regex SmallNumbers = new("Strike|Streak|Booster|Time");

    /// <summary>Dishes keep their names, though guests order by pictures; reminders are for machines that show them.</summary>
    private static readonly Regex SeenNowhere = new("^(Common.Food(Names|Descs)|Notifications)");

    /// <summary>What is wrong in a place, and the languages and texts with which it is.</summary>
    private readonly SortedDictionary<string, SortedSet<string>> _faults = [];

    [Fact]
    public void Every_text_fits_its_place_in_every_language()
    {
        Start();
        Until("Skip");
        var page = new Node("Page");
        page.Add<Canvas>();
        IReadOnlyCollection<string> ids = TextsOf(SystemLanguage.English).Keys;
        Spot[] spots = [.. Templates
            .Where(static template => template.Model.GetAllBelow<Label>(true).Count > 0)
            .SelectMany(template => SpotsIn(template.Create(page), template.Name, ids))
            .Concat(SpotsIn(Scenes.Find<ComicsManager>()!.Node, "Comics", ids))];
        string[] unknown = [.. spots.Where(static spot => spot.Ids.Length == 0).Select(static spot => $"{nameof(Written)} does not say what {spot.Place} shows."),
            .. Places.Select(static place => place.Key).Except(spots.Select(static spot => spot.Written)).Select(static place => $"There is no {place}."),
            .. ids.Except(spots.SelectMany(static spot => spot.Ids)).Where(static id => !SeenNowhere.IsMatch(id)).Select(static id => $"Nothing shows {id}.")];
        Assert.True(unknown.Length == 0, string.Join('\n', unknown));

        foreach (SystemLanguage language in LocaleUtils.SupportedLanguages)
        {
            State.LocaleController.CurrentLocale = language;
            Dictionary<string, string> texts = TextsOf(language);
            // What stands beside a text speaks the same language.
            foreach (Spot spot in spots.Where(static spot => spot.Label.Node.Get<LocaleTextStatic>() != null)) spot.Label.Text = texts[spot.Ids[0]];
            foreach (Spot spot in spots) Check(spot, language, texts);
        }
        Assert.True(_faults.Count == 0, string.Join('\n', _faults.Select(static fault => $"{fault.Key}: {string.Join(", ", fault.Value)}")));
    }

    private static Dictionary<string, string> TextsOf(SystemLanguage language)
    {
        Dictionary<string, string> texts = new(FarmContext.Instance.ConfigsLoader.GetLatest<LocaleConfig>(language.ToString())!.Translations);
        foreach (SystemLanguage spoken in new[] { SystemLanguage.English, language })
        {
            string film = Assets.Resource<TextAsset>($"QuarnelAdCommon/Locales/{spoken}")!.Text;
            foreach ((string id, string text) in JsonSerializer.Deserialize<Dictionary<string, string>>(film)!) texts[$"Film.{id}"] = text;
        }
        return texts;
    }

    /// <summary>The labels with words.</summary>
    private static IEnumerable<Spot> SpotsIn(Node shown, string template, IReadOnlyCollection<string> ids)
    {
        foreach (Label label in shown.GetAllBelow<Label>(true))
        {
            string place = template + PathOf(label.Node, shown), name = label.Node.Name;
            string? written = place.Split('/').Reverse().Skip(1).Select(around => $"{around}/{name}").Append(name).FirstOrDefault(Places.Contains);
            string[] Matching(IEnumerable<Regex> patterns) => [.. ids.Where(id => patterns.Any(pattern => pattern.IsMatch(id)))];

            if (label.Node.Get<LocaleTextStatic>() is { } text) yield return new Spot(label, place, null, [text.Id]);
            else if (written != null) yield return new Spot(label, place, written, Matching(Places[written]));
            else if (label.Node.Get<LocaleTextDynamic>() != null)
                yield return new Spot(label, place, null, Matching([new Regex($@"\.{template}\..*{name.Replace("Text", "")}", RegexOptions.IgnoreCase)]));
        }
    }

    private void Check(Spot spot, SystemLanguage language, Dictionary<string, string> texts)
    {
        Label label = spot.Label;
        string before = label.Text;
        List<Node> asleep = [];
        for (Node? node = label.Node; node != null; node = node.Parent)
            if (!node.Active) asleep.Add(node);
        foreach (Node node in asleep) node.Active = true;
        foreach (string id in spot.Ids)
        {
            label.Text = string.Format(null, texts[id], SmallNumbers.IsMatch(id) ? "12" : "148", "23");
            Layouts.Settle();
            Measure(spot, language);
        }
        label.Text = before;
        foreach (Node node in asleep) node.Active = false;
    }

    private void Measure(Spot spot, SystemLanguage language)
    {
        Label label = spot.Label;
        Rect box = label.Node.Rect!.Local;
        var style = new TextStyle(label.Font ?? Fonts.Main) { Size = label.Size, MinSize = label.MinSize, Wrap = label.Wrap, LineSpacing = label.LineSpacing };
        var layout = new TextLayout { Style = style, Box = box, Text = label.Text };
        float scale = layout.FittedSize / label.Size, over = Math.Max(layout.Bounds.Width - box.Width, layout.Bounds.Height - box.Height);
        // An object that grows with its text needs room in the one around it.
        for (Node node = label.Node; node.Get<ContentFitter>() is { Width: true }; node = node.Parent!)
            if (node.Parent!.Get<LayoutGroup>() is { } group && node.Parent.Get<ContentFitter>() is not { Width: true })
                over = Math.Max(over, group.PreferredWidth - node.Parent.Rect!.Width);
        // Chinese and Japanese write without spaces, and may end a line anywhere.
        bool isCut = label.Wrap && language is not (SystemLanguage.ChineseSimplified or SystemLanguage.Japanese)
            && label.Text.Split(' ', '\n').Any(word => new TextLayout { Style = style, Text = word }.Measure().X * scale > box.Width + 1);
        float letters = layout.FittedSize * Math.Abs(label.Node.WorldScale.Y / Canvas.Of(label.Node)!.Node.WorldScale.Y), gap = GapBeside(label);
        if (language == SystemLanguage.English) spot.EnglishGap = Math.Min(gap, spot.EnglishGap);

        string text = $"{language} \"{label.Text}\"";
        if (over > 1) Note($"{spot.Place} has too little room", $"{text} {over:0}");
        if (isCut) Note($"{spot.Place} breaks words", text);
        if (letters < SmallestLetters) Note($"{spot.Place} shrinks too much", $"{text} {letters:0}");
        if (CoversAdornment(label)) Note($"{spot.Place} covers what adorns the picture behind it", text);
        if (gap < 0 && spot.EnglishGap >= 0) Note($"{spot.Place} runs into what stands beside it", text);
    }

    /// <summary>How far the text is from the next icon or text in its line. Pictures behind it do not count.</summary>
    private static float GapBeside(Label label)
    {
        Rect text = InParent(label.TextBounds, label.Node);
        float gap = float.PositiveInfinity;
        foreach (Node other in label.Node.Parent!.Children)
        {
            if (other == label.Node || !other.ActiveInTree || other.Get<Image>() == null && other.Get<Label>() is not { Text.Length: > 0 }) continue;
            Rect place = InParent(other.Get<Label>()?.TextBounds ?? other.Rect!.Local, other);
            bool isInLine = place.Y < text.Top - text.Height / 4 && place.Top > text.Y + text.Height / 4 && place.Height < 3 * text.Height;
            if (isInLine && (place.Center.X < text.X || place.Center.X > text.Right))
                gap = Math.Min(gap, Math.Max(place.X - text.Right, text.X - place.Right));
        }
        return gap;
    }

    /// <summary>Whether the text runs into the leaves and the like at the ends of a ribbon.</summary>
    private static bool CoversAdornment(Label label)
    {
        Rect text = InParent(label.TextBounds, label.Node);
        foreach (Node behind in label.Node.Parent!.Children.TakeWhile(node => node != label.Node).Append(label.Node.Parent))
        {
            if (behind.Get<Image>()?.Sprite is not { } sprite || sprite.Border.Left <= RoundedEnd) continue;
            Rect place = behind == label.Node.Parent ? behind.Rect!.Local : InParent(behind.Rect!.Local, behind);
            if (place.Contains(text.Center) && (text.X < place.X + sprite.Border.Left || text.Right > place.Right - sprite.Border.Right)) return true;
        }
        return false;
    }

    private static Rect InParent(Rect rect, Node node) =>
        rect.Transform(Matrix3x2.CreateScale(node.LocalScale) * Matrix3x2.CreateTranslation(node.LocalPosition.X, node.LocalPosition.Y));

    private static string PathOf(Node node, Node top) => node == top ? "" : $"{PathOf(node.Parent!, top)}/{node.Name}";

    private void Note(string fault, string text)
    {
        if (!_faults.TryGetValue(fault, out SortedSet<string>? texts)) _faults.Add(fault, texts = []);
        texts.Add(text);
    }

    /// <summary>A label, and the texts that it can show.</summary>
    /// <param name="Written">Its place in <see cref="TextFitTests.Written"/>, if it is there.</param>
    private sealed record Spot(Label Label, string Place, string? Written, string[] Ids)
    {
        public float EnglishGap { get; set; } = float.PositiveInfinity;
    }
}
