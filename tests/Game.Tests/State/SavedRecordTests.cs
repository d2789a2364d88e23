using System.Xml;
using Tillory.Core.Controller.Analytics.State;

namespace Tillory.Tests.State;

public class SavedRecordTests
{
    private const string Nothing = "soft='0' suns='0' lives='0' unlimited_lives='0'><boosters /><unlimited_boosters /><collectibles /><meta_objects />";

    private const string Reward = "soft='5' suns='6' lives='7' unlimited_lives='7200000'><boosters><booster type='Zen' amount='2' /></boosters>"
        + "<unlimited_boosters><unlimited_booster type='Shield' time='1500' /></unlimited_boosters><collectibles><collectible type='Bricks' amount='3' /></collectibles>"
        + "<meta_objects><meta_object type='Bakery' amount='1' /></meta_objects>";

    private const string Placed = "flip='true' build_finish_time='1700000000' building_complete='false' build_ad_skip_count='1' x='2' y='-3'";
    private const string Earned = "<order coins='4' coins_acquire_speed='0.25' save_time='1700000000' />";

    /// <summary>Every record with everything it can hold, as a late player's save has it.</summary>
    public static TheoryData<Type, string> FullRecords => new()
    {
        { typeof(RegularProgressControllerImplState), "<e last_level_won='true' farm='Sunny' level='7'><farm name='America' progress='0,1500,2|1,-1,1|' /><farm name='Sunny' progress='2,900,3|' /><reward name='old' value='true' /></e>" },
        { typeof(EndlessProgressControllerImplState), "<e random_seed='1' permutation_index='2' permutation_farm_index='3' config_farm_name='Beach' level_block_index='4' level_index='5' total_farm_index='6' total_level_index='7' cur_tries='8' total_tries='9' need_migrate='true'><saved_farms saved_farm='Beach' /><saved_farms saved_farm='Greece' /></e>" },
        { typeof(ProgressControllerState), "<e last_level_won='false' farm='America' level='1'><farm name='America' progress='0,1500,2|' /><endless random_seed='1' permutation_index='0' permutation_farm_index='0' config_farm_name='' level_block_index='0' level_index='0' total_farm_index='0' total_level_index='0' cur_tries='0' total_tries='0' /></e>" },
        { typeof(FarmCatControllerState), "<e farm='America' level='3' has_cat='true' />" },
        { typeof(BoosterSuggestionControllerState), "<e><level_loss level_type='Regular' level_loss_count='2' /><level_loss level_type='Endless' level_loss_count='0' /></e>" },
        { typeof(BalanceControllerState), "<e soft='12450' />" },
        { typeof(LivesControllerState), "<e lives='3' delivery_finish_time='1700000000' unlimited_finish_time='-62135596800' migrated_0200='true' />" },
        { typeof(BoostersControllerState), "<e tutorial_booster='Zen'><boosters><booster type='Shield' amount='4' unlocked='true' shown_menu='true' /></boosters><unlimited_boosters><unlimited_booster type='Zen' time='1700000000' /></unlimited_boosters><delayed_unlimited_boosters><delayed_unlimited_booster type='PanicButton' time='60000' source='sale' /></delayed_unlimited_boosters></e>" },
        { typeof(CollectiblesControllerState), "<e><collectible name='Wood' amount='5' initial_given='true' /><collectible name='Paint' amount='0' initial_given='false' /></e>" },
        { typeof(AchievementsControllerState), "<e><achievement name='SomethingOfTomorrow' completed='true' progress='9' /></e>" },
        { typeof(RewardControllerState), $"<e><pending_reward id='gift' {Reward}</pending_reward></e>" },
        { typeof(CompensationControllerState), $"<e><compensation {Reward}</compensation><compensation {Nothing}</compensation></e>" },
        { typeof(ShopControllerState), "<e><payments><payment product_id='pack' type='SoftPack' price='2.99' timestamp='1700000000' /></payments></e>" },
        { typeof(PayerStatusControllerState), "<e start_farm_name='America' moved='true' />" },
        { typeof(SalesControllerState), $"<e><active_sale name='MarketDay' start_time='1' end_time='2' last_shown='3' times_purchased='4' {Reward}</active_sale><finished_sale name='Picnic' start_time='1' end_time='2' shown='true' max_show_time='3' finish_reason='3' {Nothing}</finished_sale></e>" },
        { typeof(StarterPackControllerState), "<e><active name='Welcome' start='1' last_show='2'><bought_product_ids id='a' /></active><finished name='Old' start='1' finish='2' finish_reason='Progress' shown='true' max_show_time='3'><bought_product_ids id='b' /></finished></e>" },
        { typeof(NoAdsOfferControllerState), "<e last_window_show_time='5' offer_enabled_logged='true' />" },
        { typeof(SegmentationControllerState), "<e><segment value='payers' /><segment value='late' /></e>" },
        { typeof(CrossPromoControllerState), "<e cross_promo_system_state='{&quot;a&quot;:1}' />" },
        { typeof(AdvertisementControllerState), "<e next_level_index_for_no_ad='1' first_launch_time='2' day_index='3' current_ad_booster_index='4' ad_booster_received='true' ad_booster_type='Zen' ad_booster_used='true' meta_ad_next_reset_time='5' meta_ad_cur_set_index='6' meta_ad_cur_step_index='7' meta_ad_daily_set_count='8' ad_system_state='{}' is_user_properties_migrated='true' total_ad_revenue='0.5' interstitial_ad_revenue='0.25' rewarded_ad_revenue='0.125'><ad_counts name='lives' value='1' /><total_daily_ads name='lives' value='1' /><total_watched_by_type name='Rewarded' value='1' /></e>" },
        { typeof(UpgradesControllerState), "<e><farm name='America'><upgrade name='BreadOven' level='2' unlock_shown='true' /></farm></e>" },
        { typeof(UpgradesDeliveryControllerState), "<e><deliveries farm='America' upgrade_name='Cow' upgrade_level='2' time='9' ad_skip='1' soft_skip_price='3' price_soft='4' /></e>" },
        { typeof(StrikeEventControllerState), $"<e need_show_help='true'><active_state id='one' level_index='2' level_started='true' tries='3' need_show_start_window='true' finish_reason='2' finish_window_shown='true' start_time='4' need_claim_reward='true'><saved_reward {Reward}</saved_reward><level name='0' value='1' /><level name='3' value='2' /></active_state><finished_ids id='zero' /><finished_tutorials name='help' /></e>" },
        { typeof(EndlessGameplayControllerState), "<e active='true' suns='1' total_suns='2' pumpkin='3' stage='4' pumpkins_completed='5' first_level_won='true' first_window_shown='true' need_show_start='true' need_show_finish='true' need_give_finish_reward='true' />" },
        { typeof(ABTestControllerState), "<e test_config_variant='v' max_level_index='7'><active_test name='price' value='low' /><group name='low' /></e>" },
        { typeof(AfCampaignControllerState), "<e af_campaign='spring'><ua_info name='aj_network' value='net' /></e>" },
        { typeof(GeoInformationControllerState), "<e user_country='DE' />" },
        { typeof(LocaleControllerState), "<e current_locale='Greek' />" },
        { typeof(PlayerStateControllerState), "<e last_updated_version='4' login_reward_received='true' />" },
        { typeof(TimeControllerState), "<e last_server_time='1700000000' time_cheat_offset='1500' />" },
        { typeof(TimeInGameControllerState), "<e total_time_in_game='1230.5' />" },
        { typeof(UpdateControllerState), "<e last_version='0.34.1' pending_reward='true' cohort='c'><new_currency_conversion_info old_soft_amount='1' old_hard_amount='2' new_currency_amount='3' /></e>" },
        { typeof(SoundControllerState), "<e sound_enabled='false' music_enabled='true' />" },
        { typeof(NotificationsControllerState), "<e notifications_enabled='false' />" },
        { typeof(RateMeControllerState), "<e stop='true' skip='true'><shown id='level_10' /></e>" },
        { typeof(InterviewControllerState), "<e><passed_interviews id='first' /></e>" },
        { typeof(StoryControllerState), "<e><finished index='3' /></e>" },
        { typeof(DialogControllerState), "<e><finished id='hello' /></e>" },
        { typeof(ComicsControllerState), "<e shown='true' />" },
        { typeof(MetaControllerState), $"<e total_order_soft='5' road_setup='true'>"
            + $"<active_characters><active_character id='c' type='true' mode='5' owner_id='h' dst_id='m' "
            + $"resource_type='Bread' resource_amount='1' cafe_timer='1500' x='1' y='0' /></active_characters>"
            + $"<placed_houses><house id='h' type='House_0' {Placed} requested_resource='Milk' generate_quest_time='9' /></placed_houses>"
            + $"<placed_factories><factory id='f' type='Cafe' {Placed}>{Earned}"
            + $"<input_storages><input_storage type='Flour' amount='2' /></input_storages><output_storages><output_storage type='' amount='0' /></output_storages>"
            + $"<cafe_place id='c' /><cafe_place id='_None' /><cafe_queue><queue_path /></cafe_queue></factory></placed_factories>"
            + $"<placed_markets><market id='m' type='Market' {Placed}>{Earned}"
            + $"<storage type='Bread' amount='3' /><queue><characters character='c' /><queue_path><path_node x='1' y='0' /></queue_path></queue></market></placed_markets>"
            + $"<placed_roads><road id='r' type='DirtRoad' x='1' y='0' /></placed_roads>"
            + $"<placed_decors><decor id='d' type='Bench' {Placed} /></placed_decors><farm_level level='2' reward_buildings='9' />"
            + "<stored_objects><object type='Bench' amount='0' /></stored_objects>"
            + "<unlocked_regions><name name='Zone1' unlock_shown='false' /></unlocked_regions>"
            + "<restoration_objects><name name='Barn'><step name='Walls' unlock_shown='true' /></name></restoration_objects>"
            + "<unlock_shown><type name='Bench' value='true' /></unlock_shown></e>" },
        { typeof(AnalyticsControllerState), "<e><common force_set_payer_state='false' /><country country_code_updated='true' country_tier='1' /><session previous_session_end='1789980000' current_session_end='1789990000' current_session_id='812' is_session_started='false' /><version last_app_version='0.34.1' start_app_version='0.20.0' last_config_version='34' start_config_version='20' /></e>" },
        { typeof(TutorialControllerState), "<e><unfinished_tutorial value='a' /><tutorial name='b' value='true' /><tutorial name='c' value='false' /></e>" },
    };

