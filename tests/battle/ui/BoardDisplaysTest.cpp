#include "battle/runner/players.h"
#include "battle/ui/amounts/UnitViewStackSize.h"
#include "battle/ui/board/Battle3DUI.h"
#include "battle/ui/board/UnitViewPrediction.h"
#include "support/game/GameStage.h"
#include "support/rules/SmallBattle.h"

namespace Diza {

namespace {

TEST(Outlines, FollowTheBorderOfEachConnectedArea) {
    BattleLogic::SmallBattle battle;
    const auto areas =
        Battle3DUI::GroupTilesToAreas({battle.At(1, 1), battle.At(5, 5), battle.At(1, 2), battle.At(1, 1)});
    ASSERT_THAT(areas, testing::SizeIs(2));
    // The areas have ten and six corners, and the first corner is repeated to close the line.
    EXPECT_THAT(Battle3DUI::CalculateOutlineForArea(areas[0]), testing::SizeIs(11));
    EXPECT_THAT(Battle3DUI::CalculateOutlineForArea(areas[1]), testing::SizeIs(7));

    battle.Ground(1, 2).Height = 1;
    EXPECT_THAT(Battle3DUI::CalculateOutlineForArea(areas[0]), testing::SizeIs(13)) << "up the step and down again";
}

TEST(Outlines, GoAroundARingAndNotItsHole) {
    BattleLogic::SmallBattle battle;
    const auto neighbours = battle.At(3, 3).Neighbors();
    const auto areas = Battle3DUI::GroupTilesToAreas({neighbours.rbegin(), neighbours.rend()});
    ASSERT_THAT(areas, testing::SizeIs(1));
    EXPECT_THAT(Battle3DUI::CalculateOutlineForArea(areas.front()), testing::SizeIs(19));
}

class UnitDisplays : public GameStage {
protected:
    void Pass(double seconds) {
        for (const double end = engine::Player::Clock().Time() + seconds; engine::Player::Clock().Time() < end;)
            engine.Step();
    }
};

TEST_F(UnitDisplays, TheBarShowsWoundsAndTheNumberCountsTheFallen) {
    auto& display = Open<UnitViewStackSize>();
    const auto shown = [&] {
        return std::pair(display.SizeLabel->Text(), display.HealthBar->ForegroundProgressBar->Value());
    };
    display.Init(root.Object(), 12, 50);

    display.UpdateStackSize(12, 20);
    Pass(0.5);
    EXPECT_TRUE(display.HealthBar->Object().IsActive());
    display.UpdateStackSize(10, 50);
    Pass(0.2);
    EXPECT_EQ(shown(), std::pair(std::string("12"), 0.4f)) << "the number waits for the bar";
    Pass(2);
    EXPECT_EQ(shown(), std::pair(std::string("10"), 0.4f));
    EXPECT_FALSE(display.HealthBar->Object().IsActive());

    display.UpdateStackSize(10, 10);
    EXPECT_EQ(shown().second, 1) << "the bar slides at each blow";
}

TEST_F(UnitDisplays, APredictionCountsSoldiersAndNoMoreThanThereAre) {
    BattleLogic::SmallBattle battle;
    auto& display = Open<UnitViewPrediction>();
    display.Init(battle.Unit(battle.second, 1, 1));
    const engine::UILabel& label = *display.Object().GetInChildren<engine::UILabel>(engine::Search::All);
    const Color authored = label.Color();

    const std::tuple<int, int, PredictionTypes, const char*, Color> cases[] = {
        {30, 80, PredictionTypes::Normal, "3-5", authored},
        {4, 9, PredictionTypes::Decimate, "0", Color::Green},
        {10, 19, PredictionTypes::Fire, "1", Color::Red},
        {1, 3, PredictionTypes::Percentage, "34%", UnitViewPrediction::ShareColor},
        {0, 0, PredictionTypes::Percentage, "0%", UnitViewPrediction::ShareColor},
    };
    for (const auto& [min, max, type, text, color] : cases) {
        display.ShowPredictionLabel({.Min = min, .Max = max}, type);
        EXPECT_EQ(label.Text(), text);
        EXPECT_EQ(label.Color(), color) << text;
    }

    display.Init(battle.Unit(battle.objects.Make<Human>(), 2, 2));
    display.ShowPredictionLabel({.Min = 10, .Max = 19}, PredictionTypes::Decimate);
    EXPECT_EQ(label.Color(), Color::Red) << "the player's own loss, though the attacker has an advantage";
}

}  // namespace

}  // namespace Diza
