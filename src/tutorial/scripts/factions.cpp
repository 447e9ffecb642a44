#include "meta/contracts/IFactionService.h"
#include "tutorial/lookups.h"
#include "tutorial/scripts/vocabulary.h"
#include "tutorial/steps/popupSteps.h"

namespace Diza::TutorialScripts {

namespace {

std::string FirstStageOfActiveFaction() {
    return Format("{0}_01_01", {TutorialLookups::FindService<IFactionService>()->GetActiveFaction()});
}

/// The tavern has no button for the campaign if the player has no regiment of the guests of the day.
bool IsCampaignOfTheDayOpen() {
    return !TutorialLookups::FindService<IFactionService>()->HasUnmetUnlockConditions(FirstStageOfActiveFaction());
}

}  // namespace

Chapter Factions() {
    // clang-format off
    return {
        {"TutorialConfig_Nordvig_Liberated_C01_S222", "Nordvig_Liberated_C01_S222",
         {EntryPoint(Entry::LiberationRewardsReceived, "C01_S222"), InModule(GameModule::WorldMap),
          UiStateOrSubstate(State::WorldMap)},
         [](Script& s) {
             s.NeverCancel();
             s.Wait("focusOnShireNordvig", 0.1f).Focus("Name_Locators/C01_S222_NamePos", Zoom::In);
             s.Dialogue("Nordvig_Liberated_C01_S222_Dialogue1", {
                 {HCAV_1, L, "tutorialconfig_nordvig_liberated_c01_s222_dialogue1_hcav_1"},
             }).Saved();
             s.Wait("focusOnShireGozura", 0.1f).Focus("Name_Locators/C01_S147_NamePos", Zoom::In);
             s.Dialogue("Nordvig_Liberated_C01_S222_Dialogue2", {
                 {PIK_4, R, "tutorialconfig_nordvig_liberated_c01_s222_dialogue2_pik_4"},
                 {HCAV_1, L, "tutorialconfig_nordvig_liberated_c01_s222_dialogue3_hcav_1"},
             }).Saved();
         }},

        {"TutorialConfig_Faction_Nordvig_Liberated_S222", "Faction_Nordvig_Liberated_S222",
         {HasFinishedBatch("Nordvig_Liberated_C01_S222"), IsMissingFeature(FeatureType::FactionsTavernLiberation),
          HasFeature(FeatureType::FactionsNordvigLiberation)},
         [](Script& s) {
             s.Wait("focusOnShireNordvig", 0.1f).Focus("Name_Locators/C01_S222_NamePos", Zoom::In);
             s.Dialogue("text1", {
                 {NPC_Faction_King, R, "tutorialconfig_faction_nordvig_liberated_s222_dialogue1_npc_faction_king"},
                 {NPC_Faction_King, R, "tutorialconfig_faction_nordvig_liberated_s222_dialogue2_npc_faction_king"},
             }).Saved();
             s.Wait("focusOnShireTavern", 0.1f).Focus("Name_Locators/C01_S203_NamePos", Zoom::In);
             s.Dialogue("text2", {
                 {NPC_Faction_King, R, "tutorialconfig_faction_nordvig_liberated_s222_dialogue3_npc_faction_king"},
             }).Saved();
         }},

        {"TutorialConfig_Faction_Nordvig_Tavern_Liberated_S203", "Faction_Nordvig_Tavern_Liberated_S203",
         {EntryPoint(Entry::LiberationRewardsReceived, "C01_S203"), InModule(GameModule::WorldMap),
          UiStateOrSubstate(State::WorldMap), HasFinishedBatch("Faction_Nordvig_Liberated_S222"),
          HasFeature(FeatureType::FactionsTavernLiberation)},
         [](Script& s) {
             s.Dialogue("step1", {
                 {NPC_Faction_Bard, R,
                     "tutorialconfig_faction_nordvig_tavern_liberated_s203_dialogue1_npc_faction_bard"},
                 {PIK_1, L, "tutorialconfig_faction_nordvig_tavern_liberated_s203_dialogue2_npc_pik_1"},
                 {NPC_Faction_Bard, R,
                     "tutorialconfig_faction_nordvig_tavern_liberated_s203_dialogue3_npc_faction_bard"},
             }).Saved();
         }},

        {"TutorialConfig_Faction_Tavern_Liberated_S203", "Faction_Tavern_Liberated_S203",
         {EntryPoint(Entry::LiberationRewardsReceived, "C01_S203"), InModule(GameModule::WorldMap),
          UiStateOrSubstate(State::WorldMap), IsMissingFeature(FeatureType::FactionsNordvigLiberation),
          HasFeature(FeatureType::FactionsTavernLiberation)},
         [](Script& s) {
             s.Wait("initialWaitTime", 0.5f);
             s.Wait("focusOnShireTavern", 0.1f).Focus("Name_Locators/C01_S203_NamePos", Zoom::In);
             s.Dialogue("text1", {
                 {NPC_Faction_Bard, R, "tutorialconfig_faction_tavern_liberated_s203_dialogue1_npc_faction_bard"},
                 {GUA_1, L, "tutorialconfig_faction_tavern_liberated_s203_dialogue2_gua_1"},
                 {NPC_Faction_Bard, R, "tutorialconfig_faction_tavern_liberated_s203_dialogue3_npc_faction_bard"},
             }).Saved();
             s.Wait("focusOnShireNordvig", 0.1f).Focus("Name_Locators/C01_S222_NamePos", Zoom::In);
             s.Dialogue("text2", {
                 {NPC_Faction_Bard, R, "tutorialconfig_faction_tavern_liberated_s203_dialogue4_npc_faction_bard"},
             }).Saved();
         }},

        {"TutorialConfig_Faction_Tavern_Nordvig_Liberated_S222", "Faction_Tavern_Nordvig_Liberated_S222",
         {InModule(GameModule::WorldMap), UiState(State::WorldMap),
          HasFeature(FeatureType::FactionsTavernLiberation), HasFinishedBatch("Nordvig_Liberated_C01_S222"),
          HasFinishedBatch("Faction_Tavern_Liberated_S203")},
         [](Script& s) {
             s.Dialogue("step1", {
                 {NPC_Faction_King, R,
                     "tutorialconfig_faction_tavern_nordvig_liberated_s222_dialogue1_npc_faction_king"},
                 {PIK_1, L, "tutorialconfig_faction_tavern_nordvig_liberated_s222_dialogue2_npc_pik_1"},
                 {NPC_Faction_King, R,
                     "tutorialconfig_faction_tavern_nordvig_liberated_s222_dialogue3_npc_faction_king"},
             }).Saved();
         }},

        {"TutorialConfig_Faction_Introduction", "Faction_Introduction",
         {OneOf({HasFinishedBatch("Faction_Nordvig_Tavern_Liberated_S203"),
          HasFinishedBatch("Faction_Tavern_Nordvig_Liberated_S222"), AllOf({HasLiberatedSite("C01_S203"),
          HasLiberatedSite("C01_S222")})}), InModule(GameModule::WorldMap), UiState(State::WorldMap),
          HasFeature(FeatureType::Factions)},
         [](Script& s) {
             s.Wait("focusOnShire", 0.1f).Focus("Name_Locators/C01_S203_NamePos", Zoom::In);
             s.Dialogue("factionIntroductionPan", {
                 {NPC_Faction_Bard, R, "tutorialconfig_faction_introduction_textbox1"},
             }).Saved();
             s.Arrow("showTavern", 0, "C01_S203_NamePos")
                 .Text("tutorialconfig_faction_introduction_textbox2", Bottom)
                 .Until(Action::Any);
         }},

        {"TutorialConfig_Faction_RotationScreen", "Faction_RotationScreen",
         {HasFinishedBatch("Faction_Introduction"), UiStateOrSubstate(State::FactionTavern),
          HasFeature(FeatureType::Factions), {IsCampaignOfTheDayOpen}},
         [](Script& s) {
             s.Notice("Faction_RotationScreen_Textbox_1", "tutorialconfig_faction_rotationscreen_textbox1", Center);
             s.Notice("Faction_RotationScreen_Textbox_2", "tutorialconfig_faction_rotationscreen_textbox2", Center);
             s.Arrow("Story_Button", 0, "Story_Button")
                 .Needs("Story_Button")
                 .Text("tutorialconfig_faction_rotationscreen_textbox3")
                 .AnyTapSkipsOrPresses("Story_Button")
                 .Saved();
         }},

        {"TutorialConfig_Faction_ChapterScreen", "Faction_ChapterScreen",
         {HasFinishedBatch("Faction_RotationScreen"), EntryPoint(Entry::FactionStoryShown),
          HasFeature(FeatureType::Factions)},
         [](Script& s) {
             s.CancelOnExitFromState(State::FactionStory);  // in the first second, the screen isn't blocked
             s.Wait("WaitForView", 1);
             s.Message("infoArchers", "tutorialconfig_faction_chapterscreen_textbox1").AnyTapSkips().Indicator();
             s.Arrow("BuyButton", 180, "Currency_Widget")
                 .Text("tutorialconfig_faction_chapterscreen_textbox3", Center)
                 .AnyTapSkips()  // a tap must not open the energy popup, which would cover the next target
                 .Saved();
             const std::string stage = FirstStageOfActiveFaction();
             s.Add(s.Create<TutorialStepScrollToFactionStage>("ScrollToStage", stage));
             s.Arrow("FactionStage1", 0, "Stage" + stage)
                 .Text("tutorialconfig_faction_chapterscreen_textbox2")
                 .ForceButton("Stage" + stage);  // no save point: the next arrow needs the open briefing
             s.Wait("WaitForBriefing", 0.1f);
             s.Arrow("Btn_Attack", 0, "Btn_Attack")
                 .Text("tutorialconfig_faction_chapterscreen_textbox4", Beside)
                 .AnyTapSkipsOrPresses("Btn_Attack")
                 .Saved();
         }},
    };
    // clang-format on
}

}  // namespace Diza::TutorialScripts