    [Theory]
    [MemberData(nameof(FullRecords))]
    public void What_is_saved_comes_back_and_is_saved_the_same_way(Type record, string xml)
    {
        Assert.Equal(xml, SaveAgain(record, xml));
        // So does a new player's record.
        string fresh = SaveAgain(record, SaveAgain(record, null));
        Assert.Equal(fresh, SaveAgain(record, fresh));
    }

    [Fact]
    public void Every_controller_but_those_that_come_later_has_its_record_here()
    {
        IEnumerable<Type> records = AuthoredTypes.Assemblies().SelectMany(assembly => assembly.GetTypes())
            .Where(type => (type.Name.EndsWith("ControllerState") && !type.Name.EndsWith("SubControllerState")) || type.Name.EndsWith("ControllerImplState"));
        Assert.Empty(records.Except(FullRecords.Select(row => (Type)row[0])));
    }

    [Fact]
    public void Old_and_broken_entries_are_read_as_well_as_they_can_be()
    {
        using var log = new LogWatch();
        var progress = Load<RegularProgressControllerImplState>("<e><farm name='America' progress='3,100,1|4,abc,1|5,0,1|3,7,7||9,9' /><farm progress='1,1,1|' /></e>");
        Assert.Equal([3, 5], progress.LevelStates.Values.Select(level => level.LevelId.LevelIndex));
        Assert.Equal(100, progress.LevelStates.Values.First().Score);
        Assert.StartsWith("Duplicate levelId", log.Records.Single().Text);
        progress.RepairNextLevel(new LevelId("America", 0));
        Assert.Equal(("America", 0), (progress.NextLevel!.FarmName, progress.NextLevel.LevelIndex));

        var lives = Load<LivesControllerState>("<e migrated_0200='false' last_time='60' delivery_finish_time='5'><unlimited_lives start='120' duration='1500' /></e>");
        Assert.Equal((-1, DateTime.MinValue, 1500L), (lives.Lives, lives.LivesDeliveryFinishTime, lives.LegacyUnlimitedLivesDuration.MsLong));
        Assert.Equal(TimeUtils.ConvertFromUnixTimestamp(60), lives.LegacyLastTimerStart);

        var shop = Load<ShopControllerState>("<e><payments><payment type='HardPack' price='x' /></payments></e>");
        Assert.Equal((ProductType.SoftPack, 0f, true), (shop.Payments[0].Type, shop.Payments[0].Price, shop.IsPayer));
        Assert.Equal(["<e current_locale='English' />", "<e current_locale='ChineseSimplified' />"],
            new[] { "Thai", "Chinese" }.Select(language => SaveAgain(typeof(LocaleControllerState), $"<e current_locale='{language}' />")));
        Assert.Empty(Load<CollectiblesControllerState>("<e><collectible name='Unknown' amount='1' /></e>").CollectibleStates);
        Assert.Null(Load<StrikeEventControllerState>("<e><active_state id='' tries='3' /></e>").ActiveEventState);
        Assert.True(Load<UpgradesControllerState>("<e need_migrate='true' />").NeedMigrate);
        Assert.Equal(["<e><passed_interviews id='first' /></e>"],
            new[] { "<e><passed_interviews /><passed_interviews id='first' /></e>" }.Select(text => SaveAgain(typeof(InterviewControllerState), text)));
    }

