/*
 * Picks at most one novelty to present after a won level and plays its scene. Init clears what was
 * there and lets PrepareFarm or PrepareKitchen choose; the choice sets CurUnlockType and fills
 * icon, texts, foods and gifts. When CanPlayAnim is true, ShowAsync can run the scene: it comes
 * in, waits for a tap and leaves. The show and hide motions go by which food items are active, so
 * the preparation has to be over before them.
 */
using System.Numerics;

namespace Tillory.Behaviour.Gameplay.Windows;

/// <summary>
/// Shows what the level has opened: the farm to which the player goes on after the last one of this, or what is new in the kitchen.
/// It takes the whole window until it is tapped away.
/// </summary>
public sealed class WinWindowUnlockModule : WindowPart, IUpdate
{
    private const string Texts = "Gameplay.WinWindow.Unlock.";
    private const float BackgroundAlpha = .9f, BackgroundFadeTime = .33f;
    private const float IconTime = .5f, IconDepth = 500, IconJump = 300, GiftsStart = 1.87f, FoodsStart = .8f, Interval = .17f;
    private const float HideTime = .3f, FoodsHideStart = .3f, FoodsHideInterval = .13f, BackgroundHideStart = .73f;

    /// <summary>
    /// The icon's resting place, read once on creation, since PlayShowAnim moves the icon away and
    /// needs to know where it has to land.
    /// </summary>
    private Vector2 _iconPlace;

    /// <summary>Everything of the module.</summary>
    public required Node Root { get; init; }

    public required Image Background { get; init; }

    /// <summary>As large as the window.</summary>
    public required Button BackgroundButton { get; init; }

    /// <summary>How title and words come, and how they leave.</summary>
    public List<BaseCurveAnim> ShowAnims { get; init; } = [];

    public List<BaseCurveAnim> HideAnims { get; init; } = [];
    public required LocaleTextDynamic TitleText { get; init; }
    public required Image ItemIconImage { get; init; }
    public required Node ItemIconRoot { get; init; }
    public required LocaleTextDynamic ItemNameText { get; init; }
    public required LocaleTextDynamic ItemDescriptionText { get; init; }

    /// <summary>What the player gets for finishing the farm.</summary>
    public required GiftAnimation GiftAnimation { get; init; }

    /// <summary>Lets the words come and go that ask for a tap.</summary>
    public required GraphicColorCycleAnim TapToContinueCycleAnim { get; init; }

    /// <summary>Takes over from the music of the victory.</summary>
    public required SoundClip Music { get; init; }

    /// <summary>What can be served from now on.</summary>
    public List<WinWindowFoodItem> FoodItems { get; init; } = [];

    public UnlockType CurUnlockType { get; private set; }

    /// <summary>There is something to show.</summary>
    public bool CanPlayAnim => CurUnlockType != UnlockType.Unknown;

    public void Init(BaseCurLevelInfoProvider level, Level kitchen, GameState state)
    {
        Root.Active = false;
        // An empty list switches an item off. Without this, foods of an earlier Init would be
        // played again, as the motions take every active item.
        foreach (WinWindowFoodItem food in FoodItems) food.Init([]);
        CurUnlockType = UnlockType.Unknown;
        bool tellsOfKitchen = level.LevelId.IsRegular && state.DefsController.GetFeature(FeatureNames.WinWindowUnlocks);
        // The last level of a farm tells of the next farm whether or not the feature for kitchen
        // news is on. If neither branch finds anything, the type stays Unknown.
        if (level.IsLastOfFarm) PrepareFarm(level, state);
        else if (tellsOfKitchen && state.FarmController.FindNextLevel(level.LevelId) is { } next) PrepareKitchen(level, kitchen, next, state);
    }

    public void Deinit()
    {
        GiftAnimation.Deinit();
        Root.Active = false;
    }

