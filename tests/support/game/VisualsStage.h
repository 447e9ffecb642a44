#pragma once
#include "assets/IResourcesManager.h"
#include "assets/loading/DavorudadAssetBundleSystemInstaller.h"
#include "assets/update/IFileDownloadPackage.h"
#include "engine/content/Resources.h"
#include "foundation/geometry/GridUtility.h"
#include "foundation/time/TaskScheduler.h"
#include "frame/composition/MainGameInstaller.h"
#include "frame/composition/MetaData.h"
#include "frame/composition/MetaGameInstaller.h"
#include "frame/crash/ICrashlyticsService.h"
#include "frame/routines/CoroutineService.h"
#include "main/classes.h"
#include "support/SteppedEngine.h"
#include "visuals/animation/AnimationCallbackListener.h"
#include "visuals/camera/CameraService.h"
#include "visuals/camera/gestures/RootSystems.h"
#include "visuals/camera/gestures/VevezCamInstallerSubset.h"
#include <gtest/gtest.h>
#include <thread>

/// The shipped content with the real resources manager, and the services that camera, models and effects need.
class VisualsStage : public testing::Test {
protected:
    struct CrashReports final : base::Object, Diza::ICrashlyticsService {
        void Log(const std::string&, const std::exception*) override {}
        void RecordException(const std::string& name, const std::string& reason, const std::exception*) override {
            lines.push_back(name + ' ' + reason);
        }
        void LogCustomEvent(const std::string&) override {}
        void SetUserId(const std::string&) override {}

        std::vector<std::string> lines;
    };

    explicit VisualsStage(engine::PlayerSettings settings = {}, bool loadsBundles = true)
        : engine(std::move(settings)) {
        using namespace Diza;
        ListClasses();
        MainGameInstaller::UseContainer(services);
        MetaGameInstaller::UseContainer(services);
        services.Bind<engine::IClock>().FromInstance(engine::Player::Clock());
        services.Bind<ICoroutineService>().FromInstance(engine.Add<CoroutineService>());
        services.Bind<ICrashlyticsService>().FromInstance(reports);
        Foundation::Current().exceptionRecorder = reports;
        services.Bind<MetaData>().FromResource("Bundled/MetaData").Single();
        services.Bind<ITaskScheduler>().To<TaskScheduler>().Single();
        services.Bind<IGridUtility>().To<GridUtility>().Single();
        services.Bind<ICameraService, CameraService>().To<CameraService>().Single();
        DavorudadAssetBundleSystemInstaller(services).InstallBindings();
        VevezCamInstallerSubset(services).InstallBindings();
        services.Initialize();
        engine.Add<AnimationCallbackListener>();
        engine.Step();
        Run(services.Resolve<IResourcesManager>().Initialize());
        if (loadsBundles)
            Run(services.Resolve<IFileDownloadPackageProvider>()
                    .GetPackageByName("AppStartAssets", false, false)
                    ->Execute(true));
    }

    /// Waits in real time, because loading files takes time. Hardly any game time passes.
    void Await(const std::function<bool()>& condition) {
        for (const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(20); !condition();) {
            if (std::chrono::steady_clock::now() > end) throw base::GameError("what the test waits for never happens");
            engine.Step(1, 0.001);
            std::this_thread::yield();
        }
    }
    void Run(engine::Routine routine) {
        const auto promise = services.Resolve<Diza::ICoroutineService>().StartCoroutineWithPromise(routine);
        Await([&] { return promise->IsMarkedAsFinished(); });
    }
    void Wait(double seconds) { engine.Step(base::RoundToInt(seconds * 30)); }

    /// Adds the battle's camera with its gestures. It isn't loaded yet.
    Diza::RootSystems& AddCamera() {
        return *engine::Instantiate(engine::Resources::Load<Diza::RootSystems>("VevezCam/VevezCameraRootSystem").Get());
    }

    SteppedEngine engine;
    CrashReports reports;
    engine::Container services;

private:
    base::Subscription _ticks = engine.Player().At(engine::FrameStep::News).Listen([this] { services.Tick(); });
};
