#pragma once
#include "assets/references/AssetReference.h"

namespace Diza {

class INameMapDataProvider;

class IAssetReferencePathProvider {
public:
    virtual ~IAssetReferencePathProvider() = default;
    /// Returns the path by which the asset is loaded. Logs an error and returns an empty string for an unknown GUID.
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
