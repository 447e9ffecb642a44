#include "assets/references/AssetReference.h"
#include "engine/drawing/Layers.h"
#include "engine/input/UICamera.h"
#include "engine/services/StandIns.h"
#include "engine/sound/AudioClip.h"
#include "engine/storage/KeyValueStore.h"
#include "features/notifications/NotificationStrategy.h"
#include "foundation/time/DizaTime.h"
#include "frame/composition/MainGameInstaller.h"
#include "frame/composition/MetaData.h"
#include "frame/features/IFeatureController.h"
#include "frame/worldMapSignals.h"
#include "meta/purchases/PaymentPurchase.h"
#include "model/GameModel.h"
#include "model/config/ParsedConfigFile.h"
#include "model/config/ParsedGameConfig.h"
#include "model/state/ParsedStatefulRegiment.h"
#include "model/state/ParsedUserState.h"
#include "model/state/ParsedUserStateQueues.h"
#include "model/state/playerRecords.h"
#include "net/accounts/IdentityPreferences.h"
#include "services/attribution/integrationCommands.h"
#include "services/audio/AudioService.h"
#include "services/audio/SoundSettings.h"
#include "services/audio/UnitSounds.h"
#include "services/developer/CheatHelper.h"
#include "services/tracking/TrackingController.h"
#include "support/game/PlayedGame.h"
#include <set>

namespace Diza {

namespace {

using testing::ElementsAre;

class InTheGame : public testing::Test {
protected:
    InTheGame() { game.Arrive(GameModule::WorldMap); }

    template <class StandIn>
    static StandIn& Device() {
        return engine::Player::Current().Part<StandIn>();
    }
    /// All audio sources. The first two play music.
    static std::vector<engine::AudioSource*> Sources() {
        return engine::SceneObject::Find(AudioService::RootName)->GetAll<engine::AudioSource>();
    }
    static int Playing() { return static_cast<int>(std::ranges::count_if(Sources(), &engine::AudioSource::IsPlaying)); }

