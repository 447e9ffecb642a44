/*
 * Offers asset loading on top of the subsystem, both as routines and with callbacks. Initialize
 * comes first and SyncWithServer may follow; loads by path or reference check that the sync
 * service is ready. A callback load runs the matching routine through Start, and the loaded asset
 * is then read from the bundles in memory. After a successful sync, a background routine clears
 * deprecated bundles from the disk cache until it ends or Dispose stops it.
 */
#include "assets/loading/AssetProvider.h"
#include "assets/AssetStep.h"
#include "assets/delivery/AssetBundleDiskCache.h"
#include "assets/loading/AssetProviderSubSystem.h"
#include "assets/manifests/IAssetBundleSyncService.h"
#include "assets/manifests/INameMapDataProvider.h"
#include "assets/references/AssetReferencePathProvider.h"
#include "base/Guard.h"
#include "engine/Log.h"
#include "engine/scene/Scenes.h"

namespace Diza {
namespace {

constexpr const char* NotInitializedText = "Please use the AssetSyncService and call Sync or initialize "
                                           "AssetBundleManifest by calling AssetProvider.Initialize()";

}  // namespace

engine::Routine AssetProvider::Initialize(Ptr<IServerSetting> customServer) {
    co_yield _diskCache.WaitForCachingAvailable();
    // The server is replaced before the sync service initializes. Null keeps the current one.
    if (customServer) AssetServiceSettings::Instance()->SetServer(customServer);
    const AssetStep initialization(_coroutines, _syncService.Initialize());
    while (initialization.IsRunning()) co_yield engine::NextFrame();
    if (initialization.HasFailed()) co_yield Failure(initialization.Error());
}

engine::Routine AssetProvider::SyncWithServer(Ptr<IServerSetting> server, std::string nameMapHash) {
    // The comparison relies on the order of the SyncStatus values. An ignored call ends normally,
    // not with a failure.
    if (_syncService.Status() >= SyncStatus::Syncing) {
        engine::Warn(nullptr, "The AssetProvider is syncing with the server or was already synced .Ignoring this call. "
                              "Trigger Dispose to re-start the system.");
        co_return;
    }
    const AssetStep sync(_coroutines, _syncService.Sync(server, nameMapHash));
    while (sync.IsRunning()) co_yield engine::NextFrame();
    if (sync.HasFailed()) {
        co_yield Failure(sync.Error());
        co_return;
    }
    // Reached only after a successful sync, so a failed one leaves the stored server and the
    // running clean-up untouched.
    AssetServiceSettings::Instance()->SetServer(server);
    server->Cache();
    // An earlier clean-up works with an older file list, so it is stopped before the new one
    // starts. The new list is read after the sync and therefore describes the current content.
    _coroutines.StopCoroutine(_cacheCleanUp);
    _cacheCleanUp =
        _coroutines.StartCoroutine(_diskCache.ClearDeprecatedBundlesFromCache(_nameMap.GetAllBundlesFileInfo()));
}

std::string AssetProvider::GetPathFromAssetReference(const IAssetReference& reference) const {
    return _pathProvider.GetPath(reference);
}

void AssetProvider::LoadAssetAsync(const std::string& path, AssetType type, AssetCallback<engine::Object> onLoad,
                                   bool loadSyncIfPossible, OnFailed onFailed) {
    // Throws to the caller directly; onFailed is only for failures of the load itself.
    ThrowExceptionWhenSyncNotPerformed();
    // An asset of the wrong type still counts as loaded: an error is logged, onLoad gets null and
    // onFailed isn't called.
    const auto deliver = [this, path, type, onLoad] {
        const Ref<engine::Object> asset = ExtractObjectFromAsset(path, type);
        if (onLoad) onLoad(asset);
    };
    Start(LoadAssetAsyncEnum(path, type, loadSyncIfPossible), Guard(this, deliver), std::move(onFailed));
}

engine::Routine AssetProvider::LoadAssetAsyncEnum(std::string path, AssetType type, bool loadSyncIfPossible) {
    // Checked here too, because this routine can also be used without LoadAssetAsync.
    ThrowExceptionWhenSyncNotPerformed();
    // The two flags have opposite meanings: loadSyncIfPossible = true is passed on as loadAsync =
    // false. A request that is already done skips the loop, so no frame is lost.
    const Ptr<IAssetLoadRequest> request = _subSystem.LoadAsync(path, type, !loadSyncIfPossible);
    while (!request->HasError() && !request->IsDone()) co_yield engine::NextFrame();
    if (request->HasError()) co_yield Failure("Failed to load " + path);
}

engine::Routine AssetProvider::LoadAssetsAsyncEnum(std::vector<AssetReference> references) {
    ThrowExceptionWhenSyncNotPerformed();
    // All loads run side by side, and the routine waits for every one even if one fails early.
    // With three references of which one fails, the other two are still loaded before the single
    // failure is reported. An empty list succeeds at once.
    std::vector<AssetStep> loads;
    for (const AssetReference& reference : references)
        loads.emplace_back(_coroutines, LoadAssetAsyncEnum(GetPathFromAssetReference(reference),
                                                           AssetType::Of<engine::Object>(), false));
    while (std::ranges::any_of(loads, &AssetStep::IsRunning)) co_yield engine::NextFrame();
    if (std::ranges::any_of(loads, &AssetStep::HasFailed)) co_yield Failure("One or more bundle failed to be loaded");
}

void AssetProvider::LoadAssetsAsync(std::vector<AssetReference> references, std::function<void()> onLoaded,
                                    OnFailed onFailed) {
    // Unlike LoadAssetAsync, this reports missing initialization through onFailed instead of
    // throwing.
    if (CanLoad())
        Start(LoadAssetsAsyncEnum(std::move(references)), std::move(onLoaded), std::move(onFailed));
    else if (onFailed)
        onFailed(NotInitializedText);
}

void AssetProvider::Start(engine::Routine routine, std::function<void()> onSuccess, OnFailed onFailed) {
    const auto promise = StartChain(_coroutines, routine);
    if (onFailed) promise->OnFailure([onFailed](const auto& failure) { onFailed(failure.Error); });
    promise->OnSuccess(std::move(onSuccess));
}

Ref<engine::Object> AssetProvider::GetCachedAsset(const std::string& path, AssetType type) {
    // The subsystem may return an object of another class. The conversion gives null if it doesn't
    // fit the type.
    return type.extract(_subSystem.GetCachedAsset(path, type).Get());
}

Ref<engine::Object> AssetProvider::ExtractObjectFromAsset(const std::string& path, AssetType type) {
    const Ref<engine::Object> asset = GetCachedAsset(path, type);
    if (!asset)
        engine::Log::Write(engine::LogType::Error, nullptr, "failed to get/cast: {0} from loaded {1}",
                           ReadableName(type.type->name()), path);
    return asset;
}

Ref<engine::Object> AssetProvider::GetCachedAssetInstance(const std::string& path, AssetType type) {
    const Ref<engine::Object> source = GetCachedAsset(path, type);
    // Nothing is downloaded here, so the asset's bundle must have been loaded before.
    if (!source) return nullptr;
    // A scene object is copied by the engine directly, while a component goes through the injected
    // instantiator. Other assets can't be copied and throw.
    if (const auto root = source.As<engine::SceneObject>()) return engine::Instantiate(root.Get());
    const auto component = source.As<engine::Component>();
    if (!component) throw GameError("only a template can be copied: " + path);
    const Ref<engine::Component> copy = _instantiator.Instantiate(*component);
    // The copy becomes a root object, whatever parent the instantiator gave it.
    if (copy) copy->Object().SetParent(nullptr);
    return copy;
}

bool AssetProvider::IsAssetCached(const std::string& path, AssetType type) {
    // The object isn't converted to the type, so this can be true although GetCachedAsset returns
    // null. The subsystem may load the asset from its bundle to answer.
    return bool(_subSystem.GetCachedAsset(path, type));
}

bool AssetProvider::IsFileDownloadedForAsset(const std::string& path) { return _subSystem.IsAssetDownloaded(path); }

engine::Routine AssetProvider::LoadScene(std::string path, bool isAdditive) {
    // The operation is kept after the wait because its error text tells whether the scene was
    // loaded.
    const Ptr<AssetBundleLoadLevelOperation> load = _subSystem.LoadScene(path, isAdditive);
    co_yield load;
    if (const std::string error = load->ErrorText(); !error.empty()) co_yield Failure(error);
}

engine::Routine AssetProvider::UnloadScene(std::string path) { co_yield engine::Scenes::UnloadAsync(path); }

void AssetProvider::PreloadFiles(const std::vector<std::string>& assetNames, std::function<void()> onLoad,
                                 std::function<void()> onFailed) {
    ThrowExceptionWhenSyncNotPerformed();
    _subSystem.PreloadBundlesForAssets(assetNames, std::move(onLoad), std::move(onFailed));
}

engine::Routine AssetProvider::PreloadFilesEnum(std::vector<std::string> assetNames) {
    ThrowExceptionWhenSyncNotPerformed();
    co_yield _subSystem.PreloadBundlesForAssetsEnum(std::move(assetNames));
}

void AssetProvider::Dispose() {
    // The handle is emptied as it is stopped, so a second Dispose doesn't stop the same routine
    // again.
    if (_cacheCleanUp) _coroutines.StopCoroutine(std::exchange(_cacheCleanUp, {}));
    _subSystem.Dispose();
}

// Relies on the order of the SyncStatus values: Initialized and each later status allow loading.
bool AssetProvider::CanLoad() const { return _syncService.Status() >= SyncStatus::Initialized; }

void AssetProvider::ThrowExceptionWhenSyncNotPerformed() const {
    if (!CanLoad()) throw GameError(NotInitializedText);
}

}  // namespace Diza
