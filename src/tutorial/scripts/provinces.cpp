#include "tutorial/scripts/vocabulary.h"

namespace Diza::TutorialScripts {

Chapter Provinces() {
    // clang-format off
    return {
        {"TutorialConfig_Eastgate_Liberated_C01_S188", "Eastgate_Liberated_C01_S188",
         {EntryPoint(Entry::LiberationRewardsReceived, "C01_S188"), InModule(GameModule::WorldMap),
          UiStateOrSubstate(State::WorldMap)},
         [](Script& s) {
             s.NeverCancel();
             s.Dialogue("Eastgate_Liberated_C01_S188_Dialogue1", {
                 {PIK_4, L, "tutorialconfig_eastgate_liberated_c01_s188_dialogue1_pik_4"},
                 {MAG_1, L, "tutorialconfig_eastgate_liberated_c01_s188_dialogue2_mag_1"},
                 {PIK_4, R, "tutorialconfig_eastgate_liberated_c01_s188_dialogue3_pik_4"},
                 {MAG_1, L, "tutorialconfig_eastgate_liberated_c01_s188_dialogue4_mag_1"},
                 {PIK_4, R, "tutorialconfig_eastgate_liberated_c01_s188_dialogue5_pik_4"},
                 {GUA_1, L, "tutorialconfig_eastgate_liberated_c01_s188_dialogue6_arc_1"},
                 {GUA_1, L, "tutorialconfig_eastgate_liberated_c01_s188_dialogue7_gua_1_spyglass"},
             }).Saved();
             s.Wait("focusOnShire", 0.1f).Focus("Name_Locators/C01_S136_NamePos", Zoom::Out);
             s.Dialogue("Eastgate_Liberated_C01_S188_Dialogue2", {
                 {LCAV_1, L, "tutorialconfig_eastgate_liberated_c01_s188_dialogue8_lcav_1"},
             }).Saved();
         }},

        {"TutorialConfig_TreeOfLife_S214_Liberated", "TreeOfLife_S214_Liberated",
         {EntryPoint(Entry::LiberationRewardsReceived, "C01_S214"), InModule(GameModule::WorldMap),
          UiStateOrSubstate(State::WorldMap)},
         [](Script& s) {
             s.Dialogue("TreeOfLife_S214_Liberated_Dialogue1", {
                 {MAG_3, R, "tutorialconfig_treeoflife_s214_liberated_dialogue1_mag_3"},
                 {MAG_1, L, "tutorialconfig_treeoflife_s214_liberated_dialogue2_mag_1"},
             }).Saved();
             s.Wait("focusOnShire", 0.1f).Focus("Name_Locators/C01_S181_NamePos", Zoom::In);
             s.Dialogue("TreeOfLife_S214_Liberated_Dialogue2", {
                 {MAG_3, R, "tutorialconfig_treeoflife_s214_liberated_dialogue3_mag_3"},
             }).Saved();
         }},

        {"TutorialConfig_Gozura_Discovered", "Gozura_Discovered",
         {EntryPoint(Entry::ProvinceDiscovered, "C01_P56"), InModule(GameModule::WorldMap)},
         [](Script& s) {
             s.Dialogue("Gozura_Discovered", {
                 {LCAV_2, R, "TutorialConfig_Gozura_Discovered_Dialogue1_LCAV_2"},
                 {ARC_1, L, "TutorialConfig_Gozura_Discovered_Dialogue2_GUA_1"},
                 {LCAV_2, R, "TutorialConfig_Gozura_Discovered_Dialogue3_LCAV_2"},
             }).Saved();
         }},

        {"TutorialConfig_Witchdoctor_Discovered_Province", "Witchdoctor_Discovered_Province",
         {EntryPoint(Entry::ProvinceDiscovered, "C01_P36")},
         [](Script& s) {
             s.Dialogue("Witchdoctor_Discovered_Province_Dialogue1", {
                 {GUA_1_Spyglass, R, "witchdoctor_tutorial_discovered_province_dialogue1_gua_1"},
             }).Saved();
             s.Wait("focusOnShire", 0.1f).Focus("Name_Locators/C01_S200_NamePos", Zoom::Out);
             s.Arrow("showWitchdoctorhut", 0, "C01_S200_NamePos")
                 .Until(Action::Any);
         }},

        {"TutorialConfig_TempleOfTheEternalSun_S076_Discovered", "TempleOfTheEternalSun_S076_Discovered",
         {EntryPoint(Entry::ProvinceDiscovered, "C01_P15"), InModule(GameModule::WorldMap), UiState(State::WorldMap)},
         [](Script& s) {
             s.Dialogue("TempleOfTheEternalSun_S076_Discovered_Dialogue1", {
                 {MARC_1, L, "tutorialconfig_templeoftheeternalsun_s076_discovered_dialogue1_marc_1"},
             }).Saved();
             s.Wait("focusOnShire", 0.1f).Focus("Name_Locators/C01_S076_NamePos", Zoom::Out);
             s.Dialogue("TempleOfTheEternalSun_S076_Discovered_Dialogue2", {
                 {PIK_2, R, "tutorialconfig_templeoftheeternalsun_s076_discovered_dialogue2_pik_2"},
             }).Saved();
         }},

        {"TutorialConfig_TempleOfTheEternalSun_S076_DuringFirstBattle", "TempleOfTheEternalSun_S076_DuringFirstBattle",
         {HasFinishedBatch("TempleOfTheEternalSun_S076_Discovered"), InModule(GameModule::Battle),
          CurrentMissionId("TempleOfTheEternalSun_S076_Battle_01")},
         [](Script& s) {
             s.Dialogue("TempleOfTheEternalSun_S076_Discovered_Dialogue1", {
                 {MAG_7, R, "tutorialconfig_templeoftheeternalsun_s076_duringfirstbattle_dialogue1_mag_7"},
                 {MAG_7, R, "tutorialconfig_templeoftheeternalsun_s076_duringfirstbattle_dialogue2_mag_7"},
             }).Saved();
         }},

        {"TutorialConfig_TempleOfTheEternalSun_S076_FinishedLastBattle",
         "TempleOfTheEternalSun_S076_FinishedLastBattle",
         {InModule(GameModule::Battle), CurrentMissionId("TempleOfTheEternalSun_S076_Battle_05"),
          EntryPoint(Entry::BattleEndedAfterResults, "won")},
         [](Script& s) {
             s.Dialogue("TempleOfTheEternalSun_S076_FinishedLastBattle_Dialogue", {
                 {MARC_1, L, "tutorialconfig_templeoftheeternalsun_s076_finishedlastbattle_dialogue1_marc_1"},
                 {MARC_1, L, "tutorialconfig_templeoftheeternalsun_s076_finishedlastbattle_dialogue2_marc_1"},
                 {MAG_7, R, "tutorialconfig_templeoftheeternalsun_s076_finishedlastbattle_dialogue3_mag_7"},
             }).Saved();
         }},
    };
    // clang-format on
}

}  // namespace Diza::TutorialScripts
