#include "ui/popups/PopupStack.h"
#include <gtest/gtest.h>

namespace Diza {

namespace {

struct Sheet final : Object, IPopup {
    void Close() override {
        isOpen = false;
        CallIfSet(onClose);
    }
    bool IsShown() const override { return isOpen; }
    bool EndsWithScreen() const override { return !isNews; }

    bool isOpen = true, isNews = false;
    Callback onClose;
};

}  // namespace

TEST(PopupStack, TheUppermostPopupClosesFirstThenWhatItOpenedThenWhatItCovered) {
    PopupStack stack;
    const auto below = Make<Sheet>(), above = Make<Sheet>(), next = Make<Sheet>();
    above->onClose = [&] { stack.Track(next); };
    stack.Track(below);
    stack.Track(above);
    for (const auto& sheet : {above, next, below}) {
        EXPECT_TRUE(stack.IsAnyShown());
        EXPECT_TRUE(sheet->isOpen);
        EXPECT_TRUE(stack.CloseCurrent());
        EXPECT_FALSE(sheet->isOpen);
    }
    EXPECT_FALSE(stack.IsAnyShown());
    EXPECT_FALSE(stack.CloseCurrent());
}

TEST(PopupStack, WhenAllCloseNewsStaysAndWhatOpensThereby) {
    PopupStack stack;
    const auto below = Make<Sheet>(), news = Make<Sheet>(), above = Make<Sheet>(), next = Make<Sheet>();
    news->isNews = true;
    below->onClose = [&] { stack.Track(next); };
    for (const auto& sheet : {below, news, above}) stack.Track(sheet);
    stack.CloseAllButNews();
    EXPECT_FALSE(below->isOpen || above->isOpen);
    EXPECT_TRUE(next->isOpen && stack.IsCurrentShown());
    EXPECT_TRUE(stack.CloseCurrent() && news->isOpen);
    EXPECT_TRUE(stack.CloseCurrent());
    EXPECT_FALSE(news->isOpen);
}

TEST(PopupStack, AnAnswerForgetsItsPopupButNotTheOneThatItOpens) {
    PopupStack stack;
    const auto question = Make<Sheet>(), next = Make<Sheet>();
    stack.Track(question);
    stack.ThenForget([&] { stack.Track(next); })();
    EXPECT_TRUE(stack.IsCurrentShown());
    stack.ThenForget({})();
    EXPECT_FALSE(stack.IsCurrentShown());
    EXPECT_TRUE(stack.CloseCurrent()) << "the question is still open below";
    EXPECT_FALSE(question->isOpen);
}

}  // namespace Diza
