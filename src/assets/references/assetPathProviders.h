#pragma once
#include "base/OrderedMap.h"
#include <optional>

namespace Diza {

class INameMapDataProvider;

/// Turns a short asset name into the one that the name map lists. This build binds none.
class IAssetPathProxy {
public:
    virtual ~IAssetPathProxy() = default;
    virtual std::string GetPath(const std::string& path) const = 0;
};

/// Finds an asset by what follows a "Resources" folder in its path, without the extension.
class DavorudadAssetPathProvider : public IAssetPathProxy {
public:
    /// An unknown path stays as it is.
    std::string GetPath(const std::string& path) const override { return _relativePathes.Get(path, path); }
    /// Once the paths are known. The first one of a short name wins.
    void Initialize();

    static std::optional<std::string> GetRelativePath(std::string_view path,
                                                      const std::vector<std::string>& startPoints);

protected:
    virtual std::vector<std::string> GetPaths() const = 0;

private:
    OrderedMap<std::string, std::string> _relativePathes;
    std::vector<std::string> _relativePathStartPoints{"/Resources/", "/Resources_/"};
};

/// The same over the names of the name map.
class DavorudadAssetPathProviderRemote final : public DavorudadAssetPathProvider {
public:
    explicit DavorudadAssetPathProviderRemote(INameMapDataProvider& nameMap) : _nameMap(nameMap) {}

private:
    std::vector<std::string> GetPaths() const override;

    INameMapDataProvider& _nameMap;
};

}  // namespace Diza