    /// <summary>Done when the player has seen it.</summary>
    public async Task ShowAsync()
    {
        SoundHelper.PlayJingle(Music);
        await PlayShowAnim().WhenOver();
        TapToContinueCycleAnim.PlayAnim();
        // The button is listened to only now, after the whole show motion, so the scene cannot be
        // left before everything has come.
        await NextClick(BackgroundButton);
        TapToContinueCycleAnim.StopAnim();
        await PlayHideAnim().WhenOver();
        Root.Active = false;
    }

    void IUpdate.Update() => TapToContinueCycleAnim.UpdateAnim(Time.Delta);

    protected override void OnCreated() => _iconPlace = new Vector2(ItemIconRoot.LocalPosition.X, ItemIconRoot.LocalPosition.Y);

    private static Sprite? FindIcon(UpgradeInfo upgrade, string farmName, GameState state) =>
        state.SpriteSetupController.GetFarmSpriteSetup(farmName)?.GetUpgradeIcon(upgrade.Name, 0, state.UpgradesController);

    private void PrepareFarm(BaseCurLevelInfoProvider level, GameState state)
    {
        CurUnlockType = UnlockType.Farm;
        // Null stands for no further farm. The scene is still shown then, with an icon and texts
        // of its own, and the farm's reward is given out in both cases.
        string? farm = state.FarmController.FindNextFarmName(level.FarmName);
        FarmIconSpriteSetup? icons = farm == null
            ? state.SpriteSetupController.GetNoFarmIconsSpriteSetup()
            : state.SpriteSetupController.GetFarmIconsSpriteSetup(farm);
        ItemIconImage.Sprite = icons?.Icon;
        TitleText.SetText(Texts + (farm == null ? "NoFarmUnlockedTitle" : "FarmUnlockedTitle"));
        ItemNameText.SetText(farm == null ? Texts + "NoFarmUnlockedText" : "Common.FarmNames." + farm);
        ItemDescriptionText.SetText(Texts + (farm == null ? "NoFarmUnlockedReward" : "FarmUnlockedReward"));
        GiftAnimation.PrepareShowAnim(level.GetFarmReward(), state.SpriteSetupController, state.LocaleController);
    }

    /// <summary>A machine that brings something to serve comes before a booster, any other after it. Without a picture in the shop it is not shown.</summary>
    private void PrepareKitchen(BaseCurLevelInfoProvider level, Level kitchen, LevelId next, GameState state)
    {
        // PlayShowAnim goes through the active gift slots whatever was unlocked, so they are
        // prepared with an empty reward here.
        GiftAnimation.PrepareShowAnim(new RewardInfo(), state.SpriteSetupController, state.LocaleController);
        // True counts as greater than false, so a machine with foods wins over one without. Among
        // equals the first in the list stays, and with no match the result is null.
        UpgradeInfo? machine = level.GetUpgradeInfos()
            .Where(upgrade => upgrade.UnlockLevel == next.LevelIndex && FindIcon(upgrade, level.FarmName, state) != null)
            .MaxBy(upgrade => FoodsOf(upgrade).Count > 0);
        List<string> foods = machine == null ? [] : FoodsOf(machine);
        BoosterInfo? booster = state.BoostersController.GetBoosterInfos().FirstOrDefault(booster => booster.UnlockLevel == next);
        // A booster and a machine with two foods: the machine is shown. A booster and a machine
        // without foods: the booster. A machine alone is shown with or without foods, and with
        // neither the type stays Unknown, so there is no scene.
        if (booster != null && foods.Count == 0) PrepareBooster(level, booster.BoosterType);
        else if (machine != null) PrepareUpgrade(level, kitchen, machine, foods, state);

        List<string> FoodsOf(UpgradeInfo upgrade) => UnlockedFoods.Find(state.FarmController, next, upgrade);
    }

