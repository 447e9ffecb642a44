/*
 * Builds a table from short asset names to full paths, using the paths that the derived class
 * supplies.
 */
#include "assets/references/assetPathProviders.h"
#include "assets/manifests/INameMapDataProvider.h"

namespace Diza {

void DavorudadAssetPathProvider::Initialize() {
    _relativePathes.Clear();
    for (const std::string& path : GetPaths())
        if (const auto relative = GetRelativePath(path, _relativePathStartPoints))
            _relativePathes.TryAdd(*relative, path);
}

std::optional<std::string> DavorudadAssetPathProvider::GetRelativePath(std::string_view path,
                                                                       const std::vector<std::string>& startPoints) {
    const auto isSameLetter = [](unsigned char a, unsigned char b) { return std::tolower(a) == std::tolower(b); };
    // A path without a dot is used up to its end.
    const size_t end = std::min(path.rfind('.'), path.size());
    for (const std::string& marker : startPoints) {
        const auto found = std::find_end(path.begin(), path.end(), marker.begin(), marker.end(), isSameLetter);
        // The last match of the marker counts. "a/Resources/ui/Label.prefab" has its marker at 1
        // and its dot at 20, so characters 12 to 19 give "ui/Label". Without a match, start lies
        // past end and the next marker is tried.
        const size_t start = static_cast<size_t>(found - path.begin()) + marker.size();
        if (start < end) return std::string(path.substr(start, end - start));
    }
    return std::nullopt;
}

std::vector<std::string> DavorudadAssetPathProviderRemote::GetPaths() const { return _nameMap.GetAllAssetNames(); }

}  // namespace Diza
