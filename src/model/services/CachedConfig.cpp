#include "model/services/CachedConfig.h"

#include "base/GameError.h"
#include "engine/storage/Folders.h"
#include "engine/storage/files.h"
#include "foundation/CryptoUtility.h"

namespace Diza {

CachedConfig::CachedConfig(std::string_view name)
    : _path(engine::Folders::TemporaryCache() + "/" + std::string(name)) {}

bool CachedConfig::Exists() const {
    std::error_code error;
    const auto size = std::filesystem::file_size(_path, error);
    return !error && size > 0;
}

std::optional<std::string> CachedConfig::Md5() const {
    if (!Exists()) return std::nullopt;
    return CryptoUtility::GetMD5String(Load());
}

std::string CachedConfig::Load() const {
    auto text = engine::ReadFile(_path);
    if (!text) throw GameError("Can't read " + _path);
    return std::move(*text);
}

void CachedConfig::Save(std::string_view text) const { engine::WriteFile(_path, text); }

}  // namespace Diza
