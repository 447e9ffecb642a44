#include "assets/AssetBundleSystemWrapper.h"
#include "assets/AssetStep.h"
#include "assets/loading/IAssetProvider.h"
#include "assets/manifests/AssetBundleUtility.h"
#include "assets/manifests/IAssetBundleSyncService.h"
#include "assets/manifests/INameMapDataProvider.h"
#include "assets/manifests/manifestProxies.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/settings/MasterAssetSettings.h"
#include "assets/templates/UiUtils.h"
#include "base/Guard.h"
#include "base/format.h"
#include "base/text.h"
#include "engine/Application.h"
#include "engine/container/SignalBus.h"
#include "engine/content/Assets.h"
#include "engine/drawing/Drawing.h"
#include "engine/scene/Scenes.h"
#include "engine/sound/Film.h"
#include "engine/ui/UIRect.h"
#include "foundation/logging/CoreLogger.h"
#include "frame/composition/MetaData.h"
#include "frame/crash/ICrashlyticsService.h"

namespace Diza {
namespace {

constexpr const char* ResolvedCdn = "ResolvedCDN";

void LogResourceError(const std::string& error) {
    CoreLogger::Error(LoggerDavorudad::Davorudad_AssetBundleSystem, error);
}

Ref<engine::Object> FindPackaged(const std::string& guid, AssetType type) {
    engine::Asset* asset =
        engine::Assets::Load(guid, type.isTemplate ? engine::AssetKind::Template : engine::Assets::KindFor(*type.type));
    const auto* source = dynamic_cast<engine::Template*>(asset);
    return type.extract(source ? &source->Root() : static_cast<engine::Object*>(asset));
}

}  // namespace

AssetBundleSystemWrapper::AssetBundleSystemWrapper(IAssetProvider& assetProvider, ICoroutineService& coroutines,
                                                   MasterAssetSettings& settings, engine::SignalBus& signalBus,
                                                   VersionsProxy& versionsProxy, NameMapProxy& nameMapProxy,
                                                   IAssetBundleSyncService& syncService, INameMapDataProvider& nameMap,
                                                   engine::Lazy<ICrashlyticsService> crashReporter, MetaData& metaData)
    : _assetProvider(assetProvider),
      _coroutines(coroutines),
      _settings(settings),
      _signalBus(signalBus),
      _versionsProxy(versionsProxy),
      _nameMapProxy(nameMapProxy),
      _syncService(syncService),
      _nameMap(nameMap),
      _crashReporter(crashReporter),
      _metaData(metaData) {}

// Start-up

engine::Routine AssetBundleSystemWrapper::Initialize() { return _assetProvider.Initialize(); }

void AssetBundleSystemWrapper::SetCdnFromModel(const std::vector<std::string>& assetSources,
                                               std::string_view assetFileHash) {
    const Ptr<IServerSetting> server = AssetServiceSettings::Instance()->Server();
    _localSetting = server;
    // After a synchronization, the settings contain the server of an earlier login.
    if (server->Name() == "CDN" || server->Name() == ResolvedCdn)
        _localSetting = ServerSetting::CreateServerSetting(ResolvedCdn, ServerSettingType::Remote,
                                                           ConstructCdnUrl(assetSources), ServerSetting::DefaultPort);
    if (server->Type() != ServerSettingType::Remote || assetFileHash.empty()) return;
    if (AssetBundleUtility::IsSafeName(assetFileHash))
        _backendAssetBundleHash = assetFileHash;
    else
        LogResourceError(Format("The asset hash \"{0}\" is refused", {assetFileHash}));
}

std::string AssetBundleSystemWrapper::ConstructCdnUrl(const std::vector<std::string>& assetSources) const {
    const std::vector<std::string> engineVersion = Split(engine::Application::EngineVersion(), '.');
    return Format("{0}{1}.{2}/{3}/{4}/{5}/",
                  {assetSources.empty() ? std::string() : assetSources.front(), engineVersion.at(0),
                   engineVersion.at(1), _metaData.AppVersion, _metaData.MarketId(), _metaData.BuildEnvironment});
}

engine::Routine AssetBundleSystemWrapper::SyncWithServer() {
    if (!_localSetting) _localSetting = AssetServiceSettings::Instance()->Server();
    const AssetStep sync(_coroutines, _backendAssetBundleHash.empty()
                                          ? _assetProvider.SyncWithServer(_localSetting, _versionsProxy.Version().Hash)
                                          : UpdateCacheAndRuntimeMaps(_backendAssetBundleHash));
    while (sync.IsRunning()) co_yield engine::NextFrame();
    _signalBus.TryFire(AssetServerSyncDone{});
}

engine::Routine AssetBundleSystemWrapper::UpdateCacheAndRuntimeMaps(std::string hash) {
    if (AssetBundleUtility::IsServerTypeSimulation(*_localSetting) || IsSyncedTo(hash)) co_return;
    _versionsProxy.SetRemote(AssetBundleConstants::VersionFullFileName, hash);
    if (std::filesystem::exists(AssetBundleUtility::GetCachedFilePath(AssetBundleUtility::GetNameMapFileName(hash)))) {
        const AssetStep fromCache(_coroutines, UseCachedNameMap(hash));
        while (fromCache.IsRunning()) co_yield engine::NextFrame();
        if (fromCache.HasFailed()) LogResourceError(fromCache.Error());
    }
    // If the cached map is in use, this downloads no map. But it sets the server for files that are still missing, and
    // cleans the device's cache.
    _syncService.ExpireSync();
    co_yield _assetProvider.SyncWithServer(_localSetting, hash);
}

/// Deletes a cached map if it is damaged or has another hash.
engine::Routine AssetBundleSystemWrapper::UseCachedNameMap(std::string hash) {
    co_yield _nameMapProxy.Initialize(AssetBundleUtility::GetNameMapFileName(hash));
    if (_nameMapProxy.Version().Hash == hash) co_yield _syncService.PostSync();
}

bool AssetBundleSystemWrapper::IsSyncedTo(const std::string& hash) const {
    return _syncService.Status() == SyncStatus::Synced && _nameMapProxy.Version().Hash == hash;
}

// Loading

engine::Routine AssetBundleSystemWrapper::PreloadAssetBundlesForAssetsEnum(std::vector<AssetReference> references) {
    std::vector<std::string> paths;
    for (const AssetReference& reference : references)
        if (!AssetReference::IsNotSet(reference)) paths.push_back(_assetProvider.GetPathFromAssetReference(reference));
    return _assetProvider.PreloadFilesEnum(std::move(paths));
}

void AssetBundleSystemWrapper::PreloadAssetBundlesForAssets(std::vector<AssetReference> references) {
    StartChain(_coroutines, PreloadAssetBundlesForAssetsEnum(std::move(references)));
}

/// What new content lacks is taken from the packaged one, or made up as there, so that a restart isn't the only way
/// out.
Ref<engine::Object> AssetBundleSystemWrapper::FindCached(const std::string& guid, const std::string& path,
                                                         AssetType type) {
    if (_syncService.Status() >= SyncStatus::Initialized && !_nameMap.TryGetBundleItemForAsset(path))
        return FindPackaged(guid, type);
    return _assetProvider.IsFileDownloadedForAsset(path) ? _assetProvider.GetCachedAsset(path, type) : nullptr;
}

Ref<engine::Object> AssetBundleSystemWrapper::GetAsset(const IAssetReference& reference, AssetType type) {
    const std::string path = _assetProvider.GetPathFromAssetReference(reference);
    if (const Ref<engine::Object> cached = FindCached(reference.GetData(), path, type)) return cached;
    const auto isDone = Make<bool>(false);  // a load that takes longer continues in the background
    _assetProvider.LoadAssetAsync(
        path, type, [isDone](Ref<engine::Object>) { *isDone = true; }, true);
    const Ref<engine::Object> asset = _assetProvider.GetCachedAsset(path, type);
    if (!*isDone && !asset) LogResourceError("TryLoadSync() could not load asset async: " + reference.ToString());
    return asset;
}

void AssetBundleSystemWrapper::LoadAsset(const IAssetReference& reference, AssetType type,
                                         AssetCallback<engine::Object> callback, std::function<void()> onFailed) {
    const std::string path = _assetProvider.GetPathFromAssetReference(reference);
    if (const Ref<engine::Object> cached = FindCached(reference.GetData(), path, type))
        callback(cached);
    else
        _assetProvider.LoadAssetAsync(path, type, std::move(callback), true, [onFailed](const std::string&) {
            if (onFailed) onFailed();
        });
}

engine::Routine AssetBundleSystemWrapper::LoadAssetEnum(const IAssetReference& reference, AssetType type,
                                                        AssetCallback<engine::Object> callback) {
    return LoadPath(reference.GetData(), _assetProvider.GetPathFromAssetReference(reference), type,
                    std::move(callback));
}

engine::Routine AssetBundleSystemWrapper::LoadPath(std::string guid, std::string path, AssetType type,
                                                   AssetCallback<engine::Object> callback) {
    Ref<engine::Object> asset = FindCached(guid, path, type);
    if (!asset) {
        co_yield _assetProvider.LoadAssetAsyncEnum(path, type, true);
        asset = _assetProvider.GetCachedAsset(path, type);
    }
    callback(asset);
}

void AssetBundleSystemWrapper::Unload(Ref<engine::SceneObject> object) {
    if (object) object->Destroy();
}

bool AssetBundleSystemWrapper::IsAssetDownloaded(const IAssetReference& reference) {
    return _assetProvider.IsFileDownloadedForAsset(_assetProvider.GetPathFromAssetReference(reference));
}

void AssetBundleSystemWrapper::StreamVideo(const IAssetReference& reference) {
    const std::optional<std::string> file = GetRawFilePath(reference);
    if (!file) return;
    // What opens together with a film should not be seen before it.
    const auto keptPicture = std::make_shared<Subscription>(engine::Drawing::Current().KeepPictureMeanwhile());
    StartChain(_coroutines, _assetProvider.PreloadFilesEnum({_assetProvider.GetPathFromAssetReference(reference)}))
        ->OnSuccess([file, keptPicture] {
            if (std::filesystem::exists(*file))
                engine::Film::Play(*file, Color::Black);  // the file is missing if the download has failed
        });
}

std::optional<std::string> AssetBundleSystemWrapper::GetRawFilePath(const IAssetReference& reference) {
    const std::string path = _nameMap.GetPathFromGuid(reference.GetData());
    if (path.empty())
        _crashReporter->RecordException("[AssetBundleWrapper]",
                                        Format("Invalide path - ReferenceType: {0} ReferenceData: {1}",
                                               {reference.GetReferenceType(), reference.GetData()}));
    const Ptr<const FileItem> file = _nameMap.TryGetBundleItemForAsset(path);
    return file ? std::optional(AssetBundleUtility::GetRawFilePath(file->Name)) : std::nullopt;
}

// Scenes

engine::Routine AssetBundleSystemWrapper::LoadLevelAsync(const IAssetReference& reference, bool additive) {
    const std::string path = _assetProvider.GetPathFromAssetReference(reference);
    return LoadLevel(path.empty() ? reference.GetData() : path, additive);  // it may be among the packaged ones
}

engine::Routine AssetBundleSystemWrapper::LoadLevel(std::string path, bool additive) {
    // The load runs and updates the counter by itself, because the new scene may destroy the object that runs this
    // routine.
    ++_loadingLevel;
    const AssetStep load(_coroutines, _assetProvider.LoadScene(path, additive));
    load.OnEnd(Guard(this, [this] { --_loadingLevel; }));
    while (load.IsRunning()) co_yield engine::NextFrame();
    if (load.HasFailed()) co_yield Failure(load.Error());
}

void AssetBundleSystemWrapper::SetSceneActive(std::string_view sceneName) {
    if (!engine::Scenes::SetActive(sceneName))
        LogResourceError("Could not find scene to set active! " + std::string(sceneName));
}

// Widgets

Ref<engine::Component> AssetBundleSystemWrapper::CopyWidget(Ref<engine::Component> source, AssetType type) {
    if (!source || !type.extract(&source->Object())) return nullptr;
    engine::SceneObject& copy = UiUtils::DuplicateIntoUIRoot(source->Object());
    copy.SetName(source->Name() + "_" + std::to_string(++_counter));
    return dynamic_cast<engine::Component*>(type.extract(&copy));
}

Ref<engine::Component> AssetBundleSystemWrapper::CreateWidget(const IAssetReference& reference, AssetType type,
                                                              Parent parent, std::optional<Vec3> localPosition) {
    const Ref<engine::Component> source = GetAsset(reference, type).As<engine::Component>();
    if (!source) {
        LogResourceError(Format("Cannot load UI element '{0}'", {reference.ToString()}));
        return nullptr;
    }
    const Ref<engine::Component> widget = CopyWidget(source, type);
    if (!widget) {
        LogResourceError(Format("The template at {0} has no component {1}",
                                {reference.ToString(), ReadableName(type.type->name())}));
        return nullptr;
    }
    if (parent) SetParent(*widget, parent);
    if (localPosition) widget->Transform().SetLocalPosition(*localPosition);
    return widget;
}

AssetReference AssetBundleSystemWrapper::WidgetReference(const std::type_info& widgetClass) {
    return _settings.LoadingConstantsSettings->UI.GetPath(widgetClass);
}

void AssetBundleSystemWrapper::SetParent(engine::Component& component, Parent parent) {
    component.Object().SetParent(parent.Get());
    component.Transform().SetLocalScale({1, 1, 1});
    for (engine::UIRect* rect : component.Object().GetAllInChildren<engine::UIRect>(engine::Search::All))
        rect->ParentChanged();
}

// Templates

Ref<engine::SceneObject> AssetBundleSystemWrapper::InstantiatePrefab(Ref<engine::SceneObject> source, Parent parent) {
    const Ref<engine::SceneObject> copy = engine::Instantiate(source.Get());
    if (copy && parent) copy->SetParent(parent.Get(), engine::Keep::World);
    return copy;
}

Ref<engine::SceneObject> AssetBundleSystemWrapper::InstantiatePrefabAt(Ref<engine::SceneObject> source,
                                                                       const Vec3& position, Parent parent,
                                                                       std::string_view name) {
    const Ref<engine::SceneObject> copy = InstantiatePrefab(source, parent);
    if (!copy) return nullptr;
    if (parent) {
        copy->Transform().SetLocalPosition(position);
        copy->Transform().SetLocalScale(source->Transform().LocalScale());
    } else {
        copy->Transform().SetPosition(position);
    }
    if (!name.empty()) copy->SetName(std::string(name));
    return copy;
}

Ref<engine::SceneObject> AssetBundleSystemWrapper::DuplicateSceneObject(Ref<engine::SceneObject> source, Parent parent,
                                                                        float x, float y, float z) {
    const Ref<engine::SceneObject> copy = InstantiatePrefab(source, parent);
    if (!copy) return nullptr;
    copy->SetParent(source->Parent());
    copy->Transform().SetLocalScale(source->Transform().LocalScale());
    copy->Transform().SetLocalPosition(source->Transform().LocalPosition() + Vec3(x, y, z));
    return copy;
}

}  // namespace Diza
