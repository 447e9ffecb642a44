#include "assets/loading/loadOperations.h"
#include "assets/AssetStep.h"
#include "assets/assetErrors.h"
#include "assets/delivery/AssetBundleInMemoryCache.h"
#include "assets/delivery/AssetBundleManager.h"
#include "assets/manifests/AssetBundleUtility.h"
#include "assets/manifests/INameMapDataProvider.h"
#include "assets/references/assetPathProviders.h"
#include "engine/Errors.h"
#include "engine/bundles/AssetBundle.h"
#include "engine/bundles/BundleCache.h"
#include "engine/content/Assets.h"

namespace Diza {

std::string AssetLoadServices::PathOf(const std::string& assetName) const {
    return pathProxy ? pathProxy->GetPath(assetName) : assetName;
}

void LoadAssetAssetBundleOperation::LoadAsync() {
    _isError = false;
    StartChain(_services.coroutines, LoadAssetAsync(PtrTo(this)))
        ->OnFailure([self = PtrTo(this)](const PromiseFailureYieldInstruction& failure) {
            self->_isError = true;  // nothing waits for this operation any more
            engine::Errors::Report(GameError(failure.Error));
        });
}

engine::Routine LoadAssetAssetBundleOperation::LoadAssetAsync(Ptr<base::Object>) {
    const std::string path = _services.PathOf(_assetName);
    const Ptr<const FileItem> file = _services.nameMap.TryGetBundleItemForAsset(path);
    if (!file) {
        _isError = true;
        if (_services.errorSink) _services.errorSink->OnCouldNotResolveBundleNameMapError(_assetName);
        co_return;
    }
    const std::string guid = _services.nameMap.GetAssetItemByName(path).GUID;
    co_yield _services.manager.PreloadAssetBundleEnum(file);

    // After a failed download the older version is used, so that the game can still show the error and reload.
    Ptr<LoadedAssetBundle> bundle = _services.inMemoryCache.GetBundle(file->Name);
    if (!bundle) bundle = _services.inMemoryCache.GetLoadedBundleWithDifferentHash(file->Name);
    if (bundle) {
        if (!_loadsSynchronously && !bundle->GetLoadedAsset(path)) co_yield bundle->LoadAssetAsync(guid, _type);
        _asset = bundle->GetOrLoadAsset(path, guid, _type);
    }
    if (!_asset) FailInBundle(file->Name);
}

void LoadAssetAssetBundleOperation::FailInBundle(const std::string& bundleName) {
    _isError = true;
    // The device deletes a damaged bundle from its cache. Remove it from memory as well, so that the next load
    // downloads it again.
    if (_services.inMemoryCache.HasBundle(bundleName) &&
        !engine::BundleCache::IsCached(bundleName, AssetBundleUtility::GetHash128FromFilename(bundleName)))
        _services.inMemoryCache.UnloadBundle(bundleName, true, false);
    if (_services.errorSink) _services.errorSink->OnAssetCouldNotBeFoundInBundleError(_assetName, bundleName);
}

AssetBundleLoadLevelOperation::AssetBundleLoadLevelOperation(std::string_view levelName, bool isAdditive,
                                                             AssetLoadServices services)
    : _levelName(AssetBundleUtility::GetPathWithExtension(levelName, AssetBundleConstants::SceneFileExtension)),
      _isAdditive(isAdditive),
      _services(std::move(services)) {}

void AssetBundleLoadLevelOperation::Created() {
    StartChain(_services.coroutines, Update(PtrTo(this)))->OnFailure([self = PtrTo(this)](const auto& failure) {
        self->_hasEnded = true;
        engine::Errors::Report(GameError(failure.Error));
    });
}

/// A scene that the name map doesn't know may still be among the packaged ones.
engine::Routine AssetBundleLoadLevelOperation::Update(Ptr<base::Object>) {
    const Ptr<const FileItem> file = _services.nameMap.TryGetBundleItemForAsset(_levelName);
    if (file && !engine::HasScene(_levelName)) co_yield _services.manager.PreloadAssetBundleForAsset(_levelName);
    _request = engine::Scenes::LoadAsync(_levelName, _isAdditive);
    co_yield _request;
    if (!_request->Failed() || !_services.errorSink) co_return;
    if (file)
        _services.errorSink->OnAssetCouldNotBeFoundInBundleError(_levelName, file->Name);
    else
        _services.errorSink->OnCouldNotResolveBundleNameMapError(_levelName);
}

std::string AssetBundleLoadLevelOperation::ErrorText() const {
    return _hasEnded || (_request && _request->Failed()) ? "Failed to load " + _levelName : "";
}

}  // namespace Diza
