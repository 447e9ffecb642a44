#pragma once
#include "base/OrderedMap.h"
#include <optional>

namespace Diza {

class INameMapDataProvider;

/// Converts a short asset name into the name in the name map. No implementation is bound in this build.
class IAssetPathProxy {
public:
    virtual ~IAssetPathProxy() = default;
    virtual std::string GetPath(const std::string& path) const = 0;
};

/// Finds assets by the part of their path that follows a "Resources" folder, without the extension.
class DavorudadAssetPathProvider : public IAssetPathProxy {
public:
    /// Returns an unknown path unchanged.
    std::string GetPath(const std::string& path) const override { return _relativePathes.Get(path, path); }
    /// Must be called when the paths are known. If a short name occurs twice, the first path is used.
    void Initialize();

    static std::optional<std::string> GetRelativePath(std::string_view path,
                                                      const std::vector<std::string>& startPoints);

protected:
    virtual std::vector<std::string> GetPaths() const = 0;

private:
    OrderedMap<std::string, std::string> _relativePathes;
    std::vector<std::string> _relativePathStartPoints{"/Resources/", "/Resources_/"};
};

/// Uses the paths of the name map.
class DavorudadAssetPathProviderRemote final : public DavorudadAssetPathProvider {
public:
    explicit DavorudadAssetPathProviderRemote(INameMapDataProvider& nameMap) : _nameMap(nameMap) {}

private:
    std::vector<std::string> GetPaths() const override;

    INameMapDataProvider& _nameMap;
};

}  // namespace Diza
