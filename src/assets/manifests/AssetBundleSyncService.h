#pragma once
#include "assets/manifests/IAssetBundleSyncService.h"
#include "assets/manifests/manifestProxies.h"

namespace Diza {

class IAssetBundleSyncServiceError;
class ICoroutineService;
class INameMapDataProvider;

class AssetBundleSyncService final : public base::Object, public IAssetBundleSyncService {
public:
    AssetBundleSyncService(ICoroutineService& coroutineProvider, VersionsProxy& versionsProxy,
                           NameMapProxy& nameMapProxy, ISyncManifestProxy<EmbeddedFilesMap>& embeddedFilesProxy,
                           Ptr<IAssetBundleSyncServiceError> errorHandler, INameMapDataProvider& nameMapDataProvider);

    SyncStatus Status() const override { return _status; }
    engine::Routine Initialize() override;
    engine::Routine Sync(Ptr<IServerSetting> server, std::string nameMapHash) override;
    engine::Routine PostSync() override;
    void ExpireSync() override;
    void Dispose() override;

private:
    /// Runs the steps of a phase, and reports their failure with `raise`.
    engine::Routine RunPhase(engine::Routine steps, void (AssetBundleSyncService::*raise)(const std::string&));
    engine::Routine InitializationSteps();
    engine::Routine SyncSteps(Ptr<IServerSetting> server, std::string nameMapHash);
    engine::Routine PreInitialization();
    engine::Routine PostInitialization();
    engine::Routine PreSync(Ptr<IServerSetting> server);
    void RaiseInitializeFailure(const std::string& error);
    void RaiseSyncFailure(const std::string& error);

    /// Builds the lookups for the current name map. If the map is invalid, restores the old lookups and returns the
    /// error.
    std::string BuildLookups(bool isFromRemote);

    Ptr<IAssetBundleSyncServiceError> _errorHandler;  // may be null
    ICoroutineService& _coroutineProvider;
    VersionsProxy& _versionsProxy;
    NameMapProxy& _nameMapProxy;
    ISyncManifestProxy<EmbeddedFilesMap>& _embeddedFilesProxy;
    INameMapDataProvider& _nameMapDataProvider;
    SyncStatus _status = SyncStatus::None;
    AssetDataMap _lastValidMap;
};

}  // namespace Diza
