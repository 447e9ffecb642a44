#include "support/game/GameStage.h"
#include "ui/kit/BindableField.h"
#include "ui/kit/SemaphoreButtonListener.h"
#include "ui/kit/SemaphoreManager.h"

namespace Diza {

namespace {

TEST(BindableField, SubscribersHearOfRealChangesAndCannotChangeItMeanwhile) {
    BindableField<int> field(1);
    std::string heard;
    field.Bind([&](int value, int old) { heard += Format("{0}>{1} ", {old, value}); }, false);
    field.SetValue(1);
    field.Bind(
        [&](int value, int old) { value == 3     ? throw GameError("no")
                                  : value != old ? field.SetValue(99)
                                                 : void(); },
        true);
    field.SetValue(2);
    EXPECT_EQ(field.Value(), 2);
    EXPECT_THROW(field.SetValue(3), GameError);
    field.SetValue(4);
    field.UnBindAll();
    field.SetValue(5);
    EXPECT_EQ(heard, "1>1 1>2 2>3 3>4 ");
}

class Kit : public GameStage {
protected:
    Kit() { services.Bind<SemaphoreManager>().Single(); }

    SemaphoreManager& Semaphores() { return services.Resolve<SemaphoreManager>(); }
};

TEST_F(Kit, AViewDisposesTheRecordThatItLetsGoOf) {
    struct Shown {
        std::string name;
        void Dispose() { SteppedEngine::Record("dispose " + name); }
    };
    struct View final : BaseViewOf<Ptr<Shown>> {
        void OnDataContextUpdate(const Ptr<Shown>& shown) override { SteppedEngine::Record("show " + shown->name); }
        void OnReleaseResources() override { SteppedEngine::Record("release"); }
    };
    auto& view = engine.Add<View>();
    view.SetDataContext(Make<Shown>(Shown{"a"}));
    view.SetDataContext(Make<Shown>(Shown{"b"}));
    view.Object().Destroy();
    EXPECT_EQ(engine.Recorded(), "show a, dispose a, show b, dispose b, release");
}

TEST_F(Kit, SemaphoresAreReleasedByCategoryOrAllAtOnce) {
    const auto listening = Semaphores().SemaphoreReleasedEvent.Listen([](int category, int64_t id) {
        SteppedEngine::Record(Format("{0}.{1}", {category, id}));
    });
    EXPECT_TRUE(Semaphores().RaiseSemaphore(5, 7));
    EXPECT_FALSE(Semaphores().RaiseSemaphore(5, 7));
    Semaphores().ClearIfActive(5);
    EXPECT_EQ(engine.Recorded(), "");

    Semaphores().RaiseSemaphore(1, 2);
    Semaphores().RaiseSemaphore(5);
    Semaphores().ClearIfActive(5);
    EXPECT_EQ(engine.Recorded(), "5.0, 5.7");
    Semaphores().ClearAllSemaphores();
    EXPECT_EQ(engine.Recorded(), "1.2, 1.0");
    EXPECT_FALSE(Semaphores().IsActive(1, 2));
}

TEST_F(Kit, AListenerIsBusyWithItsOwnSemaphoreAndWithItsCategory) {
    auto& listener = engine.Add<SemaphoreListenerBase>();
    listener.SetSemaphoreIdentifiers(5, 7);
    const auto busy = listener.OnBusy.Listen([](bool isBusy) { SteppedEngine::Record(isBusy ? "busy" : "free"); });
    const auto taps = listener.OnSemaphoreButtonClick.Listen([] { SteppedEngine::Record("tap"); });
    Semaphores().RaiseSemaphore(5, 3);
    listener.OnLinkedButtonClick();
    Semaphores().RaiseSemaphore(5, 7);
    listener.OnLinkedButtonClick();
    Semaphores().ClearSemaphore(5, 7);
    Semaphores().RaiseSemaphore(5);
    EXPECT_EQ(engine.Recorded(), "tap, busy, free, busy");
}

}  // namespace

}  // namespace Diza
