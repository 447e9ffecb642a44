#include "assets/manifests/AssetBundleSyncService.h"
#include "assets/AssetStep.h"
#include "assets/assetErrors.h"
#include "assets/manifests/AssetBundleUtility.h"
#include "assets/manifests/INameMapDataProvider.h"

namespace Diza {

AssetBundleSyncService::AssetBundleSyncService(ICoroutineService& coroutineProvider, VersionsProxy& versionsProxy,
                                               NameMapProxy& nameMapProxy,
                                               ISyncManifestProxy<EmbeddedFilesMap>& embeddedFilesProxy,
                                               Ptr<IAssetBundleSyncServiceError> errorHandler,
                                               INameMapDataProvider& nameMapDataProvider)
    : _errorHandler(std::move(errorHandler)),
      _coroutineProvider(coroutineProvider),
      _versionsProxy(versionsProxy),
      _nameMapProxy(nameMapProxy),
      _embeddedFilesProxy(embeddedFilesProxy),
      _nameMapDataProvider(nameMapDataProvider) {}

engine::Routine AssetBundleSyncService::Initialize() {
    return RunPhase(InitializationSteps(), &AssetBundleSyncService::RaiseInitializeFailure);
}

engine::Routine AssetBundleSyncService::Sync(Ptr<IServerSetting> server, std::string nameMapHash) {
    return RunPhase(SyncSteps(std::move(server), std::move(nameMapHash)), &AssetBundleSyncService::RaiseSyncFailure);
}

engine::Routine AssetBundleSyncService::RunPhase(engine::Routine steps,
                                                 void (AssetBundleSyncService::*raise)(const std::string&)) {
    const AssetStep phase(_coroutineProvider, steps);
    while (phase.IsRunning()) co_yield engine::NextFrame();
    if (!phase.HasFailed()) co_return;
    (this->*raise)(phase.Error());
    co_yield Failure(phase.Error());
}

// These steps always run inside a promise, so the whole phase ends when one of them fails.

engine::Routine AssetBundleSyncService::InitializationSteps() {
    co_yield PreInitialization();
    co_yield _versionsProxy.Initialize(AssetBundleConstants::VersionFullFileName);
    co_yield _nameMapProxy.Initialize(AssetBundleUtility::GetNameMapFileName(_versionsProxy.Version().Hash));
    co_yield PostInitialization();
}

engine::Routine AssetBundleSyncService::PreInitialization() {
    if (_status > SyncStatus::InitializationFailed)
        co_yield Failure("Cannot initialize. System status: " + std::string(NameOf(_status)));
    _status = SyncStatus::Initializing;
}

engine::Routine AssetBundleSyncService::PostInitialization() {
    if (const std::string error = BuildLookups(false); !error.empty()) co_yield Failure(error);
    co_yield _embeddedFilesProxy.Initialize(AssetBundleConstants::EmbeddedFilesFileName);
    _nameMapDataProvider.BuildEmbeddedFilesLookup(_embeddedFilesProxy.Version().Files);
    _status = SyncStatus::Initialized;
}

engine::Routine AssetBundleSyncService::SyncSteps(Ptr<IServerSetting> server, std::string nameMapHash) {
    co_yield PreSync(server);
    if (nameMapHash.empty())
        co_yield _versionsProxy.FetchRemote(AssetBundleConstants::VersionFullFileName, server);
    else
        _versionsProxy.SetRemote(AssetBundleConstants::VersionFullFileName, nameMapHash);
    co_yield _nameMapProxy.FetchRemote(AssetBundleUtility::GetNameMapFileName(_versionsProxy.Version().Hash), server);
    co_yield PostSync();
}

engine::Routine AssetBundleSyncService::PreSync(Ptr<IServerSetting> server) {
    if (_status >= SyncStatus::Syncing)
        co_yield Failure("Cannot Sysnc. You first need to Initialize the system. System status: " +
                         std::string(NameOf(_status)));
    if (!AssetBundleUtility::IsServerTypeHttp(*server))
        co_yield Failure("Skipping the Sync phase because your server setup is not a remote one");
    _status = SyncStatus::Syncing;
}

engine::Routine AssetBundleSyncService::PostSync() {
    if (const std::string error = BuildLookups(true); !error.empty()) {
        co_yield Failure(error);
        co_return;
    }
    _status = SyncStatus::Synced;
    _nameMapProxy.DeleteOlder();
}

std::string AssetBundleSyncService::BuildLookups(bool isFromRemote) {
    const AssetDataMap& map = _nameMapProxy.Version();
    const bool wasInSync = _nameMapDataProvider.IsInSync();
    std::string error;
    try {
        _nameMapDataProvider.BuildNameMapLookup(map, isFromRemote);
        if (_nameMapDataProvider.IsNameMapValid(map, error)) {
            _lastValidMap = map;
            return {};
        }
        error.append(" - from: \n").append(NameOf(_nameMapProxy.Origin()));
    } catch (const GameError& fault) {
        error = fault.Message();
    }
    // Restore the last valid map, because the error popup and the reload need assets, too.
    _nameMapDataProvider.BuildNameMapLookup(_lastValidMap, wasInSync);
    _nameMapProxy.Discard();
    return error;
}

void AssetBundleSyncService::ExpireSync() {
    if (_status == SyncStatus::Synced) _status = SyncStatus::Initialized;
}

void AssetBundleSyncService::Dispose() {
    _status = SyncStatus::None;
    _lastValidMap = {};
    _nameMapDataProvider.Dispose();
}

void AssetBundleSyncService::RaiseInitializeFailure(const std::string& error) {
    _status = SyncStatus::InitializationFailed;
    if (_errorHandler) _errorHandler->OnAssetProviderInitializationError(error);
}

void AssetBundleSyncService::RaiseSyncFailure(const std::string& error) {
    _status = SyncStatus::SyncFailed;
    if (_errorHandler) _errorHandler->OnAssetProviderSyncWithServerError(error);
}

}  // namespace Diza
