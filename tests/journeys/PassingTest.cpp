#include "Passing.h"
#include "engine/storage/files.h"
#include "main/launch/whereabouts.h"
#include "support/game/KeptPromises.h"

namespace Diza {
namespace {

/// The checks of a journey look at a screen that has come to rest. This plays journeys once more, and notes after each
/// touch what is heard and what moves on the way: rewards that fly, numbers that count, a chest that opens unless it is
/// skipped. Battles have records of their own, and their script mustn't wait.
class PassingThings : public testing::TestWithParam<const char*> {
protected:
    static bool IsTouch(const std::string& word) {
        return word == "tap" || word == "key" || word == "visit" || word == "restart";
    }
    static bool IsLeftOut(const std::string& word) {
        return word == "check" || word == "picture" || word == "fresh" || word == "pause";
    }

    void Begin(const std::string& line) {
        touch = IsInBattle() ? "" : line;
        passing.Begin();
    }
    /// Waits until nothing new comes for a while: in what a touch cuts short, a frame more or less would tell.
    void End() {
        if (touch.empty() || IsInBattle()) return;
        constexpr int MostLooks = 5;
        size_t count = 0;
        for (int looks = 0; looks < MostLooks && (looks == 0 || count != passing.Count()); ++looks) {
            count = passing.Count();
            game.Play("step 3");
        }
        Lines moving = passing.End();
        // The checks read texts, and a countdown counts fast only while a journey lets a day pass.
        std::erase_if(moving,
                      [](const std::string& one) { return one.ends_with('"') || one == "~ _timeLabel counts"; });
        if (!moving.empty()) record.Expect(touch, moving);
    }

    const std::string file = "tests/journeys/" + std::string(GetParam()) + ".play";
    const Lines lines = Split(*engine::ReadFile(file), '\n');
    PlayedGame game{lines[0].substr(std::string("#! --start ").size())};
    Record record{"journeys/pages/passing", GetParam()};
    Passing passing{game.Script()};
    std::string touch;
};

TEST_P(PassingThings, AreAsRecorded) {
    if (IsSanitised) GTEST_SKIP() << "EveryButton taps the same things";
    SCOPED_TRACE(file);
    Begin("start");
    for (const std::string& text : lines) {
        const std::string line(Trim(text.substr(0, text.find("  #")))), word = line.substr(0, line.find(' '));
        if (line.starts_with('#') || IsLeftOut(word)) continue;
        if (IsTouch(word)) {
            End();
            Begin(line);
        }
        game.Play(line);
    }
    End();
}

/// Those with moments to which no tap on the map leads.
INSTANTIATE_TEST_SUITE_P(, PassingThings,
                         testing::Values("allianceQuests", "goldWeekend", "promotion", "subscription", "training",
                                         "urns"),
                         [](const auto& one) { return std::string(one.param); });

}  // namespace
}  // namespace Diza
