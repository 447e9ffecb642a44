#include "tutorial/scripts/vocabulary.h"

namespace Diza::TutorialScripts {

Chapter Bosses() {
    // clang-format off
    return {
        {"TutorialConfigTrutIntro", "TrutIntro",
         {InModule(GameModule::Battle), CurrentMissionId("trut_001")},
         [](Script& s) {
             s.Cinematic("trutCinematic", "Trut_Start").Saved();
             s.Dialogue("TrutIntro", {
                 {PIK_3, R, "TrutIntro_Dialogue1_Trut"},
                 {ARC_1, L, "TrutIntro_Dialogue2_Kaylinn"},
                 {PIK_3, R, "TrutIntro_Dialogue3_Trut"},
             }).Saved();
         }},

        {"TutorialConfigTrutDefeated", "TrutDefeated",
         {InModule(GameModule::Battle), CurrentMissionId("trut_001"),
          EntryPoint(Entry::BattleEndedAfterResults, "won")},
         [](Script& s) {
             s.Dialogue("TrutDefeated", {
                 {PIK_1, L, "TrutDefeated_Dialogue1_Pelagia"},
                 {LCAV_1, R, "TrutDefeated_Dialogue2_Taras"},
             }).Saved();
         }},

        {"TutorialConfig_Trut_Defeated_trut_001", "Trut_Defeated_trut_001",
         {InModule(GameModule::WorldMap), UiStateOrSubstate(State::WorldMap),
          ReturnedFromMission("trut_001", Result::Won)},
         [](Script& s) {
             s.Dialogue("Trut_Defeated_trut_001", {
                 {PIK_1, L, "tutorialconfig_trut_defeated_trut_001_dialogue1_pik_1"},
                 {NPC_Smith, R, "tutorialconfig_trut_defeated_trut_001_dialogue2_npc_smith"},
                 {ARC_1, L, "tutorialconfig_trut_defeated_trut_001_dialogue3_arc_1"},
             }).Saved();
         }},

        {"TutorialConfig_Trut_Defeated_trut_003", "Trut_Defeated_trut_003",
         {InModule(GameModule::Battle), CurrentMissionId("trut_003"),
          EntryPoint(Entry::BattleEndedAfterResults, "won")},
         [](Script& s) {
             s.Dialogue("Trut_Defeated_trut_003", {
                 {PIK_1, L, "tutorialconfig_trut_defeated_trut_003_dialogue1_pik_1"},
                 {LCAV_1, R, "tutorialconfig_trut_defeated_trut_003_dialogue2_lcav_1"},
             }).Saved();
         }},

        {"TutorialConfig_Trut_Defeated_RedirectNordvig", "Trut_Defeated_RedirectNordvig",
         {InModule(GameModule::WorldMap), UiStateOrSubstate(State::WorldMap),
          ReturnedFromMission("trut_003", Result::Won)},
         [](Script& s) {
             s.Dialogue("Trut_Defeated_RedirectNordvig_Dialogue1", {
                 {HCAV_1, L, "tutorialconfig_trut_defeated_redirectnordvig_dialogue1_hcav_1"},
                 {PIK_1, L, "tutorialconfig_trut_defeated_redirectnordvig_dialogue2_pik_1"},
                 {HCAV_1, L, "tutorialconfig_trut_defeated_redirectnordvig_dialogue3_hcav_1"},
             }).Saved();
             s.Wait("focusOnShire", 0.1f).Focus("Name_Locators/C01_S222_NamePos", Zoom::Out);
             s.Dialogue("Trut_Defeated_RedirectNordvig_Dialogue2", {
                 {HCAV_1, L, "tutorialconfig_trut_defeated_redirectnordvig_dialogue4_hcav_1"},
                 {PIK_1, R, "tutorialconfig_trut_defeated_redirectnordvig_dialogue5_pik_1"},
             }).Saved();
         }},

        {"TutorialConfigDrrakhaIntro", "DrrakhaIntro",
         {InModule(GameModule::Battle), CurrentMissionId("drrakha_001")},
         [](Script& s) {
             s.Cinematic("DrrakhaCinematic", "Drrakha_Start").Saved();
         }},

        {"TutorialConfig_Drrakha_Introduction_drrakha_001", "Drrakha_Introduction_drrakha_001",
         {InModule(GameModule::Battle), CurrentMissionId("drrakha_001")},
         [](Script& s) {
             s.Cinematic("HCAV_2_Unlock_Cinematic", "HCAV_2_Unlock").Saved();
             s.Dialogue("Drrakha_Introduction_drrakha_001", {
                 {HCAV_2, R, "tutorialconfig_drrakha_introduction_drrakha_001_dialogue1_hcav_2"},
                 {PIK_4, L, "tutorialconfig_drrakha_introduction_drrakha_001_dialogue2_pik_4"},
                 {HCAV_2, R, "tutorialconfig_drrakha_introduction_drrakha_001_dialogue3_hcav_2"},
                 {PIK_4, L, "tutorialconfig_drrakha_introduction_drrakha_001_dialogue4_pik_4"},
                 {PIK_1, L, "tutorialconfig_drrakha_introduction_drrakha_001_dialogue5_pik_1"},
             }).Saved();
         }},

        {"TutorialConfig_Drrakha_Defeated_drrakha_005", "Drrakha_Defeated_drrakha_005",
         {InModule(GameModule::Battle), CurrentMissionId("drrakha_005"),
          EntryPoint(Entry::BattleEndedAfterResults, "won")},
         [](Script& s) {
             s.Dialogue("Drrakha_Defeated_drrakha_005_Dialogue", {
                 {PIK_4, R, "tutorialconfig_drrakha_defeated_drrakha_005_dialogue1_pik_4"},
                 {GUA_2, L, "tutorialconfig_drrakha_defeated_drrakha_005_dialogue2_gua_2"},
                 {GUA_1_PIK_1, L, "tutorialconfig_drrakha_defeated_drrakha_005_dialogue3_gua_1_pik_1"},
                 {PIK_2, R, "tutorialconfig_drrakha_defeated_drrakha_005_dialogue4_mag_1"},
             }).Saved();
         }},

        {"TutorialConfig_Gozura_Introduction", "Gozura_Introduction",
         {InModule(GameModule::Battle), CurrentMissionId("gozura_001")},
         [](Script& s) {
             s.Cinematic("HARC_1_Unlock_Cinematic", "HARC_1_Unlock").Saved();
             s.Dialogue("Gozura_Introduction", {
                 {HARC_1, R, "TutorialConfig_Gozura_Introduction_Dialogue1_HARC_1"},
                 {LCAV_2, L, "TutorialConfig_Gozura_Introduction_Dialogue2_LCAV_2"},
                 {HARC_1, R, "TutorialConfig_Gozura_Introduction_Dialogue3_HARC_1"},
             }).Saved();
         }},

        {"TutorialConfig_Gozura_Defeated", "Gozura_Defeated",
         {InModule(GameModule::Battle), CurrentMissionId("gozura_005"),
          EntryPoint(Entry::BattleEndedAfterResults, "won")},
         [](Script& s) {
             s.Dialogue("Gozura_Defeated", {
                 {LCAV_2, L, "TutorialConfig_Gozura_Defeated_Dialogue1_LCAV_2"},
                 {ARC_1, R, "TutorialConfig_Gozura_Defeated_Dialogue2_ARC_1"},
                 {LCAV_2, L, "TutorialConfig_Gozura_Defeated_Dialogue3_LCAV_2"},
             }).Saved();
         }},

        {"TutorialConfig_Gozura_Defeated_RedirectTwoSkull", "Gozura_Defeated_RedirectTwoSkull",
         {InModule(GameModule::WorldMap), UiStateOrSubstate(State::WorldMap),
          ReturnedFromMission("gozura_005", Result::Won)},
         [](Script& s) {
             s.Wait("focusOnShire", 0.1f).Focus("Name_Locators/C01_S185_NamePos", Zoom::Out);
             s.Dialogue("Gozura_Defeated_RedirectTwoSkull_Dialogue", {
                 {ARC_1, R, "tutorialconfig_gozura_defeated_redirecttwoskull_dialogue1_arc_1"},
                 {GUA_1, L, "tutorialconfig_gozura_defeated_redirecttwoskull_dialogue2_gua_1"},
                 {ARC_1, R, "tutorialconfig_gozura_defeated_redirecttwoskull_dialogue3_arc_1"},
                 {GUA_1, L, "tutorialconfig_gozura_defeated_redirecttwoskull_dialogue4_gua_1"},
             }).Saved();
         }},

        {"TutorialConfig_TwoSkull_Introduction_twoskull_001", "TwoSkull_Introduction_twoskull_001",
         {InModule(GameModule::Battle), CurrentMissionId("twoskull_001")},
         [](Script& s) {
             s.Dialogue("TwoSkull_Introduction", {
                 {MAG_4, R, "tutorialconfig_twoskull_introduction_twoskull_001_dialogue1_mag_4"},
                 {MAG_4, R, "tutorialconfig_twoskull_introduction_twoskull_001_dialogue2_mag_4"},
                 {PIK_4, L, "tutorialconfig_twoskull_introduction_twoskull_001_dialogue3_pik_4"},
                 {MAG_4, R, "tutorialconfig_twoskull_introduction_twoskull_001_dialogue4_mag_4"},
                 {PIK_4, L, "tutorialconfig_twoskull_introduction_twoskull_001_dialogue5_pik_4"},
             }).Saved();
             s.Cinematic("MAG_4_Unlock_Cinematic", "MAG_4_Unlock").Saved();
         }},

        {"TutorialConfig_TwoSkull_Defeated_twoskull_005", "TwoSkull_Defeated_twoskull_005",
         {InModule(GameModule::Battle), CurrentMissionId("twoskull_005"),
          EntryPoint(Entry::BattleEndedAfterResults, "won")},
         [](Script& s) {
             s.Dialogue("TwoSkull_Defeated", {
                 {PIK_4, L, "tutorialconfig_twoskull_defeated_twoskull_005_dialogue1_pik_4"},
                 {MAG_1, R, "tutorialconfig_twoskull_defeated_twoskull_005_dialogue2_mag_1"},
             }).Saved();
         }},

        {"TutorialConfig_TwoSkull_Defeated_RedirectDrrakha", "TwoSkull_Defeated_RedirectDrrakha",
         {InModule(GameModule::WorldMap), UiStateOrSubstate(State::WorldMap),
          ReturnedFromMission("twoskull_005", Result::Won)},
         [](Script& s) {
             s.Dialogue("TwoSkull_Defeated_RedirectDrrakha_Dialogue1", {
                 {GUA_1_Spyglass, L, "tutorialconfig_twoskull_defeated_redirectdrrakha_dialogue1_gua_1_spyglass"},
             }).Saved();
             s.Wait("focusOnShire", 0.1f).Focus("Name_Locators/C01_S159_NamePos", Zoom::Out);
             s.Dialogue("TwoSkull_Defeated_RedirectDrrakha_Dialogue2", {
                 {PIK_4, R, "tutorialconfig_twoskull_defeated_redirectdrrakha_dialogue2_pik_4"},
             }).Saved();
         }},

        {"TutorialConfigSkyArchLiberated", "TutorialConfigSkyArchLiberated",
         {EntryPoint(Entry::LiberationRewardsReceived, "C01_S141"), InModule(GameModule::WorldMap),
          UiStateOrSubstate(State::WorldMap)},
         [](Script& s) {
             s.Dialogue("SkyArchLiberatedDialogue", {
                 {MAG_1, R, "SkyArchLiberated_Tutorial_Dialogue1_Kaylinn"},
                 {LCAV_1, L, "SkyArchLiberated_Tutorial_Dialogue2_Taras"},
                 {MAG_1, R, "SkyArchLiberated_Tutorial_Dialogue3_Kaylinn"},
                 {LCAV_1, L, "SkyArchLiberated_Tutorial_Dialogue4_Taras"},
             }).Saved();
         }},

        {"TutorialConfig_SkyArch_Liberated_C01_S141", "SkyArch_Liberated_C01_S141",
         {SecondOfLiberation("C01_S141", "TutorialConfigSkyArchLiberated"),
          InModule(GameModule::WorldMap),
          UiStateOrSubstate(State::WorldMap)},
         [](Script& s) {
             s.Dialogue("SkyArch_Liberated_Dialogue1", {
                 {MAG_1, R, "tutorialconfig_skyarch_liberated_c01_s141_dialogue1_mag_1"},
                 {LCAV_1, L, "tutorialconfig_skyarch_liberated_c01_s141_dialogue2_lcav_1"},
                 {MAG_1, R, "tutorialconfig_skyarch_liberated_c01_s141_dialogue3_mag_1"},
             }).Saved();
             s.Wait("focusOnProvince", 0.1f).Focus("Province_Locators/C01_P35_NamePos", Zoom::Out);
             s.Dialogue("SkyArch_Liberated_Dialogue2", {
                 {LCAV_1, L, "tutorialconfig_skyarch_liberated_c01_s141_dialogue4_lcav_1"},
             }).Saved();
         }},

        {"TutorialConfig_TempleOfTheEternalSun_S076_RedirectCapital", "TempleOfTheEternalSun_S076_RedirectCapital",
         {EntryPoint(Entry::LiberationRewardsReceived, "C01_S076"), InModule(GameModule::WorldMap),
          UiStateOrSubstate(State::WorldMap)},
         [](Script& s) {
             s.CancelOnExitFromState(State::WorldMap);
             s.CancelOnSettingsOrShop();
             s.CancelOn(Action::ConfirmInteraction, "TempleOfTheEternalSun_S076_RedirectCapital");
             s.Dialogue("TempleOfTheEternalSun_S076_RedirectCapital_Dialogue1", {
                 {MARC_1, L, "tutorialconfig_templeoftheeternalsun_s076_redirectcapital_dialogue1_marc_1"},
             }).Saved();
             s.Wait("focusOnShire", 0.1f).Focus("Name_Locators/C01_S060_NamePos", Zoom::Out);
             s.Dialogue("TempleOfTheEternalSun_S076_RedirectCapital_Dialogue2", {
                 {MAG_7, R, "tutorialconfig_templeoftheeternalsun_s076_redirectcapital_dialogue1_mag_7"},
             }).Saved();
         }},

        {"TutorialConfig_TempleOfTheEternalSun_S076_Ritual", "TempleOfTheEternalSun_S076_Ritual",
         {SecondOfLiberation("C01_S076", "TempleOfTheEternalSun_S076_RedirectCapital"),
          HasFinishedBatch("UnlockedRegiment_MAG_6"),
          HasFinishedBatch("UnlockedRegiment_MAG_7"), HasRegiment("MAG_6"), HasRegiment("MAG_7"),
          InModule(GameModule::WorldMap), UiStateOrSubstate(State::WorldMap)},
         [](Script& s) {
             s.Wait("focusOnShire", 0.1f).Focus("Name_Locators/C01_S076_NamePos", Zoom::Out);
             s.Dialogue("TempleOfTheEternalSun_S076_Ritual_Dialogue", {
                 {MAG_7, R, "tutorialconfig_templeoftheeternalsun_s076_ritual_dialogue1_mag_7"},
                 {MAG_6, L, "tutorialconfig_templeoftheeternalsun_s076_ritual_dialogue2_mag_6"},
                 {MAG_7, R, "tutorialconfig_templeoftheeternalsun_s076_ritual_dialogue3_mag_7"},
                 {MAG_6, L, "tutorialconfig_templeoftheeternalsun_s076_ritual_dialogue4_mag_6"},
                 {MAG_7, R, "tutorialconfig_templeoftheeternalsun_s076_ritual_dialogue5_mag_7"},
             }).Saved();
         }},
    };
    // clang-format on
}

}  // namespace Diza::TutorialScripts
