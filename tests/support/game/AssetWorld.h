#pragma once
#include "assets/IResourcesManager.h"
#include "assets/assetErrors.h"
#include "assets/loading/DavorudadAssetBundleSystemInstaller.h"
#include "assets/update/IFileDownloadPackage.h"
#include "engine/content/Assets.h"
#include "engine/storage/files.h"
#include "frame/composition/MainGameInstaller.h"
#include "frame/composition/MetaData.h"
#include "frame/routines/CoroutineService.h"
#include "gameserver/Server.h"
#include "main/classes.h"
#include "pack/Packer.h"
#include "support/ContentFolder.h"
#include "support/SteppedEngine.h"

/// The parts that outlast a run of the game: its packaged content, the device's folders, and a content server.
class AssetWorld {
public:
    static constexpr const char* ServerPath = "/cdn/1.0/1.0.0/un/local/";

    AssetWorld() {
        ListClasses();
        for (const char* file : {"AssetService/AssetServiceSettings", "AssetService/CDN", "AssetService/Limits",
                                 "Bundled/MetaData", "Bundled/MasterAssetSettings"}) {
            const std::string path = "resources/" + std::string(file) + ".json";
            for (const ContentFolder* content : {&packaged, &released})
                content->Write(path, *engine::ReadFile("content/" + path));
        }
        Author("packages.json", R"({"AppStartAssets": ["*"], "AllAssets": ["*"]})");
        Serve();
    }

    /// Writes a file both to the packaged content and to that of the server.
    void Author(const std::string& file, std::string_view text) const {
        packaged.Write("assets/" + file, text);
        released.Write("assets/" + file, text);
    }
    /// Replaces the packaged content by its bundles, as in a shipped game.
    void Ship() const {
        pack::Pack(packaged.Folder(), packaged.Folder() / "Bundles");
        std::filesystem::remove_all(packaged.Folder() / "assets");
    }
    /// Packs the server's content and returns its hash.
    std::string Release() {
        release = pack::Pack(released.Folder(), released.Folder() / "Bundles");
        return release.hash;
    }
    /// Serves the files of the last release, except for those with their own route.
    void Serve(const std::string& path = ServerPath) {
        server.Route(path + "*", [this](const gameserver::Request& request) {
            return Released(request.path.substr(request.path.rfind('/') + 1));
        });
    }
    gameserver::Answer Released(const std::string& file) const {
        const auto bytes = engine::ReadFile(released.Folder() / "Bundles" / file);
        return {bytes ? 200 : 404, bytes.value_or("")};
    }

    ContentFolder packaged;
    ContentFolder released;
    ContentFolder device;
    pack::Packed release;
    gameserver::Server server;
};

/// One run of the asset service in this world, with the same bindings as in the game.
class AssetRun : public base::Object {
public:
    explicit AssetRun(AssetWorld& world)
        : engine({.content = world.packaged.Folder(), .data = world.device.Folder(), .isStepped = true}),
          _world(world) {
        using namespace Diza;
        MainGameInstaller::UseContainer(services);
        coroutines.Object().KeepAcrossScenes();
        services.Bind<ICoroutineService>().FromInstance(coroutines);
        services.Bind<MetaData>().FromResource("Bundled/MetaData").Single();
        DavorudadAssetBundleSystemInstaller(services).InstallBindings();
        services.Initialize();
        services.Signals().Subscribe<AssetBundleErrorSignal>(this, &AssetRun::OnError);
        engine.Step();
    }

    Diza::IResourcesManager& Resources() { return services.Resolve<Diza::IResourcesManager>(); }
    base::Ptr<Diza::IFileDownloadPackage> Package(std::string_view name, bool isFiltered) {
        return services.Resolve<Diza::IFileDownloadPackageProvider>().GetPackageByName(name, isFiltered, isFiltered);
    }

    /// Steps until the condition holds. Returns false after 20 seconds. Files and the network need real time.
    bool Await(const std::function<bool()>& condition) {
        const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(20);
        while (!condition()) {
            if (std::chrono::steady_clock::now() > end) return false;
            engine.Step(1, 0.001);
            std::this_thread::yield();
        }
        return true;
    }
    /// Runs a routine to its end. Returns its error, or an empty text.
    std::string Run(engine::Routine routine, const std::string& name = "it") {
        const auto error = base::Make<std::string>();
        const auto promise = coroutines.StartCoroutineWithPromise(routine);
        promise->OnFailure([error](const auto& failure) { *error = failure.Error; });
        if (Await([&] { return promise->IsMarkedAsFinished(); })) return *error;
        return name + " never ends. The log's last lines:" + LastNotices();
    }
    /// Does what the game does at its start.
    std::string Start() {
        const std::string error = Run(Resources().Initialize(), "reading the manifests");
        if (!error.empty()) return error;
        const auto package = Package("AppStartAssets", false);
        const std::string end = Run(package->Execute(true), "loading the package AppStartAssets");
        return end.empty() ? end : end + '\n' + package->ProgressString();
    }
    /// Does what the game does after a login.
    std::string Sync(const std::string& hash) {
        Resources().SetCdnFromModel({_world.server.Url("/cdn/")}, hash);
        return Run(Resources().SyncWithServer(), "the update from the server");
    }
    std::string Text(const char* guid) {
        const auto text = Resources().Get<engine::TextAsset>(Diza::AssetReference(guid));
        return text ? text->Text() : "none";
    }

    SteppedEngine engine;
    Diza::CoroutineService& coroutines = engine.Add<Diza::CoroutineService>();
    engine::Container services;
    /// The titles of the requested popups.
    std::vector<std::string> errors;

private:
    std::string LastNotices() const {
        const std::vector<std::string> notices = engine.Notices();
        std::string text;
        for (size_t i = notices.size() - std::min<size_t>(notices.size(), 5); i < notices.size(); ++i)
            text += "\n  " + notices[i];
        return text;
    }
    void OnError(const Diza::AssetBundleErrorSignal& signal) { errors.push_back(signal.AssetBundleErrorData.Title); }

    AssetWorld& _world;
};
