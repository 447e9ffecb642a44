#pragma once
#include "assets/references/AssetReference.h"

namespace Diza {

class INameMapDataProvider;

class IAssetReferencePathProvider {
public:
    virtual ~IAssetReferencePathProvider() = default;
    /// The name under which the asset is loaded. An unknown GUID is logged and gives the empty text.
    virtual std::string GetPath(const IAssetReference& reference) const = 0;
};

class AssetReferencePathProvider final : public IAssetReferencePathProvider {
public:
    explicit AssetReferencePathProvider(INameMapDataProvider& nameMap) : _nameMap(nameMap) {}

    std::string GetPath(const IAssetReference& reference) const override;

private:
    std::string GetPathFromAssetReferenceGuid(const IAssetReference& reference) const;

    INameMapDataProvider& _nameMap;
};

}  // namespace Diza
