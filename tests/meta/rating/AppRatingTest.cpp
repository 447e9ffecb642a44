#include "meta/rating/AppRatingService.h"
#include "model/state/playerRecords.h"
#include <gtest/gtest.h>

namespace Diza {

TEST(AppRating, OnlySeasonedPlayersAreAskedEverMoreRarelyAndNeverAfterAYes) {
    constexpr int Day = 86400, Asked = 1'000'000;
    const struct {
        const char* choice;
        int showCount, wins, since;
        bool isAsked;
    } cases[] = {{"", 0, 20, Day, false},          {"", 0, 21, Day, true},
                 {"later", 1, 21, 7 * Day, false}, {"later", 1, 21, 7 * Day + 1, true},
                 {"later", 2, 21, 8 * Day, false}, {"later", 3, 21, 300 * Day, false},
                 {"later", 4, 21, 8 * Day, true},  {"Positive_yes", 1, 99, 900 * Day, false}};
    for (const auto& row : cases) {
        const auto decision = Make<ParsedAppRatingDecision>();
        decision->lastChoice = row.choice;
        decision->showCount = row.showCount;
        decision->lastActionTimestamp = Asked;
        EXPECT_EQ(AppRatingCalculator::ShouldShowPopUp(decision, row.wins, Asked + row.since), row.isAsked)
            << &row - cases;
    }
}

}  // namespace Diza