    private void PrepareUpgrade(BaseCurLevelInfoProvider level, Level kitchen, UpgradeInfo upgrade, List<string> foods, GameState state)
    {
        // For a farm "A" and an upgrade "B" the name is looked up under
        // "Gameplay.WinWindow.Unlock.Upgrades.A.B_0.Name". Renaming either one needs new text
        // keys.
        string texts = $"{Texts}Upgrades.{level.FarmName}.{upgrade.Name}_0.";
        CurUnlockType = UnlockType.Upgrade;
        ItemIconImage.Sprite = FindIcon(upgrade, level.FarmName, state);
        TitleText.SetText(Texts + "UpgradeUnlockedTitle");
        ItemNameText.SetText(texts + "Name");
        ItemDescriptionText.SetText(foods.Count > 0 ? Texts + "UpgradeUnlockedFoods" : texts + "Desc");
        // With four foods and three items the error is logged, the first three foods are shown and
        // the fourth is left out.
        if (foods.Count > FoodItems.Count)
            Log.TraceErrorFormat(FarmLogTag.Behaviour, this, "Not enough FoodItems for upgrade '{0}'. Need: '{1}', have '{2}'",
                upgrade.Name, foods.Count, FoodItems.Count);
        for (int i = 0; i < Math.Min(foods.Count, FoodItems.Count); i++)
            FoodItems[i].Init(kitchen.CurFarmSpriteSetup.GetFoodUnlockSprites(foods[i], level, kitchen.DishHelper));
    }

    private void PrepareBooster(BaseCurLevelInfoProvider level, BoosterType booster)
    {
        CurUnlockType = UnlockType.Booster;
        ItemIconImage.Sprite = level.SharedSpriteSetup.GetBoosterIconSprite(booster);
        TitleText.SetText(Texts + "BoosterUnlockedTitle");
        // The booster type itself is part of the key, so a new type needs a Title and a Desc among
        // the texts.
        ItemNameText.SetText($"Common.Boosters.{booster}.Title");
        ItemDescriptionText.SetText($"Common.Boosters.{booster}.Desc");
    }

    private Motion PlayShowAnim()
    {
        Root.Active = true;
        Background.Alpha = 0;
        TapToContinueCycleAnim.ResetAnim();
        ItemIconRoot.AddRect().AnchoredPosition = _iconPlace - new Vector2(0, IconDepth);
        ItemIconRoot.LocalScale = default;
        Motion show = Motion.Sequence(this);
        // Index comes after Where, so only active items are counted and the foods follow each
        // other without gaps: at .8, .97 and 1.14 seconds.
        foreach ((int index, WinWindowFoodItem food) in FoodItems.Where(static food => food.Node.Active).Index())
        {
            // Each food shrinks to nothing at once, otherwise it would stand there in full size
            // until its turn.
            food.Hide();
            show.At(FoodsStart + index * Interval, food.PlayShowAnim());
        }
        // The slots start at 1.87 and 2.04 seconds and so on. The method itself is handed over,
        // not a motion that was made here.
        foreach ((int index, GiftAnimationSlot gift) in GiftAnimation.GiftAnimationSlotsContainer.ActiveSlots.Index())
            show.At(GiftsStart + index * Interval, gift.PlayShowAnim);
        return show
            .At(0, Background.FadeTo(BackgroundAlpha, BackgroundFadeTime))
            .At(0, ItemIconRoot.ScaleTo(1, IconTime))
            .At(0, ItemIconRoot.JumpLocallyTo(_iconPlace, IconJump, IconTime))
            .Follow(ShowAnims);
    }

    private Motion PlayHideAnim()
    {
        Motion hide = Motion.Sequence(this);
        // Foods leave from .3 seconds on, just when the icon is gone, each .13 after the one
        // before. The background starts to fade at .73 and is gone at 1.06.
        foreach ((int index, WinWindowFoodItem food) in FoodItems.Where(static food => food.Node.Active).Index())
            hide.At(FoodsHideStart + index * FoodsHideInterval, food.PlayHideAnim());
        return hide
            .At(0, ItemIconRoot.ScaleTo(0, HideTime))
            .At(BackgroundHideStart, Background.FadeTo(0, BackgroundFadeTime))
            .Follow(HideAnims);
    }
}
