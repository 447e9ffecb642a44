#include "engine/script/SeenScreen.h"
#include "engine/services/StandIns.h"
#include "flow/GameFlowManager.h"
#include "frame/composition/MetaData.h"
#include "frame/composition/MetaGameInstaller.h"
#include "meta/metaGameSignals.h"
#include "model/missions/IInvasionService.h"
#include "net/signon/socialRecords.h"
#include "services/audio/SoundSettings.h"
#include "support/game/PlayedGame.h"
#include "ui/popups/IPopupFactory.h"

namespace Diza {

namespace {

using testing::ElementsAre;
using testing::HasSubstr;

class Popups : public testing::Test {
protected:
    Popups() { game.Arrive(GameModule::WorldMap); }

    static const std::vector<std::string>& Opened() {
        return engine::Player::Current().Part<engine::UrlOpenerStandIn>().opened;
    }
    static IPopupFactory& Factory() { return PlayedGame::Get<IPopupFactory>(); }

    PlayedGame game{"map", engine::Display::OffScreen};
};

TEST_F(Popups, SettingsKeepTheVolumesAndLeadToSupportCreditsAndTheCommunity) {
    Factory().ShowSettingsScreen();
    game.Play(R"(wait "Version: 1.0.0.1 (un0"
                 check
                 tap MusicToggle
                 tap "Support"
                 step 1
                 tap "Terms"
                 tap "Credits"
                 wait "A game of banners"
                 step 1
                 check
                 tap CreditsScreenPopupWidget/Close
                 gone CreditsScreenPopupWidget
                 tap ChangeLanguageButton
                 step 0.5
                 check
                 tap SettingsScreenView/Close
                 gone SettingsScreenView)");
    EXPECT_NEAR(SoundSettings::GetVolume(SoundType::Music), 0.5, 0.1);
    EXPECT_EQ(SoundSettings::GetVolume(SoundType::Sound), 1);

    Factory().ShowSettingsScreen();
    game.Play(R"(tap "Community"
                 check
                 tap "News"
                 tap _discordButton
                 wait "opens outside"
                 check
                 tap "Open")");
    EXPECT_THAT(Opened(),
                ElementsAre(game.Server().Url() + "/help/support?language=en",
                            game.Get<MetaData>().TermsAndConditionsEndpoint, HasSubstr("news."), HasSubstr("chat.")));
}

TEST_F(Popups, SettingsSignInAndOutAndFallBackToTheGeneralSupportPage) {
    Factory().ShowSettingsScreen();
    game.Play(R"(tap "Sign out"
                 wait "Are You Sure?"
                 check
                 tap RightButton
                 tap "Achievements"
                 wait "Sign in to see"
                 tap "Sign in"
                 wait "Sign out"
                 tap "Achievements"
                 step 1
                 disturb support RuleViolation
                 tap "Support"
                 step 1)");
    EXPECT_THAT(Opened(), ElementsAre(game.Get<MetaData>().FallbackSupportToolEndpoint));
    EXPECT_EQ(engine::Player::Current().Part<engine::AchievementsStandIn>().timesOpened, 1);

    game.Get<MetaData>().IsShowingCheatButton = true;
    Factory().ShowSettingsScreen();
    game.Play(R"(tap "Clean cache"
                 wait "All downloaded content is deleted"
                 check
                 tap "Okay"
                 state Meta)");
    game.Arrive(GameModule::WorldMap);
    EXPECT_FALSE(Factory().IsPopupActive());
}

TEST_F(Popups, LeavingTheGameNeedsAConfirmation) {
    int confirmed = 0;
    const auto ask = [&] {
        Factory().ShowAppExitPopup([&] {
            ++confirmed;
            game.Get<engine::SignalBus>().Fire(CleanUpBeforeShutdownSignal{});
        });
    };
    ask();
    game.Play("wait \"Stay\" \n check \n tap \"Stay\" \n gone AppExitPopup");
    EXPECT_EQ(confirmed, 0);
    ask();
    game.Play("tap \"Leave\" \n gone AppExitPopup");
    EXPECT_EQ(confirmed, 1);
}

/// Accepts every name except one.
struct Registry final : Object, IInvasionService {
    void SetPlayerName(const std::string& name, NameCallback onSuccess, std::function<void()>,
                       std::function<void()> onNotAvailable, std::function<void()>) override {
        name == "Grubak" ? onNotAvailable() : onSuccess(name);
    }

    IInvasionsModel& Model() override { throw GameError("not asked"); }
    void LoadInvasions(const OrderedMap<std::string, Ptr<ParsedInvasionTarget>>&) override {
        throw GameError("not asked");
    }
    void GetPlayerName(NameCallback, std::function<void()>) override { throw GameError("not asked"); }
    void ReplaceMissionTarget(const Ptr<IMissionPresenter>&) override { throw GameError("not asked"); }
};

TEST_F(Popups, ANameIsCheckedWhileItIsTypedAndThenByTheServer) {
    Registry registry;
    engine::Container meta(&MetaGameInstaller::Resolve<engine::Container>());
    meta.Bind<IInvasionService>().FromInstance(registry);
    MetaGameInstaller::UseContainer(meta);

    std::string outcome;
    Factory().ShowNameInputPopup([&] { outcome += "named"; }, [&] { outcome += "declined"; }, "Onward");
    game.Play(R"(tap InputField
                 type G_r
                 wait "at least"
                 check
                 type ubak
                 tap "Confirm"
                 wait "Another commander"
                 tap InputField
                 type é2
                 tap "Confirm"
                 wait "So It Is Written"
                 wait "Grubaké2"
                 check
                 tap "Onward")");
    EXPECT_EQ(outcome, "named");
}

TEST_F(Popups, AnotherAccountIsOfferedAndCanBeDeclined) {
    Factory().ShowConflict_LoginToExistingUser(Make<PublicPlayerProfile>(), "g123");
    game.Play(R"(wait "S:g123"
                 check
                 tap "Keep this one"
                 gone "S:g123")");
}

}  // namespace

}  // namespace Diza
