#include "tutorial/scripts/vocabulary.h"

namespace Diza::TutorialScripts {

Chapter Necromancer() {
    // clang-format off
    return {
        {"TutorialConfig_PortAlShamal_S090_Discovered", "PortAlShamal_S090_Discovered",
         {InModule(GameModule::WorldMap), UiState(State::WorldMap), EntryPoint(Entry::ProvinceDiscovered, "C01_P23")},
         [](Script& s) {
             s.Dialogue("PortAlShamal_S090_Discovered_Dialogue1", {
                 {GUA_1_Spyglass, L, "tutorialconfig_portalshamal_s090_discovered_dialogue1_gua_1"},
             }).Saved();
             s.Wait("focusOnShire", 0.2f).Focus("Name_Locators/C01_S090_NamePos", Zoom::Out);
             s.Dialogue("PortAlShamal_S090_Discovered_Dialogue2", {
                 {PIK_2, R, "tutorialconfig_portalshamal_s090_discovered_dialogue2_pik_2"},
                 {GUA_1, L, "tutorialconfig_portalshamal_s090_discovered_dialogue3_gua_1"},
                 {ARC_1, R, "tutorialconfig_portalshamal_s090_discovered_dialogue4_arc_1"},
                 {PIK_2, R, "tutorialconfig_portalshamal_s090_discovered_dialogue5_pik_2"},
             }).Saved();
         }},

        {"TutorialConfig_PortAlShamal_S090_DuringFirstBattle", "PortAlShamal_S090_DuringFirstBattle",
         {HasFinishedBatch("PortAlShamal_S090_Discovered"), InModule(GameModule::Battle),
          CurrentMissionId("PortAlShamal_S090_Battle_01")},
         [](Script& s) {
             s.Dialogue("PortAlShamal_S090_DuringFirstBattle_Dialogue1", {
                 {PIK_2, L, "tutorialconfig_portalshamal_s090_duringfirstbattle_dialogue1_pik_2"},
                 {PIK_2, L, "tutorialconfig_portalshamal_s090_duringfirstbattle_dialogue2_pik_2"},
                 {MAG_1, R, "tutorialconfig_portalshamal_s090_duringfirstbattle_dialogue3_mag_1"},
             }).Saved();
         }},

        {"TutorialConfig_PortAlShamal_S090_AfterFirstBattle", "PortAlShamal_S090_AfterFirstBattle",
         {InModule(GameModule::WorldMap), ReturnedFromMission("PortAlShamal_S090_Battle_01", Result::Won)},
         [](Script& s) {
             s.Dialogue("PortAlShamal_S090_AfterFirstBattle_Dialogue1", {
                 {PIK_2, L, "tutorialconfig_portalshamal_s090_afterfirstbattle_dialogue1_pik_2"},
                 {MAG_1, R, "tutorialconfig_portalshamal_s090_afterfirstbattle_dialogue2_mag_1"},
                 {PIK_2, L, "tutorialconfig_portalshamal_s090_afterfirstbattle_dialogue3_pik_2"},
             }).Saved();
         }},

        {"TutorialConfig_PortAlShamal_S090_Liberated", "PortAlShamal_S090_Liberated",
         {EntryPoint(Entry::LiberationRewardsReceived, "C01_S090"), InModule(GameModule::WorldMap),
          UiStateOrSubstate(State::WorldMap)},
         [](Script& s) {
             s.Dialogue("PortAlShamal_S090_Liberated_Dialogue1", {
                 {PIK_2, L, "tutorialconfig_portalshamal_s090_liberated_dialogue1_pik_2"},
                 {GUA_1_Spyglass, R, "tutorialconfig_portalshamal_s090_liberated_dialogue2_gua_2"},
                 {PIK_2, L, "tutorialconfig_portalshamal_s090_liberated_dialogue3_pik_2"},
             }).Saved();
         }},

        {"TutorialConfig_UnlockedRegiment_MARC_1", "UnlockedRegiment_MARC_1",
         {InModule(GameModule::WorldMap), UiState(State::WorldMap), HasFinishedBatch("PortAlShamal_S090_Liberated"),
          HasRegiment("ARC_1"), HasRegiment("PIK_2"), HasRegiment("MARC_1")},
         [](Script& s) {
             s.Dialogue("PortAlShamal_S090_Liberated_Dialogue1", {
                 {ARC_1, L, "tutorialconfig_unlockedregiment_marc_1_dialogue1_arc_1"},
                 {PIK_2, L, "tutorialconfig_unlockedregiment_marc_1_dialogue2_pik_2"},
                 {MARC_1, R, "tutorialconfig_unlockedregiment_marc_1_dialogue3_marc_1"},
             }).Saved();
             s.Wait("focusOnShire", 0.2f).Focus("Name_Locators/C01_S080_NamePos", Zoom::Out);
             s.Dialogue("PortAlShamal_S090_Liberated_Dialogue2", {
                 {MARC_1, R, "tutorialconfig_unlockedregiment_marc_1_dialogue4_marc_1"},
             }).Saved();
         }},

        {"TutorialConfig_Necromancer_S080_Discovered", "Necromancer_S080_Discovered",
         {EntryPoint(Entry::ProvinceDiscovered, "C01_P20"), HasFinishedBatch("UnlockedRegiment_MARC_1"),
          InModule(GameModule::WorldMap), UiState(State::WorldMap)},
         [](Script& s) {
             s.Dialogue("Necromancer_S080_Discovered_Dialogue1", {
                 {MARC_1, L, "tutorialconfig_necromancer_s080_discovered_dialogue1_marc_1"},
                 {PIK_2, R, "tutorialconfig_necromancer_s080_discovered_dialogue2_pik_1"},
                 {MARC_1, L, "tutorialconfig_necromancer_s080_discovered_dialogue3_marc_1"},
             }).Saved();
         }},

        {"TutorialConfig_Necromancer_S080_DuringFirstBattle", "Necromancer_S080_DuringFirstBattle",
         {InModule(GameModule::Battle), CurrentMissionId("necromancer_001")},
         [](Script& s) {
             s.Dialogue("Necromancer_S080_DuringFirstBattle_Dialogue1", {
                 {MAG_6, R, "tutorialconfig_necromancer_s080_duringfirstbattle_dialogue1_mag_6"},
                 {MARC_1, L, "tutorialconfig_necromancer_s080_duringfirstbattle_dialogue2_marc_1"},
                 {MAG_6, R, "tutorialconfig_necromancer_s080_duringfirstbattle_dialogue3_mag_1"},
             }).Saved();
             s.Cinematic("MAG_6_Unlock_Cinematic", "MAG_6_Unlock").Saved();
         }},

        {"TutorialConfig_Necromancer_S080_FinishedFirstBattle", "Necromancer_S080_FinishedFirstBattle",
         {InModule(GameModule::WorldMap), UiState(State::WorldMap),
          ReturnedFromMission("necromancer_001", Result::Won)},
         [](Script& s) {
             s.Dialogue("Necromancer_S080_FinishedFirstBattle_Dialogue1", {
                 {MARC_1, L, "tutorialconfig_necromancer_S080_finishedfirstbattle_dialogue1_marc_1"},
                 {PIK_2, R, "tutorialconfig_necromancer_S080_finishedfirstbattle_dialogue2_pik_2"},
                 {MARC_1, L, "tutorialconfig_necromancer_S080_finishedfirstbattle_dialogue3_marc_1"},
             }).Saved();
         }},

        {"TutorialConfig_Necromancer_S080_Battle5Won", "Necromancer_S080_Battle5Won",
         {InModule(GameModule::WorldMap), UiState(State::WorldMap),
          ReturnedFromMission("necromancer_005", Result::Won)},
         [](Script& s) {
             s.Dialogue("Necromancer_S080_FinishedFirstBattle_Dialogue1", {
                 {PIK_2, L, "tutorialconfig_necromancer_s080_battle5won_dialogue1_pik_2"},
                 {MARC_1, R, "tutorialconfig_necromancer_s080_battle5won_dialogue2_marc_1"},
             }).Saved();
             s.Wait("focusOnShire", 0.2f).Focus("Name_Locators/C01_S076_NamePos", Zoom::Out);
             s.Dialogue("Necromancer_S080_FinishedFirstBattle_Dialogue2", {
                 {PIK_2, L, "tutorialconfig_necromancer_s080_battle5won_dialogue3_pik_2"},
             }).Saved();
         }},

        {"TutorialConfig_UnlockedRegiment_MAG_6", "UnlockedRegiment_MAG_6",
         {InModule(GameModule::WorldMap), UiState(State::WorldMap), HasFinishedBatch("Necromancer_S080_Battle5Won"),
          HasRegiment("MAG_6"), HasRegiment("MARC_1")},
         [](Script& s) {
             s.Dialogue("PortAlShamal_S090_Liberated_Dialogue1", {
                 {MAG_6, L, "tutorialconfig_unlockedregiment_mag_6_dialogue1_mag_6"},
                 {MARC_1, R, "tutorialconfig_unlockedregiment_mag_6_dialogue2_marc_1"},
                 {MAG_6, L, "tutorialconfig_unlockedregiment_mag_6_dialogue3_mag_6"},
             }).Saved();
         }},

        {"TutorialConfig_UnlockedRegiment_MAG_7", "UnlockedRegiment_MAG_7",
         {InModule(GameModule::WorldMap), UiState(State::WorldMap), HasFinishedBatch("Necromancer_S080_Battle5Won"),
          HasRegiment("MAG_7"), HasRegiment("MARC_1"), HasRegiment("PIK_2")},
         [](Script& s) {
             s.Dialogue("UnlockedRegiment_MAG_7_Dialogue", {
                 {PIK_2, L, "tutorialconfig_unlockedregiment_mag_7_dialogue1_pik_2"},
                 {MAG_7, R, "tutorialconfig_unlockedregiment_mag_7_dialogue2_mag_7"},
                 {MARC_1, L, "tutorialconfig_unlockedregiment_mag_7_dialogue3_marc_1"},
                 {MAG_7, R, "tutorialconfig_unlockedregiment_mag_7_dialogue4_mag_6"},
             }).Saved();
         }},

        {"TutorialConfig_UnlockedRegiments_MAG_6_MAG_7", "UnlockedRegiments_MAG_6_MAG_7",
         {HasFinishedBatch("UnlockedRegiment_MAG_6"), HasFinishedBatch("UnlockedRegiment_MAG_7"),
          InModule(GameModule::WorldMap), UiState(State::WorldMap)},
         [](Script& s) {
             s.Dialogue("UnlockedRegiments_MAG_6_MAG_7_Dialogue", {
                 {MAG_7, R, "tutorialconfig_unlockedregiment_mag_6_mag_7_dialogue1_mag_7"},
                 {MAG_6, L, "tutorialconfig_unlockedregiment_mag_6_mag_7_dialogue2_mag_6"},
                 {MAG_7, R, "tutorialconfig_unlockedregiment_mag_6_mag_7_dialogue3_mag_7"},
                 {MAG_6, L, "tutorialconfig_unlockedregiment_mag_6_mag_7_dialogue4_mag_6"},
             }).Saved();
         }},
    };
    // clang-format on
}

}  // namespace Diza::TutorialScripts
