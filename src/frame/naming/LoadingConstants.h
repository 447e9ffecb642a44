#pragma once

namespace Diza {

/// Fixed names of assets.
struct LoadingConstants {
    static constexpr const char* PreloadedAssetsPackage = "PreloadedAssets";

    // Parts of the names of battlefield items
    static constexpr const char* TYPE_LOOT_WAGON = "LootWagon";
    static constexpr const char* TYPE_EXPLOSIVES = "Prop_Explosives";
    static constexpr const char* TYPE_MORTAR = "Mortar";

    // Objects that abilities place on the battlefield
    static constexpr const char* HEALING_TREE = "Prop_HealingTree_01";
    static constexpr const char* CORRUPTING_TREE = "Prop_TreeOfDispair_01";
    static constexpr const char* SCARAB_BEETLE = "Prop_Scarab_Beetle_01";

    /// The base name of the packaged texts, as in "Localization.de".
    static constexpr const char* LOCALIZATION = "Localization";
    static constexpr const char* VEVEZ_CAMERA_ROOT_SYSTEM = "VevezCam/VevezCameraRootSystem";
};

}  // namespace Diza
