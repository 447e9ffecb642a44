/*
 * A view follows a value: a function reads it, and another shows it whenever it differs from what
 * was shown last. Followers look in the frame after NoteChange(), and also at regular intervals in
 * case nobody has told them. The tests change a string, step the frames and compare what the
 * boards have recorded, including boards that are hidden, destroyed or fail to read.
 */
#include "frame/Follow.h"
#include "foundation/Foundation.h"
#include "foundation/time/DizaTime.h"
#include "support/SteppedEngine.h"
#include <gtest/gtest.h>

using namespace Diza;

namespace {

class Board final : public engine::Component {
public:
    void Show(const std::string& text) { SteppedEngine::Record(Name() + " " + text); }
};

class FollowTest : public testing::Test {
protected:
    // Sets the value first, then tells the followers. Tests that assign news directly leave out
    // the second part on purpose.
    void Change(std::string text) {
        news = std::move(text);
        Followers::NoteChange();
    }

    SteppedEngine engine;
    Foundation foundation;
    std::string news = "one";
    // Declared after the engine, which has to exist before a component can be added to it.
    Board& board = engine.Add<Board>("board");
};

}  // namespace

TEST_F(FollowTest, ShowsWhatHasChanged) {
    Follow(
        &board, [this] { return news; }, &Board::Show);
    // Follow() shows the current value at once, before any frame has passed.
    EXPECT_EQ(engine.Recorded(), "board one");
    engine.Step(90);
    EXPECT_EQ(engine.Recorded(), "");
    Change("two");
    engine.Step();
    EXPECT_EQ(engine.Recorded(), "board two") << "in the same frame";
    news = "three";
    engine.Step(31);
    EXPECT_EQ(engine.Recorded(), "board three") << "within a second, though nobody has told";
}

TEST_F(FollowTest, WhatIsShownAlreadyOnlyWaitsForChanges) {
    FollowChanges(
        &board, [this] { return news; }, &Board::Show);
    engine.Step(31);
    EXPECT_EQ(engine.Recorded(), "");
    Change("two");
    engine.Step();
    EXPECT_EQ(engine.Recorded(), "board two");
    // The comparison is with the value seen last, not with the one from the start, so "one" counts
    // as a change again.
    Change("one");
    engine.Step();
    EXPECT_EQ(engine.Recorded(), "board one") << "back to the beginning is news, too";
}

TEST_F(FollowTest, AHiddenViewCatchesUpWhenItAppears) {
    Follow(
        &board, [this] { return news; }, &Board::Show);
    board.Object().SetActive(false);
    Change("two");
    engine.Step();
    Change("three");
    engine.Step(60);
    EXPECT_EQ(engine.Recorded(), "board one");
    // "two" came and went while the board was hidden, so only the latest value is shown.
    board.Object().SetActive(true);
    engine.Step();
    EXPECT_EQ(engine.Recorded(), "board three");
}

TEST_F(FollowTest, EndsWithItsOwnerOrInFavourOfAnother) {
    Subscription following = Follow(
        &board, [this] { return news; }, &Board::Show);
    // The new follower is made before the assignment ends the old one, so both show their first
    // value; from then on only the new one answers.
    following = Follow(
        &board, [this] { return news + "!"; }, &Board::Show);
    Change("two");
    engine.Step();
    EXPECT_EQ(engine.Recorded(), "board one, board one!, board two!");

    // One view closes itself and the next, and opens a third.
    Board& next = engine.Add<Board>("next");
    Follow(
        &board, [this] { return news; },
        [&](const std::string& text) {
            board.Show(text);
            if (text != "three") return;
            // This view would have its turn later in the same round, so the round must cope with
            // followers that vanish while it runs.
            next.Object().Destroy();
            // Destroys the owner of the callback that is running. The callback still uses its
            // captures below, so it has to stay alive until it returns.
            board.Object().Destroy();
            Follow(
                &engine.Add<Board>("last"), [this] { return news; }, &Board::Show);
        });
    Follow(
        &next, [this] { return news; }, &Board::Show);
    // Leaves the board with a single follower, and the next line discards what the new ones showed
    // when they began.
    following.End();
    engine.Recorded();
    Change("three");
    engine.Step();
    Change("four");
    engine.Step(60);
    EXPECT_EQ(engine.Recorded(), "board three, last three, last four");
}

TEST_F(FollowTest, AFaultIsReportedOnceAndHarmsNoOther) {
    bool isBroken = false;
    Follow(
        &board, [&] { return isBroken ? throw base::GameError("no state") : news; }, &Board::Show);
    Board& other = engine.Add<Board>("other");
    Follow(
        &other, [this] { return news; }, &Board::Show);
    engine.Recorded();
    engine.Expect("no state");
    isBroken = true;
    Change("two");
    // The value can't be read in any of these frames, yet only one report is expected, and the
    // other board gets its news.
    engine.Step(100);
    EXPECT_EQ(engine.Recorded(), "other two");
    isBroken = false;
    engine.Step(31);
    // A failed read doesn't count as seen, so "two" is still news compared with "one".
    EXPECT_EQ(engine.Recorded(), "board two");
}

TEST_F(FollowTest, NothingIsReadWhileTheStateIsLoaded) {
    Follow(
        &board, [this] { return news; }, &Board::Show);
    // Stops the regular looks too, or 60 frames would be enough to find the new value. Resume()
    // then causes a look in the next frame, although no change was noted.
    Followers::Rest();
    news = "two";
    engine.Step(60);
    EXPECT_EQ(engine.Recorded(), "board one");
    Followers::Resume();
    engine.Step();
    EXPECT_EQ(engine.Recorded(), "board two");
}
