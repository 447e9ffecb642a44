/*
 * Chooses the prefabs and the sprite of a booster. A view type selects a row in a constant table,
 * whose pointers to members name fields of BoosterSettings; the getters then apply the pointer to
 * their own object. The table thus holds no references itself, and the fields may change without
 * touching it.
 */
#include "assets/settings/BoosterSettings.h"
#include "assets/templates/PrefabEntryList.h"
#include "engine/Log.h"
#include "model/config/boosterTypes.h"

namespace Diza {
namespace {

using BoosterTemplate = PrefabAssetReference BoosterSettings::*;

struct BoosterViews {
    BoosterViewType type;
    BoosterTemplate view;
    BoosterTemplate item;  // null if there are no items
};
// Four types share the plain widget. A new type needs a row here, or both getters throw for it.
constexpr BoosterViews boosterViews[] = {
    {BoosterViewType::Battle, &BoosterSettings::WidgetPrefab, &BoosterSettings::WidgetItemPrefab},
    {BoosterViewType::Boss, &BoosterSettings::WidgetPrefab, &BoosterSettings::WidgetItemPrefab},
    {BoosterViewType::Pvp, &BoosterSettings::WidgetPrefab, &BoosterSettings::WidgetItemPrefab},
    {BoosterViewType::Stronghold, &BoosterSettings::WidgetPrefab, &BoosterSettings::WidgetItemPrefab},
    {BoosterViewType::BrigandIsland, &BoosterSettings::WidgetPrefabBrigandIsland,
     &BoosterSettings::WidgetItemPrefabBrigandIsland},
    {BoosterViewType::Popup, &BoosterSettings::PopupPrefab, &BoosterSettings::PopupItemPrefab},
    {BoosterViewType::Info, &BoosterSettings::ItemInfoPrefab, nullptr},
};

// The parameter which selects the column, view or item. A null cell counts as missing: Info has a
// view, but asking for its item skips the row and throws.
BoosterTemplate FindBoosterTemplate(BoosterViewType type, BoosterTemplate BoosterViews::*which, std::string failure) {
    for (const BoosterViews& row : boosterViews)
        if (row.type == type && row.*which) return row.*which;
    throw GameError(failure.append(NameOf(type)));
}

}  // namespace

const PrefabAssetReference& BoosterSettings::GetViewForType(BoosterViewType type) const {
    return this->*FindBoosterTemplate(type, &BoosterViews::view, "No map for view BoosterViewType.");
}

const PrefabAssetReference& BoosterSettings::GetViewItemForType(BoosterViewType type) const {
    return this->*FindBoosterTemplate(type, &BoosterViews::item, "No map for view item BoosterViewType.");
}

const std::string& BoosterSettings::GetSprite(std::string_view boosterName) const {
    if (const auto* mapping = FindRow(Sprites, &SpriteTypeMapping::BoosterType, boosterName))
        return mapping->SpriteName;
    // Not treated as an error. The default name is empty unless the settings fill it.
    engine::Log::Write(engine::LogType::Log, this, "No booster type defined for: {0}. Was it global?", boosterName);
    return DefaultSpriteName;
}

}  // namespace Diza
