#include "features/forge/smithy/ForgeAssetSettings.h"
#include "features/forge/smithy/ForgeView.h"
#include "tutorial/scripts/vocabulary.h"

namespace Diza::TutorialScripts {

namespace {

void TalkAboutMaterial(Script& s) {
    s.Dialogue(s.NextId(), {{PIK_1, L, s.Key("dialog1")}, {GUA_1, R, s.Key("dialog2")}}).Saved();
}

}  // namespace

Chapter Forge() {
    // clang-format off
    return {
        {"TutorialConfig_Forge_Unlock", "Forge_Unlock",
         {Progress(14), InModule(GameModule::WorldMap), UiStateOrSubstate(State::WorldMap)},
         [](Script& s) {
             s.NeverCancel();
             s.Dialogue(s.NextId(), {
                 {PIK_1, L, s.Key("dialog1")},
                 {NPC_Smith, R, s.Key("dialog2")},
                 {GUA_1, L, s.Key("dialog3")},
                 {NPC_Smith, R, s.Key("dialog4")},
             }).Saved();
             s.Arrow(s.NextId(), 0, "Nav_Forge_Button")
                 .Text(s.Key("info1"))
                 .Until(Action::Any)
                 .Saved();
         }},

        {"TutorialConfig_Forge_Opened", "Forge_Opened",
         {EntryPoint(Entry::ChangedUIState, "ForgeOverview"), UiState(State::ForgeOverview)},
         [](Script& s) {
             s.CancelOnExitFromState(State::ForgeOverview);
             s.Dialogue(s.NextId(), {{NPC_Smith, L, s.Key("dialog1")}}).Saved();
         }},

        {"TutorialConfig_Forge_UpgradeItem", "Forge_UpgradeItem",
         {UiState(State::ForgeOverlay)},
         [](Script& s) {
             s.CancelOnExitFromState(State::ForgeOverlay, true);
             s.Dialogue(s.NextId(), {
                 {NPC_Smith, L, s.Key("dialog1")},
                 {NPC_Smith, L, s.Key("dialog2")},
             }).Needs("Upgrade_Button").Saved();  // a finished piece has none
             s.Arrow(s.NextId(), 180, "Upgrade_Button")
                 .Needs("Upgrade_Button")
                 .Text(s.Key("info1"), Beside)
                 .AnyTapSkipsOrPresses("Upgrade_Button")
                 .Saved();
         }},

        {"TutorialConfig_Forge_CritChance", "Forge_CritChance",
         {UiState(State::ForgeOverlay), HasFinishedBatch("Forge_UpgradeItem"), ForgeIsWeapon()},
         [](Script& s) {
             s.Dialogue(s.NextId(), {
                 {NPC_Smith, L, s.Key("dialog1")},
                 {NPC_Smith, L, s.Key("dialog2")},
             }).Saved();
         }},

        {"TutorialConfig_Forge_ReforgeItem", "Forge_ReforgeItem",
         {UiState(State::ForgeOverlay), HasFinishedBatch("Forge_UpgradeItem"), ForgeRarityUpgradeStatus(true)},
         [](Script& s) {
             s.Dialogue(s.NextId(), {
                 {NPC_Smith, L, s.Key("dialog1")},
                 {NPC_Smith, L, s.Key("dialog2")},
             }).Saved();
         }},

        {"TutorialConfig_Forge_TradeMaterials_Intro", "Forge_TradeMaterialsIntro",
         {UiState(State::ForgeOverlay), HasUnfinishedBatch("Forge_TradeMaterials"),
          ForgeState(ForgeViewState::Upgrade), ForgeRarityUpgradeStatus(false), ForgeItemLacksMaterial()},
         [](Script& s) {
             s.CancelOnExitFromState(State::ForgeOverlay, true);
             s.Dialogue(s.NextId(), {
                 {NPC_Smith, L, s.Key("dialog1")},
                 {NPC_Smith, L, s.Key("dialog2")},
             }).Saved();
             s.Arrow(s.NextId(), 180, "TradeTutorialArrowAnchor")
                 .Text(s.Key("info1"), Beside)
                 .AnyTapSkips()
                 .Saved();
         }},

        {"TutorialConfig_Forge_TradeMaterials", "Forge_TradeMaterials",
         {UiState(State::ForgeOverlay), OneOf({ForgeState(ForgeViewState::Combine),
          ForgeState(ForgeViewState::Separate)})},
         [](Script& s) {
             s.CancelOnExitFromState(State::ForgeOverlay, true);
             s.Dialogue(s.NextId(), {
                 {NPC_Smith, L, s.Key("dialog1")},
                 {NPC_Smith, L, s.Key("dialog2")},
             }).Needs("Trade_Button").Saved();  // grey while there is nothing to trade
             s.Arrow(s.NextId(), 0, "MaterialStorageTutorialAnchor")
                 .Text(s.Key("info1"))
                 .AnyTapSkips()
                 .Saved();
             s.Arrow(s.NextId(), 0, "AmountWidget")
                 .Text(s.Key("info2"))
                 .AnyTapSkips()
                 .Saved();
             s.Arrow(s.NextId(), 0, "Trade_Button")
                 .Needs("Trade_Button")
                 .Text(s.Key("info3"))
                 .AnyTapSkips()
                 .Saved();
         }},

        {"TutorialConfig_Forge_Anthracite", "Forge_Anthracite",
         {UiState(State::WorldMap), InModule(GameModule::WorldMap), HasResource("item_reforge_sacred", 1)},
         [](Script& s) {
             s.Wait(s.NextId(), 0.8f);
             s.Dialogue(s.NextId(), {{NPC_Smith, R, s.Key("dialogue1")}}).Saved();
         }},

        {"TutorialConfig_Forge_UpgradeMaterials_PreForge", "Forge_UpgradeMaterials_PreForge",
         {ReceivedMaterial(ForgeMaterialType::UpgradeMaterial), InModule(GameModule::WorldMap),
          UiState(State::WorldMap), IsMissingFeature(FeatureType::Forge)},
         TalkAboutMaterial},

        {"TutorialConfig_Forge_UpgradeMaterials_PostForge", "Forge_UpgradeMaterials_PostForge",
         {ReceivedMaterial(ForgeMaterialType::UpgradeMaterial), InModule(GameModule::WorldMap),
          UiState(State::WorldMap), HasFeature(FeatureType::Forge),
          HasUnfinishedBatch("Forge_UpgradeMaterials_PreForge")},
         TalkAboutMaterial},

        {"TutorialConfig_Forge_ReforgeMaterials_PreForge", "Forge_ReforgeMaterials_PreForge",
         {ReceivedMaterial(ForgeMaterialType::ReforgeMaterial), InModule(GameModule::WorldMap),
          UiState(State::WorldMap), IsMissingFeature(FeatureType::Forge)},
         TalkAboutMaterial},

        {"TutorialConfig_Forge_ReforgeMaterials_PostForge", "Forge_ReforgeMaterials_PostForge",
         {ReceivedMaterial(ForgeMaterialType::ReforgeMaterial), InModule(GameModule::WorldMap),
          UiState(State::WorldMap), HasFeature(FeatureType::Forge),
          HasUnfinishedBatch("Forge_ReforgeMaterials_PreForge")},
         TalkAboutMaterial},
    };
    // clang-format on
}

}  // namespace Diza::TutorialScripts