    PlayedGame game{"map"};
    IAudioService& audio = game.Get<IAudioService>();
    const Ptr<engine::AudioClip> halfASecond =
        Make<engine::AudioClip>(engine::AudioClip::Samples(engine::AudioClip::Rate / 2));
};

TEST_F(InTheGame, MusicCrossFadesAndFollowsItsVolume) {
    const auto music = Sources();
    ASSERT_TRUE(music[0]->IsPlaying());
    EXPECT_FLOAT_EQ(music[0]->Volume(), 0.7f);
    EXPECT_FLOAT_EQ(engine::AudioListener::Volume(), 0.9f);

    audio.SwitchToBattleMusic();
    game.Play("step 0.1");
    EXPECT_EQ(Playing(), 2);
    game.Play("step 0.6");
    EXPECT_FALSE(music[0]->IsPlaying());
    EXPECT_FLOAT_EQ(music[1]->Volume(), 0.7f);

    audio.SwitchToBattleMusic();
    audio.SetMusicVolume(0);
    EXPECT_EQ(Playing(), 1) << "the same track goes on, in silence";
    EXPECT_EQ(music[1]->Volume(), 0);
    audio.FadeMusicOut();
    game.Play("step 0.6");
    EXPECT_EQ(Playing(), 0);
}

TEST_F(InTheGame, SoundsShareAPoolAndAnOldHandleNeverStopsALaterSound) {
    const Ptr<IAudioHandle> old = audio.Play2DSound(halfASecond);
    for (int more = 0; audio.Play2DSound(halfASecond); ++more) ASSERT_LT(more, 20) << "the pool has no end";
    const size_t sources = Sources().size();
    game.Play("step 0.6");

    const Ptr<IAudioHandle> later = audio.Play2DSound(halfASecond, {.Loop = true});
    EXPECT_FALSE(old->IsValid());
    old->Invalidate();
    EXPECT_TRUE(later->IsValid());
    EXPECT_EQ(Sources().size(), sources);
    later->Invalidate();
    EXPECT_EQ(Playing(), 1);
}

TEST_F(InTheGame, ButtonsClick) {
    game.Play("state DailyLoginRewards \n tap Collect \n state WorldMap \n step 5");
    ASSERT_EQ(Playing(), 1);
    game.Play("tap SettingsButton");
    EXPECT_EQ(Playing(), 2);
}

TEST_F(InTheGame, AClipThatFailsToLoadFreesItsSource) {
    game.Play("error animation/Pulse");  // it is no sound
    const Ptr<IAudioHandle> missing = audio.Play2DSound(AudioClipAssetReference("animation/Pulse"));
    game.Play("step 0.5");
    EXPECT_FALSE(missing->IsValid());
    const size_t sources = Sources().size();
    EXPECT_TRUE(audio.Play2DSound(halfASecond)->IsValid());
    EXPECT_EQ(Sources().size(), sources);
}

TEST_F(InTheGame, AUnitMarchesWithOneLoopUntilItStands) {
    engine::SceneObject& unit = engine::SceneObject::Make("Unit");
    auto& animator = unit.AddComponent<engine::Animator>();
    auto& sounds = unit.AddComponent<UnitSounds>();
    sounds.MovementRef = AudioClipAssetReference("music/Music_Battle");
    sounds.Initialize();

    animator.SetBool("Walk", true);
    sounds.UnitMoveSnd();
    sounds.UnitMoveSnd();
    game.Play("step 0.1");
    EXPECT_EQ(Playing(), 2);
    animator.SetBool("Walk", false);
    game.Play("step 0.1");
    EXPECT_EQ(Playing(), 1);

    SoundSettings::SetVolume(SoundType::Sound, 0);
    animator.SetBool("Walk", true);
    sounds.UnitMoveSnd();
    EXPECT_TRUE(sounds.Moving);
    EXPECT_EQ(Playing(), 1);
}

TEST_F(InTheGame, AnalyticsReachTheServerWithThePlayersContext) {
    game.WaitUntil([&] { return game.Server().Count("track") >= 5; });  // awake, funnel, device, pgr, start
    TrackingData data;
    MainGameInstaller::Resolve<TrackingController>().AddParametersTo(data);
    EXPECT_THAT(data.Keys(),
                ElementsAre("pas", "bc", "hac", "soc", "pve", "pvp", "bandits", "tkvuserid", "mfs", "env", "glang"));
    EXPECT_EQ(ToText(data.At("soc")), game.Server().ValueOf("resources.gold.stock"));
    EXPECT_EQ(ToText(data.At("tkvuserid")), game.Server().LastUserId());
    EXPECT_GT(data.At("pas").As<int>(), 0);
    EXPECT_EQ(data.At("mfs").As<int>(), 10);
}

TEST_F(InTheGame, RemindersWaitWhileTheGameIsInTheBackground) {
    const Ptr<ParsedUserState> state = game.Get<GameModel>().User().State();
    const int now = DizaTime::UtcNowUnix();
    state->regiments.ItemAt(0).second->availableAt = now + 300;
    state->regiments.ItemAt(1).second->availableAt = now + 100;
    const std::string province = "C01_P15";
    state->queues->provinces.Set(
        province, Make<ParsedProvinceQueue>(ParsedProvinceQueue{.id = province, .availableAt = now + 50}));

    game.Pause();
    const auto& pending = Device<engine::LocalNotificationsStandIn>().pending;
    const int passed = DizaTime::UtcNowUnix() - now;  // a new second may have begun during the pause's frame
    std::vector<std::string> lines;
    for (const auto& reminder : pending)
        lines.push_back(
            Format("{0} {1} {2} in {3}",
                   {reminder.id, reminder.profile, reminder.title,
                    (reminder.due - engine::Player::Clock().UtcTicks()) / TimeSpan::TicksPerSecond + passed}));
    EXPECT_THAT(lines, testing::IsSupersetOf({"1 regiments Back on their feet in 300",
                                              "9 worldmapevents The scouts have returned in 50"}));

    game.ResumeAfter(5);
    EXPECT_TRUE(pending.empty());
}

TEST(Reminders, OfTheShippedWorldHaveTheirTexts) {
    PlayedGame game("all");
    game.Arrive(GameModule::WorldMap);
    const ParsedUserState& state = *game.Get<GameModel>().User().State();
    const int soon = DizaTime::UtcNowUnix() + 60;
    state.queues->expedition = Make<ParsedExpeditionJob>(ParsedExpeditionJob{.availableAt = soon});
    const auto item = Make<JsonParsedItemState>(*state.itemStates.ItemAt(0).second);
    item->availableAt = soon;
    state.queues->itemStates.Set("item", item);
    const auto training = Make<ParsedRegimentUpgradeState>();
    training->finishedAt = soon;
    state.queues->regimentUpgrades.Set("GUA_1", training);

    game.Pause();
    std::set<NotificationSource> sources;
    for (const auto& reminder : engine::Player::Current().Part<engine::LocalNotificationsStandIn>().pending) {
        sources.insert(static_cast<NotificationSource>(reminder.id));
        EXPECT_EQ((reminder.title + reminder.message).find_first_of("_{"), std::string::npos) << reminder.message;
    }
    using enum NotificationSource;
    EXPECT_THAT(sources, testing::IsSupersetOf({Expedition, ItemUpgrade, RegimentUpgrade, NextSeason, JerricaEvent}));
}

struct AttributionDesk final : engine::Attribution {
    void Start(const engine::AttributionConfig&) override {}
    void Track(const std::string& token, const Parameters& parameters, const Parameters& partners, double revenue,
               const std::string& currency) override {
        sent.push_back(
            Format("{0} {1} {2} {3}{4}", {token, parameters.Get("user"), partners.Count(), revenue, currency}));
    }
    std::string Campaign() const override { return campaign; }

