#include "engine/container/SignalBus.h"
#include "engine/input/Touches.h"
#include "features/events/strongholds/site/StrongholdBestResultView.h"
#include "features/events/strongholds/site/StrongholdSettings.h"
#include "features/worldmap/view/EventMapObjectView.h"
#include "foundation/time/DizaTime.h"
#include "model/GameModel.h"
#include "model/signals/eventSignals.h"
#include "model/state/ParsedUserState.h"
#include "model/state/ParsedWorldConfig.h"
#include "model/state/worldRecords.h"
#include "support/game/PlayedGame.h"
#include "ui/input/InputBlockerService.h"

namespace Diza {
namespace {

class Strongholds : public testing::Test {
protected:
    Strongholds() {
        game.Play(
            "state DailyLoginRewards\n tap Collect\n state LeaderboardNewSeason\n tap CloseButton\n state WorldMap");
    }

    /// Sets the time only in the client, so the server's answers don't change it.
    static void ResetIn(const std::string& shireId, int seconds) {
        PlayedGame::Get<GameModel>().User().State()->world->strongholdDetails.Get(shireId)->resetAt =
            DizaTime::UtcNowUnix() + seconds;
    }
    int Refreshes() { return game.Server().Count("StrongholdTimeoutReset"); }

    PlayedGame game{"all"};
};

TEST_F(Strongholds, EachResetTimeAsksForOneRefresh) {
    struct Case {
        std::string shireId, state;
        int resetIn, refreshes;
    };
    // The screen of an event also sends a request at each visit.
    for (const Case& one : {Case{"C01_S181", "Stronghold", -60, 1}, Case{"C01_S181", "Stronghold", 6, 1},
                            Case{"C01_S181", "Stronghold", 600, 0}, Case{"C01_E001", "BrigandStronghold", -60, 1},
                            Case{"C01_E001", "BrigandStronghold", 6, 2}}) {
        const int before = Refreshes();
        ResetIn(one.shireId, one.resetIn);
        game.Play("visit " + one.shireId + "\n state " + one.state +
                  "\n step 15\n key back\n gone \"Attack!\"\n step 0.5");
        EXPECT_EQ(Refreshes() - before, one.refreshes) << one.state << " " << one.resetIn;
    }
}

TEST_F(Strongholds, ATapOnTheShipOpensAScreenThatStaysUntilItsEventEnds) {
    game.Play("gone CloseButton\n pan C01_E001\n step 2");
    const auto tapOnShip = [] { engine::Touches::Tap(engine::FindComponent<EventMapObjectView>()->Object()); };
    {
        const auto block = PlayedGame::Get<IInputBlockerService>().Block();
        tapOnShip();
        game.Play("step 1\n screen WorldMap");
    }
    tapOnShip();
    game.Play("state BrigandStronghold\n step 1");
    auto& signals = PlayedGame::Get<engine::SignalBus>();
    signals.Fire(EventEndSignal{DavorudadEventType::zerudEvent20});
    game.Play("step 1\n wait StartBattle");
    signals.Fire(EventEndSignal{DavorudadEventType::dazerudEvent19});
    game.Play("gone StartBattle");
}

TEST_F(Strongholds, ThePlateFollowsTheBestResult) {
    using enum StrongholdResultPlateCategory;
    StrongholdSettings settings;
    settings.BattlesPerPlateCategory = 10;
    settings.StarLevelsPerCategory = 5;
    for (const auto& [won, category, stars] :
         {std::tuple{0, Wood, 0}, {9, Wood, 4}, {23, Silver, 1}, {40, Diamond, 0}}) {
        const auto plate = StrongholdBestResultsViewData::Of(won, settings);
        EXPECT_EQ(plate.Category, category) << won;
        EXPECT_EQ(plate.StarLevel, stars) << won;
    }
}

}  // namespace
}  // namespace Diza
