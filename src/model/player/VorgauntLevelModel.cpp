#include "model/player/VorgauntLevelModel.h"
#include "engine/storage/KeyValueStore.h"
#include "net/accounts/IdentityPreferences.h"
#include <algorithm>

namespace Diza {

namespace {

/// Another player on the device has another level.
std::string SeenLevelKey() { return "seenLevel_" + IdentityPreferences::UserId(); }

}  // namespace

void VorgauntLevelModel::KeepSeenLevel(int level) {
    if (!engine::KeyValueStore::Has(SeenLevelKey())) engine::KeyValueStore::SetInt(SeenLevelKey(), level);
}

int VorgauntLevelModel::SeenLevel(int level) {
    return std::min(level, engine::KeyValueStore::GetInt(SeenLevelKey(), level));
}

void VorgauntLevelModel::ForgetSeenLevel() { engine::KeyValueStore::Delete(SeenLevelKey()); }

}  // namespace Diza
