/*
 * Holds the prefabs, sounds and sprite names of boosters as public fields, with getters that
 * choose among them by view type or booster name. The getters return references to these fields,
 * so a result must not outlive the settings or, for a mapped sprite, a change to the Sprites
 * vector.
 */
#pragma once
#include "assets/references/AssetReference.h"
#include "foundation/settings/SettingsBase.h"

namespace Diza {

// A scoped enum has a fixed underlying type, so this declaration is enough to pass it by value.
enum class BoosterViewType;

/// The views, sounds and sprites of boosters.
class BoosterSettings final : public SettingsBase {
public:
    struct SpriteTypeMapping {
        std::string BoosterType;
        std::string SpriteName;
        FIELDS(BoosterType, SpriteName)
    };

    /// Throws for a type without a view.
    const PrefabAssetReference& GetViewForType(BoosterViewType type) const;
    // Also throws for Info, which has a view but no items.
    const PrefabAssetReference& GetViewItemForType(BoosterViewType type) const;
    const std::string& GetSprite(std::string_view boosterName) const;

    PrefabAssetReference WidgetPrefab;
    PrefabAssetReference WidgetItemPrefab;
    PrefabAssetReference WidgetPrefabBrigandIsland;
    PrefabAssetReference WidgetItemPrefabBrigandIsland;
    PrefabAssetReference PopupPrefab;
    PrefabAssetReference PopupItemPrefab;
    PrefabAssetReference ItemInfoPrefab;
    AudioClipAssetReference Activated;
    AudioClipAssetReference Expired;
    AudioClipAssetReference GoldReceived;
    std::string DefaultSpriteName;
    std::vector<SpriteTypeMapping> Sprites;

    FIELDS(WidgetPrefab, WidgetItemPrefab, WidgetPrefabBrigandIsland, WidgetItemPrefabBrigandIsland, PopupPrefab,
           PopupItemPrefab, ItemInfoPrefab, Activated, Expired, GoldReceived, DefaultSpriteName, Sprites)
};

}  // namespace Diza
