#include "model/authored/PathSettings.h"

#include "base/text.h"
#include "foundation/logging/DebugLog.h"

namespace Diza {

std::string PathSettings::ResourceRoot(bool isBase) {
    return isBase ? "Assets/DynamicAssets/Base/Resources" : "Assets/DynamicAssets/AssetBundle/Resources";
}

std::string PathSettings::GetAssetIDFromPath(std::string_view path) {
    constexpr std::string_view Folder = "/Resources/";
    const size_t folder = path.find(Folder);
    if (folder == path.npos) {
        DebugLog::Error("Cannot extract asset id from {0}. Asset must be in a Resources folder.", path);
        return {};
    }
    path.remove_prefix(folder + Folder.size());
    if (const size_t last = path.find_last_of("./"); last != path.npos && path[last] == '.')
        path = path.substr(0, last);
    return ReplaceAll(path, ".", "");
}

std::string CharacterPathSettings::AssetPath(const std::string& name, const std::string& assetType) {
    const auto parts = Split(name, '_');
    if (parts.size() < 3) throw GameError("The name of the character " + name + " has fewer than three parts");
    return "Characters/" + parts[0] + "/" + parts[1] + "_" + parts[2] + "/" + assetType + "s";
}

}  // namespace Diza
