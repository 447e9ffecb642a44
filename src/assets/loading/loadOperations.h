#pragma once
#include "assets/references/AssetType.h"

namespace Diza {

class IAssetBundleInMemoryCache;
class IAssetBundleManager;
class IAssetPathProxy;
class ICoroutineService;
class ILoadAssetError;
class INameMapDataProvider;

/// The services that the load operations use.
struct AssetLoadServices {
    /// Returns the name of the asset in the name map.
    std::string PathOf(const std::string& assetName) const;

    IAssetBundleManager& manager;
    ICoroutineService& coroutines;
    IAssetBundleInMemoryCache& inMemoryCache;
    Ptr<IAssetPathProxy> pathProxy;  // may be null
    Ptr<ILoadAssetError> errorSink;  // may be null
    INameMapDataProvider& nameMap;
};

/// A load operation that runs by itself. A routine that yields it waits until it is done.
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
    /// Starts the load. It can be called again after a failure.
    virtual void LoadAsync() = 0;
};

/// Loads the bundle of an asset into memory, and the asset from it. IsDone stays false if the load fails.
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

/// Loads a scene from the build or from a bundle. It starts when it is created. If the scene can't be loaded, the
/// operation is also done, and has an error text.
class AssetBundleLoadLevelOperation final : public AssetBundleLoadOperation {
public:
    AssetBundleLoadLevelOperation(std::string_view levelName, bool isAdditive, AssetLoadServices services);
    void Created() override;

    bool IsDone() const override { return _hasEnded || (_request && _request->IsDone()); }
    bool IsError() const override { return false; }
    std::string ErrorText() const;

private:
    engine::Routine Update(Ptr<base::Object> keepAlive);

    std::string _levelName;  // with the file extension of scenes
    bool _isAdditive;
    AssetLoadServices _services;
    Ptr<engine::AsyncOperation> _request;
    bool _hasEnded = false;  // by an error before the request
};

class IAssetLoadRequest {
public:
    virtual ~IAssetLoadRequest() = default;

    virtual Ref<engine::Object> Asset() const = 0;
    virtual bool IsDone() const = 0;
    virtual bool HasError() const = 0;
    virtual void Start() = 0;
};

/// The interface to an operation for the caller of a load.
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
