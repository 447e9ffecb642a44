#include "battle/ui/hud/CrushingVictoryWidget.h"
#include "battle/ui/hud/UnitsSetup.h"
#include "battle/ui/results/IBattleEndBehaviour.h"
#include "engine/storage/files.h"
#include "features/factions/results/FactionBattleResults.h"
#include "features/results/BattleReport.h"
#include "meta/forge/IUltraProgressionService.h"
#include "rules/definitions/IMetaGameUnitContext.h"
#include "support/game/GameStage.h"
#include "support/rules/SmallBattle.h"
#include "ui/localization/LocalizationManager.h"

namespace Diza {

namespace {

class HudRules : public GameStage {
protected:
    HudRules() { LocalizationManager::ProcessLanguageData(*engine::ReadFile("content/resources/Localization.en.txt")); }
};

TEST_F(HudRules, ACrushingVictoryIsPossibleWhileEveryLimitHolds) {
    const struct {
        int turnLimit, lossLimit, turns, losses;
        const char* failure;
    } cases[] = {
        {8, -1, 4, 3, nullptr},
        {8, -1, 5, 0, "Crushing_Victory_Failed_Turns"},
        {-1, 1, 9, 1, nullptr},
        {-1, 0, 1, 1, "Crushing_Victory_Failed_Losses"},
        {8, 1, 4, 1, nullptr},
        {8, 1, 1, 2, "Crushing_Victory_Failed_Losses"},
        {8, 1, 5, 0, "Crushing_Victory_Failed_Turns"},
        {7, 1, 4, 0, nullptr},
    };
    for (const auto& one : cases) {
        SCOPED_TRACE(&one - cases);
        auto& widget = Open<CrushingVictoryWidget>();
        widget.SetLimits(one.turnLimit, one.lossLimit);
        for (int turn = 1; turn < 2 * one.turns; ++turn) widget.UpdateTurnsPlayed((turn + 1) % 2, turn);
        widget.UpdateUnitsLost(one.losses);
        EXPECT_EQ(widget.IsFulfilled(), !one.failure);
        EXPECT_EQ(widget.StateFailed->IsActive(), one.failure != nullptr);
        if (one.failure) EXPECT_EQ(widget.Title->Text(), Localized(one.failure));
    }
}

TEST_F(HudRules, ACrushingVictoryTellsWhatIsStillAllowed) {
    const struct {
        int turnLimit, lossLimit, losses;
        const char* text;
    } cases[] = {
        {7, 0, 0, "Crushing victory: win within 4 turns, lose no regiment"},
        {1, 0, 0, "Crushing victory: win now, lose no regiment"},
        {7, 2, 0, "Crushing victory: win within 4 turns, 2 may fall"},
        {7, 2, 1, "Crushing victory: win within 4 turns, 1 may fall"},
        {-1, 0, 0, "Crushing victory: lose no regiment"},
        {-1, 1, 0, "Crushing victory: 1 regiment may fall"},
        {-1, 1, 1, "Crushing victory: lose no regiment"},
    };
    for (const auto& one : cases) {
        auto& widget = Open<CrushingVictoryWidget>();
        widget.SetLimits(one.turnLimit, one.lossLimit);
        widget.UpdateUnitsLost(one.losses);
        EXPECT_EQ(widget.Title->Text(), one.text);
    }
}

TEST_F(HudRules, ABattleIsFinishedOnce) {
    auto& behaviour = engine::SceneObject::Make("End").AddComponent<CustomEndBehaviour>();
    int finishes = 0;
    behaviour.Init([&] { ++finishes; }, {});
    BattleResultsInfo info;
    behaviour.FinishBattle(info);
    behaviour.FinishBattle(info);
    EXPECT_EQ(finishes, 1);
}

TEST(ArmySetup, IsOrderedByRoundedScoreThenLevelThenSortId) {
    const auto isBefore = [](const BattleLogic::IMetaGameUnitContext& x, const BattleLogic::IMetaGameUnitContext& y) {
        return UnitsSetup::Compare(x, y) < 0 && UnitsSetup::Compare(y, x) > 0;
    };
    EXPECT_TRUE(isBefore({.Level = 1, .RegimentScore = 10.0006}, {.Level = 2, .RegimentScore = 10.0004}));
    EXPECT_TRUE(isBefore({.Level = 2, .RegimentScore = 10.0001}, {.Level = 1, .RegimentScore = 10.0004}));
    EXPECT_TRUE(isBefore({.SortId = 3}, {.SortId = 4}));
}

class TwoParagonSoldiers final : public IUltraProgressionService {
    int GetProgressionBonusStackSize(const std::string&) const override { return 2; }

    bool IsActiveForPlayer() const override { return true; }
    bool IsActiveForPlayerRegiment(const std::string&) const override { return true; }
    int GetLevelForDust(int) const override { return 0; }
    int GetUltraProgressionLevelSumForAllPlayerRegiments() const override { return 0; }
    int GetUltraProgressionLevelSumForAllRegiments(
        const OrderedMap<std::string, Ptr<ParsedStatefulRegiment>>&) const override {
        return 0;
    }
    int GetDustToNextLevel(const std::string&) const override { return 0; }
    void ApplyDust(const std::string&, int, Callback) override {}
    void ConvertInventoryItem(const std::string&, int, Callback) override {}
    void MassConvertInventoryItems(const std::vector<std::string>&, Callback) override {}
};

TEST(BattleReports, LeaveOutParagonSoldiersAndRepeatedRegiments) {
    BattleLogic::SmallBattle battle;
    BattleResultsInfo info;
    int column = 0;
    for (const auto& [id, fallen] : {std::pair("GUA_1", 1), {"PIK_1", 4}, {"GUA_1", 5}}) {
        BattleLogic::BaseUnit& unit = battle.Unit(battle.first, column++, 0);  // 5 soldiers with 10 hit points
        unit.DamageSystem().DealDamage(fallen * 10);
        info.GetUnits().Add(&unit, Make<UnitResult>(UnitResult{.Id = id, .PlayerId = "me"}));
    }

    const auto results = BattleReport::GetBattleResults(info, TwoParagonSoldiers(), false);
    EXPECT_EQ(results->result, "surrender");
    const auto& regiments = results->regiments.At("me");
    EXPECT_EQ(regiments.At("GUA_1").initialStackSize, 3);
    EXPECT_EQ(regiments.At("GUA_1").remaining, 3);
    EXPECT_EQ(regiments.At("PIK_1").remaining, 1);

    // They don't march against another commander.
    const auto pvp = BattleReport::GetBattleResults(info, TwoParagonSoldiers(), true);
    EXPECT_EQ(pvp->regiments.At("me").At("GUA_1").remaining, 4);
}

TEST(FactionMedals, DependOnCrushingVictoryAndLosses) {
    using enum FactionStageCompletionStatus;
    using enum BattleLogic::GameEndReason;
    for (const auto& [reason, isCrushing, hasLoss, medal] : {std::tuple(Lost, true, false, None),
                                                             {Won, true, false, Gold},
                                                             {Won, true, true, Silver},
                                                             {Won, false, false, Silver},
                                                             {Won, false, true, Bronze}}) {
        BattleResultsInfo info;
        info.SetEndReason(reason);
        info.SetCrushingVictory(isCrushing);
        if (hasLoss) info.LoseUnit();
        EXPECT_EQ(FactionBattleResults::CompletionStatusOf(info), medal);
    }
}

}  // namespace

}  // namespace Diza
