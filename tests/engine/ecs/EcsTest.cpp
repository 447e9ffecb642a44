/*
 * Checks a repository that holds at most one component of each kind, and reactive systems that
 * wake when a component of their kind changes. Systems run in the order in which they are
 * executed, and each remembers the changes since its own last run.
 */
#include "engine/ecs/ReactiveSystem.h"
#include <gtest/gtest.h>

using namespace engine;
using namespace engine::ecs;

namespace {

struct Drag {
    int speed = 0;
};
struct Pinch {
    float delta = 0;
};
using Gestures = Repository<Drag, Pinch>;

/// Records the speed of each drag that wakes it, and then changes the repository.
struct Slowing : IReactiveSubSystem {
    std::vector<int>& seen;
    std::function<void()> then;

    Slowing(std::vector<int>& seen, std::function<void()> then) : seen(seen), then(std::move(then)) {}
    Matcher GetTriggeringMatcher() const override { return Matches<Drag>(); }
    void Execute(const std::vector<Ptr<Entity>>& entities) override {
        EXPECT_EQ(entities.size(), 1u);
        const Drag* drag = entities[0]->Get<Drag>();
        // A removal wakes the system too, and -1 then stands for the missing drag.
        seen.push_back(drag ? drag->speed : -1);
        then();
    }
};

}  // namespace

TEST(Ecs, EachKindIsThereAtMostOnce) {
    Gestures gestures;
    EXPECT_THROW(gestures.Get<Drag>(), GameError);
    Drag& drag = gestures.Set(Drag{3});
    // Set refuses a kind that is already there and leaves the old value alone; Replace overwrites
    // it, or adds it if missing.
    EXPECT_THROW(gestures.Set(Drag{4}), GameError);
    EXPECT_EQ(drag.speed, 3);
    EXPECT_EQ(&gestures.Replace(Drag{5}), &drag) << "overwritten in place";
    EXPECT_EQ(drag.speed, 5);
    EXPECT_FALSE(gestures.Has<Pinch>());

    gestures.Remove<Drag>();
    // Removing what is already gone does nothing.
    gestures.Remove<Drag>();
    EXPECT_FALSE(gestures.Has<Drag>());
    EXPECT_EQ(drag.speed, 5) << "readable to the end of the frame";
    gestures.Replace(Pinch{1});
    gestures.DestroyAll();
    EXPECT_FALSE(gestures.Has<Pinch>());
    // Ends the life of the removed components, so the reference drag must not be read after this.
    FreeEnded();
}

TEST(Ecs, AChangeIsSeenByLaterSystemsNowAndByItsMakerInTheNextFrame) {
    Gestures gestures;
    std::vector<int> first, second;
    ReactiveSystem slowing(gestures, Make<Slowing>(first, [&] {
                               // Slows the drag by one at each wake and removes it at zero. The
                               // check comes first because Get throws once the drag is gone.
                               if (gestures.Has<Drag>() &&
                                   gestures.Replace(Drag{gestures.Get<Drag>().speed - 1}).speed == 0)
                                   gestures.Remove<Drag>();
                           }));
    ReactiveSystem moving(gestures, Make<Slowing>(second, [] {}));
    const auto frame = [&] { slowing.Execute(), moving.Execute(); };

    frame();
    gestures.Set(Pinch{1});
    frame();
    EXPECT_TRUE(first.empty()) << "nothing of its kind was added";
    gestures.Set(Drag{9});
    // Two changes before a frame wake a system once, with the latest value, 3.
    gestures.Replace(Drag{3});
    for (int i = 0; i < 5; ++i) frame();
    // The first system sees 3 and writes 2, which the second sees in the same frame. In the third
    // frame it sees 1, writes 0 and removes the drag, so the second gets -1 at once and the first
    // a frame later. The fifth frame wakes neither.
    EXPECT_EQ(first, (std::vector{3, 2, 1, -1}));
    EXPECT_EQ(second, (std::vector{2, 1, -1})) << "the component may be gone by then";
}
