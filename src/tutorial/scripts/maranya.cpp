#include "tutorial/scripts/vocabulary.h"

namespace Diza::TutorialScripts {

Chapter Maranya() {
    // clang-format off
    return {
        {"TutorialConfig_Desert12_Announcement", "Desert12_Announcement",
         {UiState(State::WorldMap), HasFeature(FeatureType::Desert12Announcement),
          IsMissingFeature(FeatureType::Desert12)},
         [](Script& s) {
             s.Wait(s.NextId(), 0.2f).Focus("Name_Locators/C01_S076_NamePos", Zoom::In);
             s.Dialogue(s.NextId(), {
                 {MAG_6, R, s.Key("dialogue1")},
                 {MARC_1, L, s.Key("dialogue2")},
                 {MAG_6, R, s.Key("dialogue3")},
                 {MAG_6, R, s.Key("dialogue4")},
                 {MAG_6, R, s.Key("dialogue5")},
                 {MARC_1, L, s.Key("dialogue6")},
                 {MARC_1, L, s.Key("dialogue7")},
                 {PIK_2, R, s.Key("dialogue8")},
             }).Saved();
         }},

        {"TutorialConfig_Desert12_Story1", "Desert12_Story1",
         {UiState(State::WorldMap), HasFeature(FeatureType::Desert12),
          ShireIs("C01_S066", ShireState::ReachableNoMission)},
         [](Script& s) {
             s.Wait(s.NextId(), 0.2f).Focus("Name_Locators/C01_S076_NamePos", Zoom::In);
             s.Dialogue(s.NextId(), {
                 {PIK_2, L, s.Key("dialogue1")},
                 {MARC_1, R, s.Key("dialogue2")},
                 {PIK_2, L, s.Key("dialogue3")},
                 {PIK_2, L, s.Key("dialogue4")},
                 {MARC_1, R, s.Key("dialogue5")},
                 {PIK_2, L, s.Key("dialogue6")},
                 {PIK_2, L, s.Key("dialogue7")},
                 {MARC_1, R, s.Key("dialogue8")},
                 {MARC_1, R, s.Key("dialogue9")},
             }).Saved();
         }},

        {"TutorialConfig_Desert12_Story2", "Desert12_Story2",
         {UiState(State::WorldMap), ShireIs("C01_S061", ShireState::ReachableNoMission)},
         [](Script& s) {
             s.Dialogue(s.NextId(), {
                 {PIK_2, L, s.Key("dialogue1")},
                 {PIK_2, L, s.Key("dialogue2")},
                 {MARC_1, R, s.Key("dialogue3")},
                 {PIK_2, L, s.Key("dialogue4")},
                 {MARC_1, R, s.Key("dialogue5")},
                 {PIK_2, L, s.Key("dialogue6")},
             }).Saved();
         }},

        {"TutorialConfig_Desert12_Story3", "Desert12_Story3",
         {UiState(State::WorldMap), ShireIs("C01_S060", ShireState::ReachableNoMission)},
         [](Script& s) {
             s.Notice(s.NextId(), s.Key("dialogue1"), Bottom);
             s.Dialogue(s.NextId(), {
                 {PIK_2, L, s.Key("dialogue2")},
                 {HCAV_3, R, s.Key("dialogue3")},
                 {PIK_2, L, s.Key("dialogue4")},
                 {HCAV_3, R, s.Key("dialogue5")},
                 {HCAV_3, R, s.Key("dialogue6")},
                 {PIK_2, L, s.Key("dialogue7")},
                 {HCAV_3, R, s.Key("dialogue8")},
                 {HCAV_3, R, s.Key("dialogue9")},
                 {HCAV_3, R, s.Key("dialogue10")},
             }).Saved();
         }},

        {"TutorialConfig_Desert12_Story4", "Desert12_Story4",
         {UiState(State::WorldMap), HasUnfinishedBatch("Desert12_Story4b"),
          ShireIs("C01_S068", ShireState::ReachableNoMission), OneOf({EventActive(Live::zerudEvent20),
          EventAnnouncementActive(Live::zerudEvent20)})},
         [](Script& s) {
             s.Notice(s.NextId(), s.Key("dialogue1"), Bottom);
             s.Dialogue(s.NextId(), {
                 {HCAV_3, L, s.Key("dialogue2")},
                 {PIK_2, R, s.Key("dialogue3")},
                 {PIK_2, R, s.Key("dialogue4")},
                 {HCAV_3, L, s.Key("dialogue5")},
                 {PIK_2, R, s.Key("dialogue6")},
                 {HCAV_3, L, s.Key("dialogue7")},
                 {PIK_2, R, s.Key("dialogue8")},
             }).Saved();
         }},

        {"TutorialConfig_Desert12_Story4b", "Desert12_Story4b",
         {UiState(State::WorldMap), HasUnfinishedBatch("Desert12_Story4"),
          ShireIs("C01_S068", ShireState::ReachableNoMission),
          OneOf({EventStatus(Live::zerudEvent20, DavorudadEventStatus::PreAnnouncement),
          EventStatus(Live::zerudEvent20, DavorudadEventStatus::Ended)})},
         [](Script&) {}},

        {"TutorialConfig_Desert12_Story5a", "Desert12_Story5a",
         {ImpossibleCondition()},
         [](Script& s) {
             s.Notice(s.NextId(), s.Key("dialogue1"), Bottom);
             s.Notice(s.NextId(), s.Key("dialogue2"), Bottom);
             s.Dialogue(s.NextId(), {
                 {HCAV_3, L, s.Key("dialogue3")},
                 {PIK_2, R, s.Key("dialogue4")},
                 {HCAV_3, L, s.Key("dialogue5")},
                 {HCAV_3, L, s.Key("dialogue6")},
                 {PIK_2, R, s.Key("dialogue7")},
             }).Saved();
         }},

        {"TutorialConfig_Desert12_Story5b", "Desert12_Story5b",
         {ImpossibleCondition()},
         [](Script& s) {
             s.Notice(s.NextId(), s.Key("dialogue1"), Bottom);
             s.Dialogue(s.NextId(), {
                 {PIK_2, R, s.Key("dialogue2")},
                 {HCAV_3, L, s.Key("dialogue3")},
                 {PIK_2, R, s.Key("dialogue4")},
                 {HCAV_3, L, s.Key("dialogue5")},
                 {HCAV_3, L, s.Key("dialogue6")},
                 {PIK_2, R, s.Key("dialogue7")},
             }).Saved();
         }},

        {"TutorialConfig_Desert12_Story5c", "Desert12_Story5c",
         {ImpossibleCondition()},
         [](Script& s) {
             s.Notice(s.NextId(), s.Key("dialogue1"), Bottom);
             s.Notice(s.NextId(), s.Key("dialogue2"), Bottom);
             s.Dialogue(s.NextId(), {
                 {HCAV_3, L, s.Key("dialogue3")},
                 {HCAV_3, L, s.Key("dialogue4")},
                 {PIK_2, R, s.Key("dialogue5")},
                 {PIK_2, R, s.Key("dialogue6")},
                 {HCAV_3, L, s.Key("dialogue7")},
                 {HCAV_3, L, s.Key("dialogue8")},
             }).Saved();
         }},
    };
    // clang-format on
}

}  // namespace Diza::TutorialScripts
