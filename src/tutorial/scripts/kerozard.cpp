#include "tutorial/scripts/vocabulary.h"

namespace Diza::TutorialScripts {

Chapter Kerozard() {
    // clang-format off
    return {
        {"TutorialConfig_Desert13_Announcement", "Desert13_Announcement",
         {UiState(State::WorldMap), HasFeature(FeatureType::Desert13Announcement),
          IsMissingFeature(FeatureType::Desert13)},
         [](Script& s) {
             s.Notice(s.NextId(), s.Key("dialogue1"), Bottom);
             s.Dialogue(s.NextId(), {
                 {NPC_Scarab_Lord_Teaser, R, s.Key("dialogue2")},
                 {NPC_Desecrated_Commander, L, s.Key("dialogue3")},
                 {NPC_Scarab_Lord_Teaser, R, s.Key("dialogue4")},
                 {NPC_Scarab_Lord_Teaser, R, s.Key("dialogue5")},
                 {NPC_Desecrated_Commander, L, s.Key("dialogue6")},
                 {NPC_Scarab_Lord_Teaser, R, s.Key("dialogue7")},
                 {NPC_Scarab_Lord_Teaser, R, s.Key("dialogue8")},
                 {NPC_Desecrated_Commander, L, s.Key("dialogue9")},
             }).Saved();
             s.Notice(s.NextId(), s.Key("dialogue10"), Bottom);
         }},

        {"TutorialConfig_Desert13_Story1", "Desert13_Story1",
         {UiState(State::WorldMap), HasFeature(FeatureType::Desert13),
          ShireIs("C01_S069", ShireState::ReachableNoMission)},
         [](Script& s) {
             s.Notice(s.NextId(), s.Key("dialogue1"));
             s.Notice(s.NextId(), s.Key("dialogue2"));
             s.Dialogue(s.NextId(), {
                 {HCAV_3, R, s.Key("dialogue3")},
                 {HCAV_3, R, s.Key("dialogue4")},
                 {GUA_1, L, s.Key("dialogue5")},
                 {GUA_1, L, s.Key("dialogue6")},
                 {HCAV_3, R, s.Key("dialogue7")},
                 {HCAV_3, R, s.Key("dialogue8")},
                 {GUA_4, L, s.Key("dialogue9")},
                 {GUA_4, L, s.Key("dialogue10")},
             }).Saved();
         }},

        {"TutorialConfig_Desert13_Story2", "Desert13_Story2",
         {UiState(State::WorldMap), HasFeature(FeatureType::Desert13),
          ShireIs("C01_S095", ShireState::ReachableMission)},
         [](Script& s) {
             s.Dialogue(s.NextId(), {
                 {HCAV_3, R, s.Key("dialogue1")},
                 {HCAV_3, R, s.Key("dialogue2")},
                 {NPC_Dazerud, R, s.Key("dialogue3")},
                 {NPC_Dazerud, R, s.Key("dialogue4")},
                 {MAG_6, L, s.Key("dialogue5")},
                 {MAG_6, L, s.Key("dialogue6")},
                 {HCAV_3, R, s.Key("dialogue7")},
             }).Saved();
         }},

        {"TutorialConfig_Desert13_Story3", "Desert13_Story3",
         {UiState(State::WorldMap), HasFeature(FeatureType::Desert13),
          ShireIs("C01_S095", ShireState::ReachableNoMission)},
         [](Script& s) {
             s.Notice(s.NextId(), s.Key("dialogue1"), Bottom);
             s.Dialogue(s.NextId(), {
                 {NPC_Desecrated_Commander, L, s.Key("dialogue2")},
                 {NPC_Scarab_Lord_Teaser, R, s.Key("dialogue3")},
                 {NPC_Scarab_Lord_Teaser, R, s.Key("dialogue4")},
                 {NPC_Desecrated_Commander, L, s.Key("dialogue5")},
                 {NPC_Scarab_Lord_Teaser, R, s.Key("dialogue6")},
                 {NPC_Scarab_Lord_Teaser, R, s.Key("dialogue7")},
                 {NPC_Scarab_Lord_Teaser, R, s.Key("dialogue8")},
             }).Saved();
         }},

        {"TutorialConfig_Desert13_Story4", "Desert13_Story4",
         {UiState(State::WorldMap), HasFeature(FeatureType::Desert13),
          ShireIs("C01_S097", ShireState::ReachableMission)},
         [](Script& s) {
             s.Notice(s.NextId(), s.Key("dialogue1"), Bottom);
             s.Dialogue(s.NextId(), {
                 {GUA_1, R, s.Key("dialogue2")},
                 {GUA_4, L, s.Key("dialogue3")},
                 {HCAV_3, R, s.Key("dialogue4")},
                 {HCAV_3, R, s.Key("dialogue5")},
                 {PIK_2, L, s.Key("dialogue6")},
                 {NPC_Dazerud, R, s.Key("dialogue7")},
                 {MARC_1, L, s.Key("dialogue8")},
             }).Saved();
         }},

        {"TutorialConfig_Desert14_Announcement", "Desert14_Announcement",
         {UiState(State::WorldMap), HasFeature(FeatureType::Desert14Announcement),
          IsMissingFeature(FeatureType::Desert14)},
         [](Script& s) {
             s.Wait("focusOnShire", 0.2f).Focus("Name_Locators/C01_S102_NamePos", Zoom::Out);
             s.Notice(s.NextId(), s.Key("dialogue1"), Bottom);
             s.Dialogue(s.NextId(), {
                 {NPC_Scarab_Lord_Teaser, R, s.Key("dialogue2")},
                 {NPC_Desecrated_Commander, L, s.Key("dialogue3")},
                 {NPC_Scarab_Lord_Teaser, R, s.Key("dialogue4")},
                 {NPC_Scarab_Lord_Teaser, R, s.Key("dialogue5")},
                 {NPC_Desecrated_Commander, L, s.Key("dialogue6")},
                 {NPC_Scarab_Lord_Teaser, R, s.Key("dialogue7")},
                 {NPC_Scarab_Lord_Teaser, R, s.Key("dialogue8")},
                 {NPC_Desecrated_Commander, L, s.Key("dialogue9")},
             }).Saved();
             s.Notice(s.NextId(), s.Key("dialogue10"), Bottom);
         }},

        {"TutorialConfig_Desert14_Story1", "Desert14_Story1",
         {UiState(State::WorldMap), HasFeature(FeatureType::Desert14),
          ShireIs("C01_S107", ShireState::ReachableMission)},
         [](Script& s) {
             s.Notice(s.NextId(), s.Key("dialogue1"));
             s.Notice(s.NextId(), s.Key("dialogue2"));
             s.Dialogue(s.NextId(), {
                 {GUA_1, L, s.Key("dialogue3")},
                 {NPC_Dazerud, R, s.Key("dialogue4")},
                 {HCAV_3, R, s.Key("dialogue5")},
                 {HCAV_3, R, s.Key("dialogue6")},
                 {GUA_4, L, s.Key("dialogue7")},
                 {GUA_4, L, s.Key("dialogue8")},
             }).Saved();
         }},

        {"TutorialConfig_Desert14_Story2", "Desert14_Story2",
         {UiState(State::WorldMap), HasFeature(FeatureType::Desert14),
          OneOf({ShireIs("C01_S098", ShireState::ReachableNoMission),
          ShireIs("C01_S105", ShireState::ReachableNoMission)})},
         [](Script& s) {
             s.Wait("focusOnShire", 0.2f).Focus("Name_Locators/C01_S102_NamePos", Zoom::Out);
             s.Notice(s.NextId(), s.Key("dialogue1"), Bottom);
             s.Dialogue(s.NextId(), {
                 {NPC_Desecrated_Commander, L, s.Key("dialogue2")},
                 {NPC_Scarab_Lord_Teaser, R, s.Key("dialogue3")},
                 {NPC_Scarab_Lord_Teaser, R, s.Key("dialogue4")},
                 {NPC_Desecrated_Commander, L, s.Key("dialogue5")},
                 {NPC_Scarab_Lord_Teaser, R, s.Key("dialogue6")},
                 {NPC_Scarab_Lord_Teaser, R, s.Key("dialogue7")},
             }).Saved();
         }},

        {"TutorialConfig_Desert14_Story3", "Desert14_Story3",
         {UiState(State::WorldMap), HasFeature(FeatureType::Desert14),
          ShireIs("C01_S082", ShireState::ReachableMission)},
         [](Script& s) {
             s.Dialogue(s.NextId(), {
                 {HCAV_3, L, s.Key("dialogue1")},
                 {HCAV_3, L, s.Key("dialogue2")},
                 {MARC_1, R, s.Key("dialogue3")},
                 {MARC_1, R, s.Key("dialogue4")},
                 {MAG_3, R, s.Key("dialogue5")},
                 {MAG_6, L, s.Key("dialogue6")},
                 {MAG_6, L, s.Key("dialogue7")},
                 {MAG_7, R, s.Key("dialogue8")},
                 {MAG_7, R, s.Key("dialogue9")},
                 {HCAV_3, R, s.Key("dialogue10")},
             }).Saved();
         }},

        {"TutorialConfig_Desert14_Story4", "Desert14_Story4",
         {UiState(State::WorldMap), HasFeature(FeatureType::Desert14),
          ShireIs("C01_S101", ShireState::ReachableNoMission)},
         [](Script& s) {
             s.Notice(s.NextId(), s.Key("dialogue1"), Bottom);
             s.Notice(s.NextId(), s.Key("dialogue2"), Bottom);
             s.Dialogue(s.NextId(), {
                 {GUA_1, L, s.Key("dialogue3")},
                 {HCAV_3, R, s.Key("dialogue4")},
                 {HCAV_3, R, s.Key("dialogue5")},
                 {HCAV_3, R, s.Key("dialogue6")},
                 {PIK_2, L, s.Key("dialogue7")},
                 {NPC_Dazerud, L, s.Key("dialogue8")},
                 {MARC_1, L, s.Key("dialogue9")},
                 {GUA_4, L, s.Key("dialogue10")},
                 {GUA_4, L, s.Key("dialogue11")},
             }).Saved();
         }},

        {"TutorialConfig_Desert14_Story5", "Desert14_Story5",
         {InModule(GameModule::Battle), CurrentMissionId("kerozard_001")},
         [](Script& s) {
             s.Dialogue(s.NextId(), {
                 {NPC_Scarab_Lord, R, s.Key("dialogue1")},
                 {NPC_Scarab_Lord, R, s.Key("dialogue2")},
                 {HCAV_3, L, s.Key("dialogue3")},
                 {HCAV_3, L, s.Key("dialogue4")},
                 {NPC_Scarab_Lord, R, s.Key("dialogue5")},
                 {NPC_Scarab_Lord, R, s.Key("dialogue6")},
                 {NPC_Scarab_Lord, R, s.Key("dialogue7")},
                 {GUA_1, L, s.Key("dialogue8")},
                 {GUA_1, L, s.Key("dialogue9")},
                 {MAG_6, L, s.Key("dialogue10")},
                 {MAG_6, L, s.Key("dialogue11")},
                 {MAG_6, L, s.Key("dialogue12")},
                 {NPC_Scarab_Lord, R, s.Key("dialogue13")},
                 {HCAV_3, L, s.Key("dialogue14")},
                 {Player_Army, L, s.Key("dialogue15")},
             }).Saved();
         }},

        {"TutorialConfig_Desert14_Story6", "Desert14_Story6",
         {InModule(GameModule::Battle), CurrentMissionId("kerozard_001"),
          EntryPoint(Entry::BattleEndedAfterResults, "won")},
         [](Script& s) {
             s.Dialogue(s.NextId(), {
                 {NPC_Scarab_Lord, R, s.Key("dialogue1")},
                 {NPC_Scarab_Lord, R, s.Key("dialogue2")},
                 {NPC_Scarab_Lord, R, s.Key("dialogue3")},
             }).Saved();
             s.Notice(s.NextId(), s.Key("dialogue4"), Bottom);
             s.Notice(s.NextId(), s.Key("dialogue5"), Bottom);
             s.Dialogue(s.NextId(), {
                 {PIK_2, L, s.Key("dialogue6")},
                 {NPC_Dazerud, L, s.Key("dialogue7")},
                 {MARC_1, L, s.Key("dialogue8")},
                 {GUA_1, L, s.Key("dialogue9")},
                 {MAG_7, L, s.Key("dialogue10")},
                 {Player_Army, L, s.Key("dialogue11")},
             }).Saved();
         }},
    };
    // clang-format on
}

}  // namespace Diza::TutorialScripts
