#pragma once
#include <string>
#include <string_view>

namespace Diza {

/// Where content tools put assets: among the packaged ones (`isBase`), or among those of bundles.
struct PathSettings {
    static std::string ResourceRoot(bool isBase);
    static std::string CreatePathInResources(bool isBase, const std::string& path) {
        return ResourceRoot(isBase) + "/" + path;
    }
    static std::string CreatePathInResourcesWithExtension(bool isBase, const std::string& path,
                                                          const std::string& extension) {
        return CreatePathInResources(isBase, path) + "." + extension;
    }
    /// Returns the path below "Resources", without its extension and without dots; empty for a path outside that
    /// folder.
    static std::string GetAssetIDFromPath(std::string_view path);
};

/// Where content tools put the assets of a character. Its name has at least three parts, like "Orc_Pike_01"; a shorter
/// one is an error. The asset type is a word like "Model".
struct CharacterPathSettings {
    /// "Characters/Orc/Pike_01/Models"
    static std::string AssetPath(const std::string& name, const std::string& assetType);
    static std::string FullDirectory(bool isBase, const std::string& name, const std::string& assetType) {
        return PathSettings::CreatePathInResources(isBase, AssetPath(name, assetType));
    }
    static std::string FullPath(bool isBase, const std::string& name, const std::string& assetType,
                                const std::string& fileName) {
        return FullDirectory(isBase, name, assetType) + "/" + fileName;
    }
};

}  // namespace Diza
