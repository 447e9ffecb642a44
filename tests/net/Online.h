#pragma once
#include "assets/IResourcesManager.h"
#include "assets/loading/DavorudadAssetBundleSystemInstaller.h"
#include "assets/update/IFileDownloadPackage.h"
#include "engine/services/StandIns.h"
#include "engine/storage/files.h"
#include "engine/web/WebNetwork.h"
#include "features/forge/equipment/EquipmentRarityService.h"
#include "foundation/logging/CoreLoggerInitializer.h"
#include "frame/GameModule.h"
#include "frame/composition/MetaData.h"
#include "frame/crash/ICrashlyticsService.h"
#include "frame/device/DeviceInfoService.h"
#include "frame/device/DeviceInformationInstallerSubset.h"
#include "frame/routines/CoroutineService.h"
#include "gameserver/GameServer.h"
#include "meta/features/FeaturesUnlockController.h"
#include "model/GameModel.h"
#include "model/state/ParsedUserSession.h"
#include "model/state/playerRecords.h"
#include "net/accounts/AuthenticationInstallerSubset.h"
#include "net/accounts/IUserAuthenticationService.h"
#include "net/accounts/IdentityPreferences.h"
#include "net/accounts/NetworkController.h"
#include "net/messages/accountRequests.h"
#include "net/networkSignals.h"
#include "net/transport/Server.h"
#include "support/game/GameStage.h"
#include "ui/input/UIBlockerInstallerSubset.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/network/NetworkPopupSender.h"
#include "ui/network/NetworkingInstallerSubset.h"

namespace Diza {

/// The game's network code with its shipped popups, connected to the local game server.
class Online : public GameStage, public Object, public ICrashlyticsService {
protected:
    Online() {
        engine.Add<CoreLoggerInitializer>();
        coroutines.Object().KeepAcrossScenes();
        engine::BindStandIns(services);
        services.Bind<ICoroutineService>().FromInstance(coroutines);
        services.Bind<ICrashlyticsService>().FromInstance(*this);
        Foundation::Current().exceptionRecorder = this;
        services.Bind<MetaData>().FromResource("Bundled/MetaData").Single();
        services.Bind<DeviceInfoService>().Single();
        services.Bind<GameModel>().Single();
        services.Bind<Server>().FromNewObject().Single();
        services.Bind<FeaturesUnlockController>().Single();
        DeviceInformationInstallerSubset(services).InstallBindings();
        DavorudadAssetBundleSystemInstaller(services).InstallBindings();
        AuthenticationInstallerSubset(services).InstallBindings();
        NetworkingInstallerSubset(services).InstallBindings();
        UIBlockerInstallerSubset(services).InstallBindings();
        services.Bind<IEquipmentRarityService>().To<EquipmentRarityService>().Single();
        services.Resolve<MetaData>().UseServer(server.Url());
        services.Signals().Declare<ChangeGameModuleSignal>();
        services.Signals().Subscribe<ChangeGameModuleSignal>(this, &Online::OnModule);
        services.Signals().Subscribe<NetworkRequestStartSignal>(this, &Online::OnStart);
        services.Signals().Subscribe<NetworkRequestFinishSignal>(this, &Online::OnFinish);
    }

    void SetUp() override {
        services.Initialize();
        LocalizationManager::ProcessLanguageData(*engine::ReadFile("content/resources/Localization.en.txt"));
        engine.Step();
        Run(services.Resolve<IResourcesManager>().Initialize());
        Run(services.Resolve<IFileDownloadPackageProvider>()
                .GetPackageByName("AppStartAssets", false, false)
                ->Execute(true));
        services.Resolve<Server>();
        Controller().Init(Server::Instance());
        Controller().InitPopupSender();
    }

    NetworkController& Controller() { return services.Resolve<NetworkController>(); }
    NetworkPopupSender& Sender() { return services.Resolve<NetworkPopupSender>(); }
    GameModel& Model() { return services.Resolve<GameModel>(); }

    /// Steps one frame, after all prompt answers of the server have arrived.
    void Frame(double seconds = 1.0 / 30) {
        if (auto* network = engine.Player().FindPart<engine::WebNetwork>()) {
            network->isServerPrompt = [this] { return server.Http().IsPrompt(); };  // independent of the machine's load
            network->AwaitAnswers(0);
        }
        engine.Step(1, seconds);
    }
    void Pass(double seconds) {
        for (; seconds > 0; seconds -= 0.1) Frame(0.1);
    }
    /// Waits in real time. Hardly any game time passes.
    void Await(const std::function<bool()>& condition) {
        const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(20);
        while (!condition()) {
            ASSERT_LT(std::chrono::steady_clock::now(), end) << "nothing happened for 20 seconds";
            Frame(0.0001);
            std::this_thread::sleep_for(std::chrono::microseconds(200));
        }
    }
    void Run(engine::Routine routine) {
        const engine::RoutineHandle running = coroutines.StartCoroutine(routine);
        Await([&] { return !running; });
    }

    void LogIn() {
        Run(services.Resolve<IUserAuthenticationService>().Authorize());
        Model().User().Clear();
        Sender().Send<ParsedUserSession>(
            Make<Network::Login>(IdentityPreferences::UserId(), "", "US", "en"),
            [this](const Ptr<ParsedUserSession>& session) { Model().User().Load(session, 0); });
        Await([&] { return Model().User().IsInitialized(); });
    }
    void UseNewerWay() {
        const auto unlocks = Make<ParsedUnlocks>();
        unlocks->features.Set("NetworkStack", 1);
        services.Resolve<FeaturesUnlockController>().LoadUnlocks(unlocks, {"NetworkStack"});
    }
    /// The text of the active label with this name. Returns an empty text if there is none.
    static std::string Shown(std::string_view label) {
        const engine::SceneObject* object = engine::SceneObject::Find(label);
        return object ? object->Get<engine::UILabel>()->Text() : "";
    }

    void Log(const std::string&, const std::exception*) override {}
    void RecordException(const std::string& name, const std::string& reason, const std::exception*) override {
        reports.push_back(name + reason);
    }
    void LogCustomEvent(const std::string&) override {}
    void SetUserId(const std::string&) override {}

    Foundation foundation;
    gameserver::GameServer server;
    CoroutineService& coroutines = engine.Add<CoroutineService>();
    std::vector<std::string> reports;
    int blockingCalls = 0;  // started calls that haven't finished
    GameModule module = GameModule::None;

private:
    void OnStart() { ++blockingCalls; }
    void OnFinish() { --blockingCalls; }
    void OnModule(const ChangeGameModuleSignal& signal) { module = signal.GameModule; }
};

}  // namespace Diza
