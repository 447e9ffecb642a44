#include "features/cheats/CheatService.h"
#include "frame/routines/ICoroutineService.h"
#include "model/GameModel.h"
#include "model/config/ParsedConfigFile.h"
#include "model/state/ParsedUserState.h"
#include "model/state/playerRecords.h"
#include "support/game/PlayedGame.h"
#include "support/game/SentEvents.h"

namespace Diza {

namespace {

class Cheats : public testing::Test {
protected:
    Cheats() { game.Play("state DailyLoginRewards \n tap Collect \n tap CloseButton \n state WorldMap"); }

    const ParsedUserState& State() const { return *game.Get<GameModel>().User().State(); }

    PlayedGame game{"all"};
    const Ptr<CheatService> cheats = game.Get<engine::Container>().Create<CheatService>();
};

TEST_F(Cheats, WinAndLoseBattlesThatAreReportedLikeAnyOther) {
    SentEvents events;
    game.Play("battle C01_S181 \n state Battle \n deploy \n turn");
    cheats->KillAllEnemiesAndSucide();
    game.Play(
        "wait DefeatButton \n tap DefeatButton \n state WorldMap \n battle C01_S181 \n wait Battlefield_Btn_Start");
    game.Arrive(GameModule::Battle);
    cheats->KillAllEnemies();
    game.Play("wait VictoryButton");

    const auto reports = events.With("battleid");
    ASSERT_EQ(reports.size(), 4u) << "a start and an end of each";
    EXPECT_EQ(ToText(reports[1].At("shireid")), "C01_S181");
    EXPECT_EQ(reports[1].At("outcome").As<int>(), 0);
    EXPECT_EQ(reports[3].At("outcome").As<int>(), 1);
    EXPECT_EQ(reports[3].At("units").As<int>(), 3);
    EXPECT_EQ(ToText(reports[3].At("battleid")), ToText(reports[2].At("battleid")));
    EXPECT_GT(reports[0].At("pve").As<int>(), 0);
}

TEST_F(Cheats, GiveCardsAndItemsAndTrainTheArmy) {
    const auto use = [&](void (CheatService::*cheat)()) {
        (*cheats.*cheat)();
        game.Play("state Meta");
        game.Arrive(GameModule::WorldMap);
    };
    const auto score = [&] { return std::stod(game.Server().ValueOf("regiments.GUA_1.score")); };
    const Ptr<ParsedConfigFile> config = game.Get<GameModel>().Config().ConfigFile();

    const auto items = State().itemStates.Count();
    use(&CheatService::GiveAllItems);
    EXPECT_EQ(State().itemStates.Count(), items + config->items.size());

    game.Play("set inventory.regimentUpgrades []");
    use(&CheatService::GiveAllUpgrades);
    EXPECT_FALSE(State().inventory->regimentUpgrades.empty());

    game.Play("set regiments.GUA_1.upgradeSetStates {} \n set regiments.GUA_1.level 12");
    const double untrained = score();
    use(&CheatService::ApplyAllUpgrades);
    const double trained = score();
    EXPECT_GT(trained, untrained);
    use(&CheatService::ApplyAllUpgrades);
    EXPECT_EQ(score(), trained);
    game.Play("agree");
}

TEST_F(Cheats, UploadAStateAndShowTheirViews) {
    game.Get<ICoroutineService>().StartCoroutine(cheats->UpdateUserState(R"({"marketingCampaigns": ["spring"]})", 5));
    game.WaitUntil([&] { return Contains(game.Server().ValueOf("marketingCampaigns"), "spring"); });

    cheats->FactionStatus();
    game.Play("wait FactionCheatStatusView");
    cheats->FactionStatus();
    game.Play("gone FactionCheatStatusView");

    cheats->ShowRewardWithoutChest();
    game.Play("wait GatchaRewardScreenView \n step 5");
}

}  // namespace

}  // namespace Diza
