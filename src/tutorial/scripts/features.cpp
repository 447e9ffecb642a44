#include "tutorial/scripts/vocabulary.h"

namespace Diza::TutorialScripts {

Chapter Features() {
    // clang-format off
    return {
        {"TutorialConfig_DrillSgtIntro", "DrillSgtIntro",
         {InModule(GameModule::WorldMap), UiStateOrSubstate(State::WorldMap), HasFeature(FeatureType::DrillSgt)},
         [](Script& s) {
             s.Arrow("DrillSgtIntroButton", 0, "Nav_DrillSgt_Button")
                 .Text("DrillSgtIntro_Dialogue1_Gillie")
                 .ForceButton("Nav_DrillSgt_Button")
                 .Funnel({}, Funnel::Upgrade_Tap())
                 .Saved();
         }},

        {"TutorialConfig_ShireIntro", "ShireIntro",
         {InModule(GameModule::WorldMap), UiState(State::WorldMap), Progress(5)},
         [](Script& s) {
             s.Dialogue("shireIntroCharacter", {
                 {GUA_1, L, "ShireIntro_Dialogue1_Gillie", Funnel::Explore_Dialogue_1()},
                 {PIK_1, R, "ShireIntro_Dialogue2_Pelagia", Funnel::Explore_Dialogue_2()},
             }).Saved();
         }},

        {"TutorialConfig_Expeditions_Unlocked", "Expeditions_Unlocked",
         {HasFeature(FeatureType::Expeditions), InModule(GameModule::WorldMap), UiState(State::WorldMap)},
         [](Script& s) {
             s.CancelOnExitFromState(State::WorldMap);
             s.CancelOnSettingsOrShop();
             s.Wait("waitASec", 1);
             s.Wait("focusOnShire", 0.1f).Focus("Name_Locators/C01_S141_NamePos", Zoom::Out);
             s.Dialogue("Expeditions_Unlocked_Dialogue", {
                 {MAG_1, L, "Expeditions_Unlocked_Dialogue1_Kaylinn"},
             }).Saved();
             s.Arrow("showSkyArch", 0, "C01_S141_NamePos")
                 .Text("Expeditions_Intro", Bottom)
                 .Until(Action::Any);
         }},

        {"TutorialConfig_Merchant_Unlocked", "Merchant_Unlocked",
         {HasFeature(FeatureType::Merchant), InModule(GameModule::WorldMap), UiState(State::WorldMap)},
         [](Script& s) {
             s.CancelOnExitFromState(State::WorldMap);
             s.CancelOnSettingsOrShop();
             s.Wait("waitASec", 1);
             s.Wait("focusOnShire", 0.1f).Focus("Name_Locators/C01_S011_NamePos", Zoom::Out);
             s.Dialogue("Merchant_Unlocked_Dialogue", {{NPC_Merchant, R, "Merchant_Unlocked_Dialogue1_Dwarf"}}).Saved();
             s.Arrow("showMerchant", 0, "C01_S011_NamePos")
                 .Text("Merchant_Intro_Enter", Bottom)
                 .Until(Action::Any);
         }},

        {"TutorialConfig_VoodooMerchant_Unlocked", "VoodooMerchant_Unlocked",
         {HasFeature(FeatureType::VoodooMerchant), ReceivedReward(RewardType::Scroll),
          InModule(GameModule::WorldMap), UiStateOrSubstate(State::WorldMap)},
         [](Script& s) {
             s.CancelOnExitFromState(State::WorldMap);
             s.CancelOnSettingsOrShop();
             s.Wait("waitASec", 1);
             s.Wait("focusOnShire", 0.1f).Focus("Name_Locators/C01_S200_NamePos", Zoom::In);
             s.Dialogue("Merchant_Unlocked_Dialogue", {
                 {NPC_Merchant_Voodoo, R, "Merchant_Unlocked_Dialogue1_Voodoo"},
             }).Saved();
             s.Arrow("showVoodooMerchant", 0, "C01_S200_NamePos")
                 .Text("voodoomerchant_intro_enter", Bottom)
                 .Until(Action::Any);
         }},

        {"TutorialConfig_GlobalBooster_Intro", "GlobalBooster_Intro",
         {UiStateOrSubstate(State::WorldMap), HasGlobalBooster()},
         [](Script& s) {
             s.CancelOnExitFromState(State::WorldMap);  // the tap that ended the previous lesson may open a screen
             s.Wait(s.NextId(), 0.8f);
             s.Dialogue(s.NextId(), {
                 {MAG_7, R, s.Key("dialogue1")},
                 {NPC_Merchant_Voodoo, L, s.Key("dialogue2")},
             }).Saved();
             s.Arrow(s.NextId(), 270, "Project_Booster")
                 .Text(s.Key("arrow"))
                 .AnyTapSkipsOrPresses("Project_Booster");
         }},

        {"TutorialConfig_FlyingTutorial", "FlyingTutorial",
         {UiState(State::Barracks), HasRegiment("MAG_3")},
         [](Script& s) {
             s.Notice("FlyingInfo1", "Tutorial_Flying1");
             s.Message("FlyingInfo2", "Tutorial_Flying2").AnyTapSkips().Saved();
         }},

        {"TutorialConfig_ToomPah_Unlocked", "ToomPah_Unlocked",
         {UiState(State::Barracks), HasRegiment("GUA_3")},
         [](Script& s) {
             s.Dialogue("ToomPah_Unlocked_Dialogue1", {
                 {GUA_3, R, "tutorialconfig_toompah_unlocked_dialogue1_gua_3"},
                 {PIK_4, L, "tutorialconfig_toompah_unlocked_dialogue2_pik_4"},
                 {GUA_3, R, "tutorialconfig_toompah_unlocked_dialogue3_gua_3"},
                 {PIK_4, L, "tutorialconfig_toompah_unlocked_dialogue4_pik_4"},
             }).Saved();
         }},

        {"TutorialConfig_LootWagonIntro", "TutorialConfig_LootWagonIntro",
         {CurrentMapHasItem("Prop_LootWagon_01"), InModule(GameModule::Battle)},
         [](Script& s) {
             s.TerrainPopup("LootWagonIntro", TutorialType::LootWagon).Saved();
         }},

        {"TutorialConfig_RPSIntro", "TutorialConfig_RPSIntro",
         {CurrentMissionId("first_battles_009"), InModule(GameModule::Battle)},
         [](Script& s) {
             s.TerrainPopup("RPSIntro", TutorialType::RPS_Simple).Saved();
         }},

        {"TutorialConfig_Stronghold_FirstEncounter", "Stronghold_FirstEncounter",
         {InModule(GameModule::WorldMap), UiStateOrSubstate(State::WorldMap),
          EntryPoint(Entry::LiberationRewardsReceived, "C01_S194")},
         [](Script& s) {
             s.Dialogue("Stronghold_FirstEncounter_Dialogue1", {
                 {PIK_1, L, "tutorialconfig_stronghold_firstencounter_dialogue1_pik_1"},
                 {MAG_1, R, "tutorialconfig_stronghold_firstencounter_dialogue2_mag_1"},
             }).Saved();
             s.Wait("focusOnShire", 0.1f).Focus("Name_Locators/C01_S181_NamePos", Zoom::Out);
             s.Arrow("showStronghold", 0, "C01_S181_NamePos")
                 .Until(Action::Any);
         }},

        {"TutorialConfig_Stronghold_SecondEncounter", "Stronghold_SecondEncounter",
         {EntryPoint(Entry::ProvinceDiscovered, "C01_P29")},
         [](Script& s) {
             s.Dialogue("Stronghold_SecondEncounter_Dialogue1", {
                 {PIK_1, L, "tutorialconfig_stronghold_secondencounter_dialogue1_pik_1"},
                 {GUA_1, R, "tutorialconfig_stronghold_secondencounter_dialogue2_gua_1"},
             }).Saved();
             s.Wait("focusOnShire", 0.1f).Focus("Name_Locators/C01_S124_NamePos", Zoom::Out);
             s.Arrow("showStronghold", 0, "C01_S124_NamePos")
                 .Until(Action::Any);
         }},

        {"TutorialConfig_Stronghold_FirstVictory", "Stronghold_FirstVictory",
         {InModule(GameModule::WorldMap), UiStateOrSubstate(State::WorldMap), ReturnedFromStronghold(Result::Won)},
         [](Script& s) {
             s.Dialogue("Stronghold_FirstVictory_Dialogue1", {
                 {MAG_1, L, "tutorialconfig_stronghold_firstvictory_dialogue1_mag_1"},
                 {PIK_1, R, "tutorialconfig_stronghold_firstvictory_dialogue2_pik_1"},
             }).Saved();
         }},
    };
    // clang-format on
}

}  // namespace Diza::TutorialScripts
