#pragma once
#include "assets/references/AssetReference.h"
#include "assets/references/AssetType.h"

namespace Diza {

/// Fired after a synchronization with the content server, whether it succeeded or not.
struct AssetServerSyncDone {};

/// Loads assets, templates and scenes for all features, and copies templates.
///
///     const Ref<engine::Texture> map = resources.Get<engine::Texture>(settings.MapTexture);
///     resources.LoadAsync<ShopView>(settings.Shop, Guard(this, [this](Ref<ShopView> source) { Show(source); }));
///     const Ref<CostWidget> cost = resources.GetInstance<CostWidget>(row);
///
/// T is a class of assets, SceneObject for a template, or a component of a template's root.
class IResourcesManager {
public:
    using Parent = Ref<engine::SceneObject>;

    virtual ~IResourcesManager() = default;

    // Start-up

    /// Makes the packaged content available.
    virtual engine::Routine Initialize() = 0;
    /// Updates the content to the version of the server. SetCdnFromModel must be called first.
    virtual engine::Routine SyncWithServer() = 0;
    virtual void SetCdnFromModel(const std::vector<std::string>& assetSources, std::string_view assetFileHash) = 0;

    // Loading

    /// Loads the bundles of these assets into memory, so that Get finds the assets. Ignores references that aren't set.
    virtual engine::Routine PreloadAssetBundlesForAssetsEnum(std::vector<AssetReference> references) = 0;
    virtual void PreloadAssetBundlesForAssets(std::vector<AssetReference> references) = 0;

    /// Returns the asset at once. If its bundle isn't in memory, logs an error and returns null.
    template <class T>
    Ref<T> Get(const IAssetReference& reference) {
        return GetAsset(reference, AssetType::Of<T>()).template As<T>();
    }
    template <class T>
    Ref<T> Load(const IAssetReference& reference) {
        return Get<T>(reference);
    }
    /// If the load fails, the promise that runs this routine fails as well.
    template <class T>
    engine::Routine LoadAsyncEnum(const IAssetReference& reference, AssetCallback<T> callback = nullptr) {
        return LoadAssetEnum(reference, AssetType::Of<T>(), ForAnyAsset<T>(std::move(callback)));
    }
    /// If the bundle is in memory, calls back before this function returns. If the load fails, calls `onFailed`
    /// instead.
    template <class T = engine::Object>
    void LoadAsync(const IAssetReference& reference, std::type_identity_t<AssetCallback<T>> callback,
                   std::function<void()> onFailed = {}) {
        LoadAsset(reference, AssetType::Of<T>(), ForAnyAsset<T>(std::move(callback)), std::move(onFailed));
    }
    template <class T>
    void LoadAsync(std::string path, AssetCallback<T> callback) {
        LoadAsync<T>(StringAssetReference(std::move(path)), std::move(callback));
    }

    /// Destroys the object.
    virtual void Unload(Ref<engine::SceneObject> object) = 0;
    virtual bool IsAssetDownloaded(const IAssetReference& reference) = 0;
    /// Downloads a film and plays it on the full screen.
    virtual void StreamVideo(const IAssetReference& reference) = 0;

    // Scenes

    virtual bool IsLoadingLevel() const = 0;
    virtual engine::Routine LoadLevelAsync(const IAssetReference& reference, bool additive) = 0;
    virtual void SetSceneActive(std::string_view sceneName) = 0;

    // Widgets. They are copied below the UI root and named like "Cell_3". These functions return null if the template
    // is missing.

    template <class T>
    Ref<T> InstantiateUIWidget(Ref<engine::Component> source) {
        return CopyWidget(source, AssetType::Of<T>()).template As<T>();
    }
    /// If a parent is given, the copy is moved there with a scale of 1.
    template <class T>
    Ref<T> CreateInstanceFromPath(const IAssetReference& reference, Parent parent = nullptr,
                                  std::optional<Vec3> localPosition = std::nullopt) {
        return CreateWidget(reference, AssetType::Of<T>(), parent, localPosition).template As<T>();
    }
    /// Like CreateInstanceFromPath, but uses the template that UIList contains for this class.
    template <class T>
    Ref<T> GetInstance(Parent parent = nullptr, std::optional<Vec3> localPosition = std::nullopt) {
        return CreateInstanceFromPath<T>(WidgetReference(typeid(T)), parent, localPosition);
    }
    virtual void SetParent(engine::Component& component, Parent parent) = 0;

    // Copies of templates and objects. For a null source, these functions return null.

    /// Creates a copy next to the source, moved by this offset.
    virtual Ref<engine::SceneObject> DuplicateSceneObject(Ref<engine::SceneObject> source, Parent parent, float x,
                                                          float y, float z) = 0;
    /// The position is relative to the parent, if there is one. If the name is empty, the copy keeps its own.
    virtual Ref<engine::SceneObject> InstantiatePrefabAt(Ref<engine::SceneObject> source, const Vec3& position,
                                                         Parent parent = nullptr, std::string_view name = {}) = 0;
    /// The copy keeps its world position.
    virtual Ref<engine::SceneObject> InstantiatePrefab(Ref<engine::SceneObject> source, Parent parent = nullptr) = 0;
    template <class T>
    Ref<T> InstantiatePrefab(Ref<engine::SceneObject> source, Parent parent = nullptr) {
        const Ref<engine::SceneObject> copy = InstantiatePrefab(source, parent);
        return copy ? copy->Get<T>() : nullptr;
    }
    /// T must be SceneObject or a component.
    template <class T>
    Ref<T> InstantiateObject(Ref<T> source) {
        return engine::Instantiate(source.Get());
    }
    template <class T>
    Ref<T> InstantiateObject(Ref<T> source, const Vec3& position, const Quat& rotation) {
        if constexpr (std::is_same_v<T, engine::SceneObject>)
            return engine::Instantiate(source.Get(), position, rotation);
        else
            return source ? engine::Instantiate(&source->Object(), position, rotation)->template Get<T>() : nullptr;
    }

protected:
    // The common implementation of the function templates above

    virtual Ref<engine::Object> GetAsset(const IAssetReference& reference, AssetType type) = 0;
    virtual engine::Routine LoadAssetEnum(const IAssetReference& reference, AssetType type,
                                          AssetCallback<engine::Object> callback) = 0;
    virtual void LoadAsset(const IAssetReference& reference, AssetType type, AssetCallback<engine::Object> callback,
                           std::function<void()> onFailed) = 0;
    virtual Ref<engine::Component> CopyWidget(Ref<engine::Component> source, AssetType type) = 0;
    virtual Ref<engine::Component> CreateWidget(const IAssetReference& reference, AssetType type, Parent parent,
                                                std::optional<Vec3> localPosition) = 0;
    virtual AssetReference WidgetReference(const std::type_info& widgetClass) = 0;
};

}  // namespace Diza
