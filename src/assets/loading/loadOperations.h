#pragma once
#include "assets/references/AssetType.h"

namespace Diza {

class IAssetBundleInMemoryCache;
class IAssetBundleManager;
class IAssetPathProxy;
class ICoroutineService;
class ILoadAssetError;
class INameMapDataProvider;

/// What the load operations work with.
struct AssetLoadServices {
    /// The name under which the name map lists the asset.
    std::string PathOf(const std::string& assetName) const;

    IAssetBundleManager& manager;
    ICoroutineService& coroutines;
    IAssetBundleInMemoryCache& inMemoryCache;
    Ptr<IAssetPathProxy> pathProxy;  // may be none
    Ptr<ILoadAssetError> errorSink;  // may be none
    INameMapDataProvider& nameMap;
};

/// A load that runs by itself. A routine that yields it waits until it is done.
class AssetBundleLoadOperation : public base::Object, public engine::IRoutine {
public:
    virtual bool IsDone() const = 0;
    virtual bool IsError() const = 0;

    bool Advance() override { return !IsDone(); }
    const engine::Yield& Current() const override { return _nextFrame; }

private:
    engine::Yield _nextFrame;
};

class AssetLoadOperation : public AssetBundleLoadOperation {
public:
    virtual Ref<engine::Object> GetAsset() const = 0;
    /// Starts it, also anew.
    virtual void LoadAsync() = 0;
};

/// Brings an asset's bundle into memory and takes the asset out of it. A failed load is never done.
class LoadAssetAssetBundleOperation final : public AssetLoadOperation {
public:
    LoadAssetAssetBundleOperation(std::string assetName, AssetLoadServices services, AssetType type, bool allowSync)
        : _assetName(std::move(assetName)),
          _services(std::move(services)),
          _type(type),
          _loadsSynchronously(allowSync) {}

    bool IsDone() const override { return bool(_asset); }
    bool IsError() const override { return _isError; }
    Ref<engine::Object> GetAsset() const override { return _asset; }
    void LoadAsync() override;

private:
    engine::Routine LoadAssetAsync(Ptr<base::Object> keepAlive);
    void FailInBundle(const std::string& bundleName);

    std::string _assetName;
    AssetLoadServices _services;
    AssetType _type;
    bool _loadsSynchronously;
    Ref<engine::Object> _asset;
    bool _isError = false;
};

/// Loads a scene of the build or of a bundle; it starts when it is made. It is also done when the scene can't be
/// loaded, and then has an error text.
class AssetBundleLoadLevelOperation final : public AssetBundleLoadOperation {
public:
    AssetBundleLoadLevelOperation(std::string_view levelName, bool isAdditive, AssetLoadServices services);
    void Created() override;

    bool IsDone() const override { return _isUnknown || (_request && _request->IsDone()); }
    bool IsError() const override { return false; }
    std::string ErrorText() const;

private:
    engine::Routine Update(Ptr<base::Object> keepAlive);

    std::string _levelName;  // with the extension of scenes
    bool _isAdditive;
    AssetLoadServices _services;
    Ptr<engine::AsyncOperation> _request;
    bool _isUnknown = false;
};

class IAssetLoadRequest {
public:
    virtual ~IAssetLoadRequest() = default;

    virtual Ref<engine::Object> Asset() const = 0;
    virtual bool IsDone() const = 0;
    virtual bool HasError() const = 0;
    virtual void Start() = 0;
};

/// What the caller of a load sees of its operation.
class AssetLoadRequest final : public IAssetLoadRequest {
public:
    explicit AssetLoadRequest(Ptr<AssetLoadOperation> operation) : _operation(std::move(operation)) {}

    Ref<engine::Object> Asset() const override { return _operation->GetAsset(); }
    bool IsDone() const override { return _operation->IsDone(); }
    bool HasError() const override { return _operation->IsError(); }
    void Start() override { _operation->LoadAsync(); }

private:
    Ptr<AssetLoadOperation> _operation;
};

}  // namespace Diza
