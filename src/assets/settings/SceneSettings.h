#pragma once
#include "assets/references/AssetReference.h"
#include "foundation/settings/SettingsBase.h"
#include "frame/GameModule.h"

namespace Diza {

/// Which scene belongs to which module, name and battle map. In each list the first match counts.
class SceneSettings final : public SettingsBase {
public:
    struct ModuleSceneEntry {
        GameModule Type = GameModule::None;
        SceneAssetReference SceneReference;

        FIELDS(Type, SceneReference)
    };

    struct SceneEntry {
        std::string Name;
        SceneAssetReference SceneReference;

        FIELDS(Name, SceneReference)
    };

    struct BattleSceneEntry {
        /// One variation of a battle map: where units start and items lie.
        struct Variation {
            std::string Name;
            ObjectAssetReference SpawnData;
            ObjectAssetReference ItemData;

            FIELDS(Name, SpawnData, ItemData)
        };

        std::string Name;
        SceneAssetReference SceneReference;
        ObjectAssetReference MapData;
        std::vector<Variation> Variations;

        /// Returns null when there is no such variation.
        const Variation* GetVariation(std::string_view name) const;

        FIELDS(Name, SceneReference, MapData, Variations)
    };

    // These return an empty reference, or null, when there is no matching entry.
    SceneAssetReference GetSceneByModule(GameModule module) const;
    SceneAssetReference GetSceneReferenceByID(std::string_view id) const;
    const BattleSceneEntry* GetBattleSceneEntryByID(std::string_view id) const;

    std::vector<ModuleSceneEntry> ModuleEntries;
    std::vector<SceneEntry> Entries;
    std::vector<BattleSceneEntry> BattleEntries;

    FIELDS(ModuleEntries, Entries, BattleEntries)
};

}  // namespace Diza
