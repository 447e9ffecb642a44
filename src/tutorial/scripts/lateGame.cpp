#include "features/forge/paragon/ConvertItemPopup.h"
#include "features/projectlist/ProjectType.h"
#include "tutorial/scripts/vocabulary.h"
#include "tutorial/steps/popupSteps.h"

namespace Diza::TutorialScripts {

namespace {

/// True if the selected item can be turned into dust.
Trigger SelectionTurnsToDust() {
    return {[] { return engine::SceneObject::Find("Btn_Dust") != nullptr; }};
}

}  // namespace

Chapter LateGame() {
    // clang-format off
    return {
        {"TutorialConfig_UltraProgression_Resource", "UltraProgression_Resource",
         {HasFeature(FeatureType::UltraProgression), MinimumVorgauntLevel(23), PopupQueueEmpty(),
          UiState(State::WorldMap)},  // the last popup may be open although the queue is empty
         [](Script& s) {
             s.Notice(s.NextId(), s.Key("dialogue1"), Bottom);
             s.Dialogue(s.NextId(), {
                 {NPC_Merchant_Voodoo, R, s.Key("dialogue2")},
                 {NPC_Merchant_Voodoo, R, s.Key("dialogue3")},
                 {NPC_Merchant_Voodoo, R, s.Key("dialogue4")},
             }).Saved();
             s.Arrow(s.NextId(), 180, "Resource_Dust")
                 .Text(s.Key("dialogue5"), Center)
                 .AnyTapSkipsOrPresses("Resource_Dust")
                 .Saved();
             s.Arrow(s.NextId(), 0, "Nav_Inventory_Button")
                 .Text(s.Key("dialogue6"), Center)  // the previous tap may have opened something
                 .AnyTapSkipsOrPresses("Nav_Inventory_Button")
                 .Saved();
         }},

        {"TutorialConfig_UltraProgression_Trade1", "UltraProgression_Trade1",
         {HasFeature(FeatureType::UltraProgression), UiState(State::Inventory),
          HasFinishedBatch("UltraProgression_Resource")},
         [](Script& s) {
             s.Notice(s.NextId(), s.Key("dialogue1"), Bottom);
             s.Notice(s.NextId(), s.Key("dialogue2"), Bottom);
         }},

        {"TutorialConfig_UltraProgression_Trade2", "UltraProgression_Trade2",
         {HasFeature(FeatureType::UltraProgression), UiState(State::Inventory),
          HasFinishedBatch("UltraProgression_Trade1"), AnyInventoryItemIsSelected(), SelectionTurnsToDust()},
         [](Script& s) {
             s.Arrow(s.NextId(), 90, "Btn_Dust")
                 .Text(s.Key("dialogue1"), Center)
                 .AnyTapSkipsOrPresses("Btn_Dust")
                 .Saved();
         }},

        {"TutorialConfig_UltraProgression_Trade3", "UltraProgression_Trade3",
         {HasFeature(FeatureType::UltraProgression), UiState(State::Inventory),
          HasFinishedBatch("UltraProgression_Trade2"), EntryPoint(Entry::ConvertToDustPopup)},
         [](Script& s) {
             s.Notice(s.NextId(), s.Key("dialogue1"), Bottom);
             s.Notice(s.NextId(), s.Key("dialogue2"), Bottom);
             s.Notice(s.NextId(), s.Key("dialogue3"));
             s.Notice(s.NextId(), s.Key("dialogue4"));
             s.WaitUntil("popupClosed", [] { return !engine::FindComponent<ConvertItemPopup>(); });
             s.Arrow(s.NextId(), 0, "Nav_Barracks_Button")
                 .Text(s.Key("dialogue5"))
                 .AnyTapSkipsOrPresses("Nav_Barracks_Button")
                 .Saved();
         }},

        {"TutorialConfig_UltraProgression_ApplyDust", "UltraProgression_ApplyDust",
         {HasFeature(FeatureType::UltraProgression), HasResource("dust", 1), EntryPoint(Entry::DustIsApplicable)},
         [](Script& s) {
             s.Wait(s.NextId(), 0.8f);
             s.Notice(s.NextId(), s.Key("dialogue1"), Bottom);
             s.Arrow(s.NextId(), 0, "ActiveButtonDust")
                 .Needs("ActiveButtonDust")
                 .Text(s.Key("dialogue2"))
                 .ForceButton("ActiveButtonDust")
                 .Saved();
             s.Notice(s.NextId(), s.Key("dialogue3"), Bottom);
             s.Notice(s.NextId(), s.Key("dialogue4"));
             s.Notice(s.NextId(), s.Key("dialogue5"));
         }},

        {"TutorialConfig_Item_System_Released", "Item_System_Released",
         {InModule(GameModule::WorldMap), UiState(State::WorldMap), HasFeature(FeatureType::Forge),
          HasItemSystemCompensationData(), PopupQueueEmpty()},
         [](Script& s) {
             s.Add(s.Create<TutorialOpenAnnouncementPopup>("Item_System_Released_Step1",
                     ProjectType::ItemSystemCompensationAnnouncement));
         }},

        {"TutorialConfig_Alliance_Quests_Plus_Introduction", "Alliance_Quests_Plus_Introduction",
         {HasFeature(FeatureType::AllianceQuestPlus), InModule(GameModule::WorldMap),
          UiStateOrSubstate(State::WorldMap),
          FinishedTutorialBeforeFeatureUnlock(FeatureType::AllianceQuestPlus, "Alliance_Quests_Introduction")},
         [](Script& s) {
             s.Dialogue(s.NextId(), {
                 {NPC_Scribe, R, s.Key("dialogue1")},
                 {NPC_Scribe, R, s.Key("dialogue2")},
             }).Saved();
             s.Wait("focusOnShire", 0.2f).Focus("Name_Locators/C01_S188_NamePos", Zoom::Out);
             s.Dialogue(s.NextId(), {
                 {NPC_Scribe, R, s.Key("dialogue3")},
                 {NPC_Scribe, R, s.Key("dialogue4")},
             }).Saved();
             s.Notice(s.NextId(), s.Key("dialogue5"), Bottom);
             s.Notice(s.NextId(), s.Key("dialogue6"), Bottom);
             s.Notice(s.NextId(), s.Key("dialogue7"), Bottom);
         }},

        {"TutorialConfig_Dazerud_Event_End", "Dazerud_Event_End",
         {UiState(State::WorldMap), PopupQueueEmpty(), HasFeature(FeatureType::DazerudEvent),
          EventActive(Live::dazerudEvent19), MaximumTimeUntilEventEnd(Live::dazerudEvent19, TimeSpan::FromHours(12))},
         [](Script& s) {
             s.Wait("focusOnShire", 0.1f).Focus("Name_Locators/C01_E001_NamePos", Zoom::Out);
             s.Notice(s.NextId(), s.Key("dialogue1"), Bottom);
         }},
    };
    // clang-format on
}

}  // namespace Diza::TutorialScripts
