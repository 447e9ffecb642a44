#include "assets/settings/BoosterSettings.h"
#include "assets/settings/CharacterSettings.h"
#include "assets/settings/DewHarborSettings.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/settings/MasterAssetSettings.h"
#include "engine/content/Resources.h"
#include "main/classes.h"
#include "model/config/boosterTypes.h"
#include "support/ContentFolder.h"
#include "support/SteppedEngine.h"
#include <gtest/gtest.h>

namespace Diza {
namespace {

// The settings identify widgets only by their class name.
struct CostWidget {};
struct ConfirmPurchasePopup {};

TEST(AssetSettings, FeaturesAddTheirEntriesInFilesOfTheirOwn) {
    ListClasses();
    ContentFolder content;
    content.Write("resources/Bundled/MasterAssetSettings.json", R"({"kind": "data", "type": "MasterAssetSettings",
        "LoadingConstantsSettings": "Constants", "BoosterSettings": "Missing"})");
    content.Write("resources/Constants.json", R"({"kind": "data", "type": "LoadingConstantsSettings", "GRID": "a/Grid",
        "PoiEntries": {"Entries": [{"Name": "Inn", "Reference": "a/Inn"}]}})");
    content.Write("resources/Constants/shop.json", R"({"UI": {"ConfirmPurchasePopupWidget": "b/Confirm"},
        "PoiEntries": {"Entries": [{"Name": "Inn", "Reference": "b/Inn"}, {"Name": "Mill", "Reference": "b/Mill"}]}})");
    SteppedEngine engine(content.Settings());

    const Ref<MasterAssetSettings> master = MasterAssetSettings::Factory().Create();
    const LoadingConstantsSettings& constants = *master->LoadingConstantsSettings;
    EXPECT_EQ(constants.GRID.GUID, "a/Grid");
    EXPECT_EQ(constants.PoiEntries.GetByName("Inn").GUID, "a/Inn");
    EXPECT_EQ(constants.PoiEntries.GetByName("Mill").GUID, "b/Mill");
    EXPECT_TRUE(constants.PoiEntries.GetByName("mill").IsNone());
    EXPECT_EQ(constants.UI.GetPath<ConfirmPurchasePopup>().GUID, "b/Confirm");
    EXPECT_EQ(constants.UI.GetPath<CostWidget>().GUID, "views/CostWidget");
    EXPECT_THROW(*master->BoosterSettings, GameError);
}

TEST(AssetSettings, EveryShippedFileLoads) {
    ListClasses();
    SteppedEngine engine;
    for (const auto& entry : std::filesystem::directory_iterator("content/resources/Settings"))
        if (entry.is_regular_file())
            EXPECT_NO_THROW(EXPECT_TRUE(engine::Resources::Load("Settings/" + entry.path().stem().string())))
                << entry.path();
}

TEST(AssetSettings, LookupsThatMissFallBackOrFail) {
    SteppedEngine engine;
    CharacterSettings characters;
    EXPECT_TRUE(characters.GetPrefabGuidForCharacterID("Orc").IsNone());
    characters.CharacterEntries = {{"Knight", PrefabAssetReference("a"), {}}, {"Mage", PrefabAssetReference("b"), {}}};
    EXPECT_EQ(characters.GetPrefabGuidForCharacterID("Mage").GUID, "b");
    EXPECT_EQ(characters.GetPrefabGuidForCharacterID("Orc").GUID, "a");
    EXPECT_THROW(characters.GetWeaponPrefabGuidForWeaponName("Axe"), GameError);

    BoosterSettings boosters;
    EXPECT_EQ(&boosters.GetViewForType(BoosterViewType::Info), &boosters.ItemInfoPrefab);
    EXPECT_THROW(boosters.GetViewItemForType(BoosterViewType::Info), GameError);

    EXPECT_EQ(DewHarborSettings().GetDewHarborShipNameFrom("gatcha2"), "SmugglerShip");
    EXPECT_EQ(DewHarborSettings().GetDewHarborShipNameFrom("Gatcha2"), "");
}

}  // namespace
}  // namespace Diza
