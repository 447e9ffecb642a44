#include "support/game/Veteran.h"
#include "ui/cards/portraits/RegimentPortraitGridWidget.h"

namespace Diza {
namespace {

using PortraitRows = Veteran;

TEST_F(PortraitRows, TheyStayWhereThePlayerHasDraggedThem) {
    struct Row {
        const char* open;
        const char* drag;
    };
    for (const Row& row : {Row{"tap Nav_Barracks_Button \n tap grid_GUA_1 \n state Barracks", "drag 80% 79% 30% 79%"},
                           Row{"tap Nav_DrillSgt_Button \n step 1 \n tap \"Veteran Training\" \n wait \"War Diary\"",
                               "drag 50% 19% 10% 19%"}}) {
        game.Play(std::string("leave \n ") + row.open + "\n step 2");
        const engine::Transform& list = engine::FindComponent<RegimentPortraitGridWidget>()->ScrollView->Transform();
        const float start = list.LocalPosition().x;
        game.Play(std::string(row.drag) + "\n step 3");
        const float dragged = list.LocalPosition().x;
        ASSERT_LT(dragged, start - 50) << row.open;

        game.Play("stay 900");
        EXPECT_NEAR(list.LocalPosition().x, dragged, 1) << row.open;
    }
    game.Play("wait \"War Diary\"");  // what the player has unfolded
}

}  // namespace
}  // namespace Diza
