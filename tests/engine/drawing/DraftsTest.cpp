#include "engine/drawing/Drafts.h"
#include <gtest/gtest.h>

using namespace engine;

TEST(Drafts, AreMadeWhileMuchMovesAndThenReplacedFromTopToBottom) {
    struct Case {
        const char* what;
        std::string changes;   // of each frame: all of the picture, much, little or nothing
        std::string pictures;  // drafts, frames that replace rows of the last draft, and others
    };
    const Case cases[] = {
        {"a camera moves", "ammm--------", "ddddddddrrr-"},
        {"it moves again before the whole draft is replaced", "a-----mm--------", "dddddrrdddddrrr-"},
        {"much changes, but only in every third frame", "a----m--m--m--", "dddddrrr------"},
        {"little changes", "alllllllll", "dddddrrr--"},
    };
    constexpr int Height = 240;
    for (const auto& [what, changes, pictures] : cases) {
        Drafts drafts;
        std::string made;
        int rest = 0;
        for (const char change : changes) {
            const double share = change == 'a' ? 1 : change == 'm' ? 0.5 : change == 'l' ? 0.1 : 0;
            const Drafts::Choice choice = drafts.Next(share, Height, true);
            made += choice.isDraft ? 'd' : choice.bottom < choice.top ? 'r' : '-';
            EXPECT_EQ(choice.top, choice.isDraft ? 0 : rest) << what << ", frame " << made.size();
            rest = choice.isDraft ? Height : choice.bottom;
        }
        EXPECT_EQ(made, pictures) << what;
        EXPECT_EQ(rest, 0) << what;
    }
}
