#include "model/map/DavorudadEventTypeExtensions.h"
#include "tutorial/scripts/vocabulary.h"

namespace Diza::TutorialScripts {

Chapter TimedEvents() {
    // clang-format off
    return {
        {"TutorialConfig_Dazerud_Event_Introduction", "Dazerud_Event_Introduction",
         {InModule(GameModule::WorldMap), UiState(State::WorldMap), HasFeature(FeatureType::C01_S215_Liberated),
          PopupQueueEmpty(), EventActive(Live::dazerudEvent19)},
         [](Script& s) {
             s.Dialogue("Dazerud_Event_Introduction_Dialogue1", {
                 {GUA_1_Spyglass, L, "dazerud_event_tutorial_intro_dialogue1_gillie"},
                 {GUA_1_PIK_1, L, "dazerud_event_tutorial_intro_dialogue2_pelagia"},
                 {NPC_Dazerud, R, "dazerud_event_tutorial_intro_dialogue3_dazerud"},
                 {GUA_1_PIK_1, L, "dazerud_event_tutorial_intro_dialogue4_gillie"},
                 {NPC_Dazerud, R, "dazerud_event_tutorial_intro_dialogue5_dazerud"},
             }).Saved();
             s.Wait("focusOnShire", 0.1f).Focus("Name_Locators/C01_E001_NamePos", Zoom::Out);
             s.Dialogue("Dazerud_Event_Introduction_Dialogue2", {
                 {NPC_Dazerud, R, "dazerud_event_tutorial_intro_dialogue6_dazerud"},
                 {GUA_1, L, "dazerud_event_tutorial_intro_dialogue7_gillie"},
             }).Saved();
             s.Arrow("showBrigandStronghold", 0, "C01_E001_NamePos")
                 .Until(Action::Any);
         }},

        {"TutorialConfig_Dazerud_Event_Currency", "Dazerud_Event_Currency",
         {HasFeature(FeatureType::Events), EventActive(Live::dazerudEvent19), UiStateOrSubstate(State::WorldMap),
          ReceivedReward(RewardType::Resource, "dazerud_event_currency")},
         [](Script& s) {
             s.CancelOnExitFromState(State::WorldMap);
             s.Dialogue("Dazerud_Event_Currency_Dialogue1", {
                 {GUA_1, L, "dazerud_event_tutorial_currency_dialogue1_gillie"},
                 {NPC_Dazerud, R, "dazerud_event_tutorial_currency_dialogue2_dazerud"},
             }).Saved();
             s.Arrow("Dazerud_Event_Currency_Arrow", 270, "Project_EventRunning")
                 .AnyTapSkips()
                 .Saved();
         }},

        {"TutorialConfig_Zerud_Event_Announcement", "Zerud_Event_Announcement",
         {UiState(State::WorldMap), PopupQueueEmpty(), EventAnnouncementActive(Live::zerudEvent20)},
         [](Script& s) {
             s.Wait(s.NextId(), 0.2f).Focus("Name_Locators/C01_S076_NamePos", Zoom::In);
             s.Notice(s.NextId(), s.Key("dialogue1"), Bottom);
             s.Dialogue(s.NextId(), {
                 {MARC_1, L, s.Key("dialogue2")},
                 {MAG_7, R, s.Key("dialogue3")},
                 {MARC_1, L, s.Key("dialogue4")},
                 {MAG_7, R, s.Key("dialogue5")},
                 {MAG_7, R, s.Key("dialogue6")},
                 {MARC_1, L, s.Key("dialogue7")},
                 {MARC_1, L, s.Key("dialogue8")},
             }).Saved();
         }},

        {"TutorialConfig_Zerud_Event_Introduction", "Zerud_Event_Intro",
         {UiState(State::WorldMap), HasFeature(FeatureType::ZerudEvent), EventActive(Live::zerudEvent20)},
         [](Script& s) {
             s.Wait(s.NextId(), 0.2f).Focus("Name_Locators/C01_E002_NamePos", Zoom::In);
             s.Notice(s.NextId(), s.Key("dialogue1"), Bottom);
             s.Dialogue(s.NextId(), {
                 {PIK_2, L, s.Key("dialogue2")},
                 {MAG_7, L, s.Key("dialogue3")},
                 {GUA_5, R, s.Key("dialogue4")},
                 {PIK_2, L, s.Key("dialogue5")},
                 {MAG_7, L, s.Key("dialogue6")},
                 {GUA_5, R, s.Key("dialogue7")},
                 {MAG_7, L, s.Key("dialogue8")},
                 {GUA_5, R, s.Key("dialogue9")},
                 {MAG_7, L, s.Key("dialogue10")},
             }).Saved();
         }},

        {"TutorialConfig_Zerud_Event_Screen", "Zerud_Event_Screen",
         {UiState(State::ZerudEvent)},
         [](Script& s) {
             s.CancelOnExitFromState(State::ZerudEvent, true);
             s.Arrow(s.NextId(), 180, "ProgressCurrency")
                 .Text(s.Key("dialogue1"), Bottom)
                 .AnyTapSkips()
                 .Saved();
             s.Arrow(s.NextId(), 0, "ZerudUrnWidget2")
                 .Text(s.Key("dialogue2"), Bottom)
                 .AnyTapSkips()
                 .Saved();
             s.Arrow(s.NextId(), 0, "CurrencyDisplay")
                 .Text(s.Key("dialogue3"), Bottom)
                 .AnyTapSkips()
                 .Saved();
             s.Arrow(s.NextId(), 0, "CurrencyDisplay")
                 .Text(s.Key("dialogue4"), Bottom)
                 .AnyTapSkips()
                 .Saved();
         }},

        {"TutorialConfig_Zerud_Event_Currency", "Zerud_Event_Currency",
         {EventActive(Live::zerudEvent20), UiStateOrSubstate(State::WorldMap),
          ReceivedReward(RewardType::Resource, "zerud_event_currency")},
         [](Script& s) {
             s.Dialogue(s.NextId(), {
                 {MAG_7, L, s.Key("dialogue1")},
                 {GUA_5, R, s.Key("dialogue2")},
             }).Saved();
         }},

        {"TutorialConfig_Zerud_Event_First_Battle", "Zerud_Event_First_Battle",
         {EntryPoint(Entry::SpawnZerudAsSupportInBattle), InModule(GameModule::Battle),
          BattleOnShire(DavorudadEventTypeExtensions::GetShireId(Live::zerudEvent20)),
          HasAPlacedUnitWithAbility("PullOfTheGrave")},
         [](Script& s) {
             s.Notice(s.NextId(), s.Key("dialogue1"), Bottom);
             s.Notice(s.NextId(), s.Key("dialogue2"), Bottom);
             s.Dialogue(s.NextId(), {
                 {GUA_5, L, s.Key("dialogue3")},
                 {GUA_5, L, s.Key("dialogue4")},
             }).Saved();
         }},

        {"TutorialConfig_Zerud_Event_Story1", "Zerud_Event_Story1",
         {UiState(State::ZerudEvent), MinimumTimeSinceEventStarted(Live::zerudEvent20, TimeSpan::FromDays(3))},
         [](Script& s) {
             s.Dialogue(s.NextId(), {
                 {GUA_5, L, s.Key("dialogue1")},
                 {NPC_Desecrated_Commander, R, s.Key("dialogue2")},
                 {GUA_5, L, s.Key("dialogue3")},
                 {GUA_5, L, s.Key("dialogue4")},
                 {NPC_Desecrated_Commander, R, s.Key("dialogue5")},
                 {NPC_Desecrated_Commander, R, s.Key("dialogue6")},
             }).Saved();
         }},

        {"TutorialConfig_Zerud_Event_Story2", "Zerud_Event_Story2",
         {UiState(State::ZerudEvent), MinimumTimeSinceTutorialFinished("Zerud_Event_Story1", TimeSpan::FromDays(1)),
          MinimumTimeSinceEventStarted(Live::zerudEvent20, TimeSpan::FromDays(8))},
         [](Script& s) {
             s.Dialogue(s.NextId(), {
                 {GUA_5, R, s.Key("dialogue1")},
                 {MAG_7, L, s.Key("dialogue2")},
                 {GUA_5, R, s.Key("dialogue3")},
                 {GUA_5, R, s.Key("dialogue4")},
                 {MAG_7, L, s.Key("dialogue5")},
                 {GUA_5, R, s.Key("dialogue6")},
             }).Saved();
         }},

        {"TutorialConfig_Zerud_Event_Story3", "Zerud_Event_Story3",
         {UiState(State::ZerudEvent), MinimumTimeSinceTutorialFinished("Zerud_Event_Story2", TimeSpan::FromDays(1)),
          MinimumTimeSinceEventStarted(Live::zerudEvent20, TimeSpan::FromDays(13))},
         [](Script& s) {
             s.Dialogue(s.NextId(), {
                 {MAG_7, L, s.Key("dialogue1")},
                 {GUA_5, R, s.Key("dialogue2")},
                 {MAG_7, L, s.Key("dialogue3")},
                 {MAG_7, L, s.Key("dialogue4")},
                 {GUA_5, R, s.Key("dialogue5")},
                 {GUA_5, R, s.Key("dialogue6")},
             }).Saved();
         }},

        {"TutorialConfig_Zerud_Event_Story4", "Zerud_Event_Story4",
         {ImpossibleCondition(), UiState(State::ZerudEvent),
          MinimumTimeSinceTutorialFinished("Zerud_Event_Story3", TimeSpan::FromDays(1)),
          MinimumTimeSinceEventStarted(Live::zerudEvent20, TimeSpan::FromDays(18))},
         [](Script& s) {
             s.Dialogue(s.NextId(), {
                 {GUA_5, L, s.Key("dialogue1")},
                 {NPC_Desecrated_Commander, R, s.Key("dialogue2")},
                 {NPC_Desecrated_Commander, R, s.Key("dialogue3")},
                 {GUA_5, L, s.Key("dialogue4")},
                 {GUA_5, L, s.Key("dialogue5")},
                 {NPC_Desecrated_Commander, R, s.Key("dialogue6")},
                 {NPC_Desecrated_Commander, R, s.Key("dialogue7")},
             }).Saved();
             s.Notice(s.NextId(), s.Key("dialogue8"), Bottom);
             s.Notice(s.NextId(), s.Key("dialogue9"), Bottom);
             s.Dialogue(s.NextId(), {{GUA_5, L, s.Key("dialogue10")}}).Saved();
         }},

        {"TutorialConfig_Zerud_Event_End", "Zerud_Event_End",
         {UiState(State::WorldMap), PopupQueueEmpty(), HasFeature(FeatureType::ZerudEvent),
          EventActive(Live::zerudEvent20), MaximumTimeUntilEventEnd(Live::zerudEvent20, TimeSpan::FromHours(12))},
         [](Script& s) {
             s.Wait(s.NextId(), 0.2f).Focus("Name_Locators/C01_E002_NamePos", Zoom::In);
             s.Notice(s.NextId(), s.Key("dialogue1"), Bottom);
         }},
    };
    // clang-format on
}

}  // namespace Diza::TutorialScripts
