#include "assets/settings/SceneSettings.h"

namespace Diza {

const SceneSettings::BattleSceneEntry::Variation*
SceneSettings::BattleSceneEntry::GetVariation(std::string_view name) const {
    const auto found = std::ranges::find(Variations, name, &Variation::Name);
    return found == Variations.end() ? nullptr : &*found;
}

SceneAssetReference SceneSettings::GetSceneByModule(GameModule module) const {
    const auto found = std::ranges::find(ModuleEntries, module, &ModuleSceneEntry::Type);
    return found == ModuleEntries.end() ? SceneAssetReference() : found->SceneReference;
}

SceneAssetReference SceneSettings::GetSceneReferenceByID(std::string_view id) const {
    const auto found = std::ranges::find(Entries, id, &SceneEntry::Name);
    return found == Entries.end() ? SceneAssetReference() : found->SceneReference;
}

const SceneSettings::BattleSceneEntry* SceneSettings::GetBattleSceneEntryByID(std::string_view id) const {
    const auto found = std::ranges::find(BattleEntries, id, &BattleSceneEntry::Name);
    return found == BattleEntries.end() ? nullptr : &*found;
}

}  // namespace Diza
