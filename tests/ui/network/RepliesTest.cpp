#include "ui/network/replies.h"
#include "engine/container/SignalBus.h"
#include "meta/metaGameSignals.h"
#include "model/GameModel.h"
#include "model/diff/ParsedUserStateDiff.h"
#include "net/messages/armyRequests.h"
#include "net/messages/playerRequests.h"
#include "support/game/PlayedGame.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"

namespace Diza {

/// Takes in replies that change regiments, and counts how often these are loaded again.
class Replies : public testing::Test {
protected:
    Replies() {
        game.Play("state DailyLoginRewards");
        game.Get<engine::SignalBus>().Subscribe<ControllersReloadedSignal>(&loads, &Loads::Count);
    }
    void Take(const ReplyIntake::Take& take, int level, const std::string& regiment = "GUA_1") {
        const std::string diff = R"({"regiments":{")" + regiment + R"(":{"level":)" + std::to_string(level) + "}}}";
        take(type.read(diff, "diff"), game.Get<GameModel>());
    }
    ReplyIntake::Take Await(const IDizaMessage& call) { return game.Get<ReplyIntake>().Await(call, type); }

    struct Loads : base::Object {
        void Count() { ++count; }
        int count = 0;
    };

    PlayedGame game{"all"};
    Loads loads;
    const ReplyType type = ReplyType::Of<ParsedUserStateDiff>();
    const ReplyIntake::Take other = Await(Network::State(""));
    const Network::PromoteRegiment shownAhead{"", "GUA_1"};
};

TEST_F(Replies, APresenterOutlivesTheLoadThatItsRegimentsChangeCauses) {
    const auto guard = game.Get<IViewPresenter>().GetRegiment("GUA_1");
    Take(other, 7);
    EXPECT_EQ(loads.count, 1);
    EXPECT_EQ(guard->Level(), 7);
}

TEST_F(Replies, WhatIsShownAheadIsLoadedOnlyIfAnotherReplyHasComeBetween) {
    Take(Await(shownAhead), 7);
    EXPECT_EQ(loads.count, 0);
    const ReplyIntake::Take sentBefore = Await(shownAhead);
    Take(other, 8);
    Take(sentBefore, 9);
    EXPECT_EQ(loads.count, 2);
}

TEST_F(Replies, WhatAnotherDeviceHasDoneIsLoadedAlsoWithAReplyThatIsShownAhead) {
    Take(Await(shownAhead), 7, "PIK_1");
    EXPECT_EQ(loads.count, 1);
    EXPECT_EQ(game.Get<IViewPresenter>().GetRegiment("PIK_1")->Level(), 7);
}

TEST_F(Replies, RecruitsGrowWithTheArmyAlsoWhenItsOwnGrowthIsShownAhead) {
    const int level = game.Get<IViewPresenter>().GetRegiment("GUA_4")->Level();
    const auto withLevel = [](int number) { return "\"level\":" + std::to_string(number) + ",\"xp\""; };
    const std::string recruit = ReplaceAll(game.Server().ValueOf("transientState.lockedRegiments.GUA_4"),
                                           withLevel(level), withLevel(level + 1));
    const std::string diff = R"({"transientState":{"lockedRegiments":{"GUA_4":)" + recruit + "}}}";
    Await(shownAhead)(type.read(diff, "diff"), game.Get<GameModel>());
    EXPECT_EQ(game.Get<IViewPresenter>().GetRegiment("GUA_4")->Level(), level + 1);
    EXPECT_EQ(loads.count, 0);
}

}  // namespace Diza