    [Fact]
    public void An_entry_without_a_name_is_not_saved()
    {
        using var log = new LogWatch();
        var interviews = new InterviewControllerState();
        interviews.PassInterview("");
        interviews.PassInterview("one");
        interviews.PassInterview("one");
        Assert.Equal("<e><passed_interviews id='one' /></e>", Save(interviews));
        var tutorials = new TutorialControllerState();
        tutorials.SetTutorialFinished("", true);
        Assert.Equal("<e />", Save(tutorials));
        Assert.Equal(2, log.Records.Count);
    }

    [Fact]
    public void Pending_rewards_wait_under_one_id_each_and_are_copies()
    {
        using var log = new LogWatch();
        var rewards = new RewardControllerState();
        var gift = new RewardInfo { Soft = 5, Boosters = { new RewardBoosterInfo { BoosterType = BoosterType.Zen, Amount = 1 } } };
        rewards.AddPendingReward("gift", gift);
        gift.Boosters[0].Amount = 99;
        rewards.AddPendingReward("gift", new RewardInfo { Soft = 7 });
        rewards.AddPendingReward("", gift);
        rewards.AddPendingReward("none", new RewardInfo());
        rewards.RemovePendingReward("other");
        Assert.Equal((5, 1), (rewards.PendingRewardInfos.Single().RewardInfo.Soft, rewards.PendingRewardInfos[0].RewardInfo.Boosters[0].Amount));
        Assert.Equal(["Reward 'gift' is already pending", "Reward id is null or empty", "Reward 'none' is empty", "No pending reward 'other'"], log.Records.Select(record => record.Text));
    }

