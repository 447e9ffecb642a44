#pragma once
#include "engine/drawing/Drawing.h"
#include "engine/drawing/Texture.h"
#include "features/navigation/UIStateResetService.h"
#include "frame/features/IFeatureController.h"
#include "frame/routines/CoroutineService.h"
#include "model/map/IMissionCacheService.h"
#include "support/SteppedEngine.h"
#include "ui/screens/BaseUI.h"
#include "ui/screens/DizaFSM.h"
#include "ui/screens/DizaUIView.h"
#include "ui/screens/UIStateHandlerFactory.h"
#include "ui/screens/screenTable.h"

namespace Diza {

/// A screen handler that records its steps with the name of its class. It accepts a regiment or an animation.
class RecordingScreen final : public BaseUI,
                              public IUIStateHandler<Ptr<IRegimentPresenter>>,
                              public IUIStateHandler<AnimationInformation>,
                              public IUIStateHandler<std::string, Callback> {
public:
    explicit RecordingScreen(std::string_view className) : _name(ReplaceAll(className, "Screen", "")) {}

    void OnEntry() override { Record("+"); }
    void OnEntryWithArguments(Ptr<IRegimentPresenter>) override { Record("+", "(regiment)"); }
    void OnEntryWithArguments(AnimationInformation animation) override {
        Record("+", Format("({0})", {animation.Delay}));
    }
    void OnEntryWithArguments(std::string text, Callback onExit) override {
        _onExit = std::move(onExit);
        Record("+", "(" + text + ")");
    }
    void OnPostEntry() override { Record("!"); }
    void OnExit(bool isReentry) override {
        Record(isReentry ? "~" : "-");
        CallIfSet(std::exchange(_onExit, nullptr));
    }
    void Dispose() override { Record("x"); }
    bool CloseRequest() override { return closes; }

    bool closes = true;

private:
    void Record(const std::string& step, const std::string& detail = {}) {
        SteppedEngine::Record(step + _name + detail);
    }

    std::string _name;
    Callback _onExit;
};

struct NoMissions final : base::Object, IMissionCacheService {
    Ptr<IMissionPresenter> GetMission(const std::string&) override { return nullptr; }
    void ClearAllCachedMissions() override {}
};

/// The real state machine of the screens, with a RecordingScreen for every handler class except the shop's.
class ScreenStage : public testing::Test {
protected:
    explicit ScreenStage(engine::PlayerSettings settings = {}) : engine(std::move(settings)) {
        services.Bind<ICoroutineService>().FromInstance(engine.Add<CoroutineService>());
        services.Bind<UIStateHandlerFactory>().Single();
        services.Bind<IViewDelegate>().To<DizaUIView>().Single();
        services.Bind<IUIExecutor>().To<DizaFSM>().Single();
        services.Bind<IMissionCacheService>().To<NoMissions>().Single();
        services.Bind<IUIStateResetService>().To<UIStateResetService>().Single();

        const auto listed = std::exchange(UIStateHandlerFactory::listed, nullptr);
        for (const ScreenRow& row : ScreenTable())
            if (row.state != State::Shop)
                Factory().AddHandlerClass(std::string(row.handlerClass),
                                          [&row](auto&) { return Make<RecordingScreen>(row.handlerClass); });
        UIStateHandlerFactory::listed = listed;
        engine.Step();
    }

    UIStateHandlerFactory& Factory() { return services.Resolve<UIStateHandlerFactory>(); }
    IUIExecutor& Screens() { return services.Resolve<IUIExecutor>(); }
    /// Returns the steps that the handlers have recorded when all changes are complete.
    std::string Steps() {
        engine.Step(12);
        return engine.Recorded();
    }
    /// Returns what the middle of a drawn screen shows in the next four frames: "red", "green", or else the "map".
    std::string Seen() {
        std::string seen;
        for (int frame = 0; frame < 4; ++frame) {
            engine.Step();
            const Color color = engine::Drawing::Current().Picture()->PixelAt(32, 24);
            seen += color.r > 0.5f ? "red " : color.g > 0.5f ? "green " : "map ";
        }
        return seen;
    }

    SteppedEngine engine;
    engine::Container services;
};

}  // namespace Diza
