#pragma once
#include "assets/references/AssetReference.h"
#include "foundation/settings/SettingsBase.h"

namespace Diza {

// Settings that only contain the templates of a screen.

class BarracksSettings final : public SettingsBase {
public:
    PrefabAssetReference BARRACKS_PANEL;
    PrefabAssetReference NEW_REGIMENT_SHOWOFF_CORNER;
    FIELDS(BARRACKS_PANEL, NEW_REGIMENT_SHOWOFF_CORNER)
};

class InventorySettings final : public SettingsBase {
public:
    PrefabAssetReference INVENTORY_PANEL;
    PrefabAssetReference ITEMSCELL;
    FIELDS(INVENTORY_PANEL, ITEMSCELL)
};

class DrillSergeantSettings final : public SettingsBase {
public:
    PrefabAssetReference DRILL_SGT_PANEL;
    FIELDS(DRILL_SGT_PANEL)
};

class GenericPopupSettings final : public SettingsBase {
public:
    PrefabAssetReference DefaultIllustrationAtlas;
    PrefabAssetReference AssetDownloadAtlas;
    FIELDS(DefaultIllustrationAtlas, AssetDownloadAtlas)
};

}  // namespace Diza
