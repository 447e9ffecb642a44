/*
 * Turns a reference into a path for loading: a string reference already holds its path, while a
 * GUID is looked up in the name map.
 */
#include "assets/references/AssetReferencePathProvider.h"
#include "assets/manifests/INameMapDataProvider.h"
#include "engine/Log.h"

namespace Diza {

std::string AssetReferencePathProvider::GetPath(const IAssetReference& reference) const {
    const AssetReferenceType type = reference.GetReferenceType();
    if (type == AssetReferenceType::Guid) return GetPathFromAssetReferenceGuid(reference);
    if (type == AssetReferenceType::Str) return reference.GetData();
    throw GameError("AssetReferencePathProvider::GetPath assetReference returned unhandled type " +
                    std::to_string(static_cast<int>(type)));
}

std::string AssetReferencePathProvider::GetPathFromAssetReferenceGuid(const IAssetReference& reference) const {
    std::string path = _nameMap.GetPathFromGuid(reference.GetData());
    // The name map reports an unknown GUID as an empty path. Nothing is thrown, so a caller that
    // needs the asset must check for the empty string.
    if (path.empty())
        engine::Log::Write(engine::LogType::Error, nullptr,
                           "AssetBundleSyncService::GetPathFromGUID() Could not get guid for {0}",
                           reference.ToString());
    return path;
}

}  // namespace Diza