    [Fact]
    public void Materials_and_boosters_are_there_as_soon_as_somebody_asks()
    {
        var boosters = new BoostersControllerState();
        Assert.Equal(0, boosters.GetBoosterAmount(BoosterType.Zen));
        Assert.Contains("<booster type='Zen' amount='0'", Save(boosters));
        boosters.AddDelayedUnlimitedBooster(BoosterType.Zen, TimeDelta.FromSec(1), "a");
        boosters.AddDelayedUnlimitedBooster(BoosterType.Zen, TimeDelta.FromSec(2), "b");
        boosters.RemoveDelayedUnlimitedBoosterState(BoosterType.Zen);
        Assert.True(boosters.TryGetDelayedUnlimitedBoosterTime(BoosterType.Zen, out TimeDelta time, out string source));
        Assert.Equal((2f, "b"), (time.Sec, source));
        Assert.Equal(CollectibleType.Glass, new CollectiblesControllerState().GetOrCreateCollectibleState(CollectibleType.Glass).CollectibleType);
    }

    private static T Load<T>(string xml) where T : XmlNodeSerializable<T>, new() => new T().Load(Parse(xml));

    private static string Save<T>(T record) where T : XmlNodeSerializable<T>
    {
        XmlElement element = new XmlDocument().CreateElement("e");
        record.Save(element);
        return element.OuterXml.Replace('"', '\'');
    }

    private static string SaveAgain(Type record, string? xml) =>
        (string)typeof(SavedRecordTests).GetMethod(nameof(SaveAgainAs), System.Reflection.BindingFlags.NonPublic | System.Reflection.BindingFlags.Static)!.MakeGenericMethod(record).Invoke(null, [xml])!;

    private static string SaveAgainAs<T>(string? xml) where T : XmlNodeSerializable<T>, new() => Save(xml == null ? new T() : Load<T>(xml));

    private static XmlElement Parse(string xml)
    {
        var document = new XmlDocument();
        document.LoadXml(xml);
        return document.DocumentElement!;
    }
}
