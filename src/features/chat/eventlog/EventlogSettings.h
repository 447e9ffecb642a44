#pragma once
#include "assets/references/AssetReference.h"
#include "foundation/settings/SettingsBase.h"
#include "model/state/ParsedEventlogItem.h"

namespace Diza {

/// The screens of both event logs, and the cells of the extended one.
class EventlogSettings final : public SettingsBase {
public:
    const PrefabAssetReference& GetItemByType(EventlogType type) const {
        return type == EventlogType::pve        ? PvEScrollItem
               : type == EventlogType::alliance ? AllianceScrollItem
                                                : PvPScrollItem;
    }

    PrefabAssetReference EventlogPanel;
    PrefabAssetReference ExtendedEventlog;
    PrefabAssetReference PvPScrollItem;
    PrefabAssetReference PvEScrollItem;
    PrefabAssetReference AllianceScrollItem;

    FIELDS(EventlogPanel, ExtendedEventlog, PvPScrollItem, PvEScrollItem, AllianceScrollItem)
};

}  // namespace Diza