    std::string campaign;
    std::vector<std::string> sent;
};

struct Consent final : Object, IFeatureController {
    void LoadGlobalUnlocks(const std::vector<std::string>&) override {}
    bool IsFeatureUnlocked(FeatureType feature) const override {
        return isGiven && feature == FeatureType::HasAcceptedAdjustEvents;
    }
    DateTime GetUnlockTime(FeatureType) const override { return {}; }
    bool isGiven = false;
};

TEST_F(InTheGame, MarketingMilestonesNeedConsentAndCountOnce) {
    AttributionDesk desk;
    Consent consent;
    const auto build = Make<MetaData>(game.Get<MetaData>());
    build->AdjustAppId = "app";
    engine::Container services(&game.Get<engine::Container>());
    services.Bind<engine::Attribution>().FromInstance(desk);
    services.Bind<IFeatureController>().FromInstance(consent);
    services.Bind<MetaData>().FromInstance(build);
    services.Bind<ITrackingProvider>().To<AdjustTrackingProvider>().Single();

    services.Create<UserRegisterSuccessfullyCommand>()->Execute({{"user", 7}});
    services.Create<PlayerReadyToPlayCommand>()->Execute();
    consent.isGiven = true;
    for (int twice = 0; twice < 2; ++twice) {
        services.Create<AssetsDownloadFinishedCommand>()->Execute();
        services.Signals().Fire(ShireLiberatedSignal{"C01_S188"});
        services.Signals().Fire(ShireLiberatedSignal{"C01_T003"});
    }
    services.Create<TrackInAppPurchaseSucceededCommand>()->Execute(
        {{Make<PaymentProduct>(PaymentProduct{499, "EUR"})}});
    EXPECT_THAT(desk.sent, ElementsAre("local3 davorudad_un_7 0 0", "local2 davorudad_un_7 0 0",
                                       "local5 davorudad_un_7 0 0", "local1 davorudad_un_7 0 4.99EUR"));

    desk.campaign = "spring";
    for (int twice = 0; twice < 2; ++twice) engine::SceneObject::Find("Adjust")->Send("OnAttributionChanged", "spring");
    game.Play("step 2");
    EXPECT_EQ(game.Server().Count("ActivateMarketingCampaign"), 1);
}

TEST_F(InTheGame, TheDevelopersPanelTakesTheTouchesAndPlayersHaveNoCheats) {
    auto& panel = Device<engine::DebugPanelStandIn>();
    const Ref<engine::UICamera> input = engine::UICamera::ForLayer(engine::Layers::UI);
    panel.SetVisible(true);
    EXPECT_FALSE(input->UsesTouch());
    game.Play("error empty cheat service called");
    panel.Run("X4");
    EXPECT_EQ(engine::Player::Clock().TimeScale(), 1);
    panel.SetVisible(false);
    EXPECT_TRUE(input->UsesTouch());
    EXPECT_FALSE(engine::SceneObject::Find("InputBlocker"));
}

TEST_F(InTheGame, AResetAccountStartsAsAnotherPlayerOnTheSameServers) {
    const std::string player = IdentityPreferences::UserId();
    engine::KeyValueStore::SetText("override_admin_endpoint", "https://admin");
    CheatHelper::ResetAccountAndReloadMetaGame();
    game.Arrive(GameModule::WorldMap);
    EXPECT_NE(IdentityPreferences::UserId(), player);

    CheatHelper::ShowUserInAdminTool();
    EXPECT_THAT(Device<engine::UrlOpenerStandIn>().opened,
                ElementsAre("https://admin/user/show/" + IdentityPreferences::UserId()));
}

}  // namespace

}  // namespace Diza
