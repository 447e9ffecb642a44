#include "tutorial/scripts/vocabulary.h"

namespace Diza::TutorialScripts {

Chapter AlliesAndBrigands() {
    // clang-format off
    return {
        {"TutorialConfig_Alliance_Chat_Enabled", "Alliance_Chat_Enabled",
         {EntryPoint(Entry::AllianceJoined), HasFeature(FeatureType::Chat), IsInAlliance(),
          UiStateOrSubstate(State::WorldMap)},
         [](Script& s) {
             s.Dialogue("Alliance_Chat_Enabled_Step1", {
                 {NPC_Scribe, R, "alliance_tutorial_chat_enabled_dialogue1_npc_scribe"},
             }).Saved();
             s.Arrow("Alliance_Chat_Enabled_Step2", 0, "Nav_Chat_Button")
                 .ForceButton("Nav_Chat_Button")
                 .Saved();
         }},

        {"TutorialConfig_Alliance_Quests_Introduction", "Alliance_Quests_Introduction",
         {HasFeature(FeatureType::AllianceQuest), InModule(GameModule::WorldMap),
          UiStateOrSubstate(State::WorldMap), HasFinishedBatch("Alliance_Chat_Enabled")},
         [](Script& s) {
             s.NeverCancel();
             s.Dialogue("Alliance_Liberated_Shire_Dialogue1", {
                 {NPC_Scribe, R, "alliance_tutorial_quests_introduction_dialogue1_npc_scribe"},
                 {GUA_1, L, "alliance_tutorial_quests_introduction_dialogue2_gua_1"},
             }).Saved();
             s.Wait("focusOnShire", 0.2f).Focus("Name_Locators/C01_S188_NamePos", Zoom::Out);
             s.Dialogue("Alliance_Liberated_Shire_Dialogue2", {
                 {NPC_Scribe, R, "alliance_tutorial_quests_introduction_dialogue3_npc_scribe"},
             }).Saved();
         }},

        {"TutorialConfig_Alliance_Quests_Description", "Alliance_Quests_Description",
         {HasFeature(FeatureType::AllianceQuest), UiStateOrSubstate(State::AllianceQuest),
          HasFinishedBatch("Alliance_Quests_Introduction")},
         [](Script& s) {
             s.NeverCancel();
             s.Notice("alliance_tutorial_quests_description1", "alliance_tutorial_quests_description1");
             s.Notice("alliance_tutorial_quests_description2", "alliance_tutorial_quests_description2");
             s.Notice("alliance_tutorial_quests_description3", "alliance_tutorial_quests_description3");
         }},

        {"TutorialConfig_Alliance_Discovered_Province", "Alliance_Discovered_Province",
         {EntryPoint(Entry::ProvinceDiscovered, "C01_P42"), HasFeature(FeatureType::Alliance)},
         [](Script& s) {
             s.Dialogue("Alliance_Discovered_Province_Dialogue1", {
                 {LCAV_1, L, "alliance_tutorial_discovered_province_dialogue1_lcav_1"},
                 {NPC_Scribe, R, "alliance_tutorial_discovered_province_dialogue2_npc_scribe"},
                 {GUA_1, L, "alliance_tutorial_discovered_province_dialogue3_gua_1"},
             }).Saved();
             s.Wait("focusOnShire", 0.1f).Focus("Name_Locators/C01_S207_NamePos", Zoom::Out);
             s.Arrow("showEastgate", 0, "C01_S207_NamePos")
                 .Until(Action::Any);
             s.Dialogue("Alliance_Discovered_Province_Dialogue2", {
                 {NPC_Scribe, R, "alliance_tutorial_discovered_province_dialogue4_npc_scribe"},
                 {GUA_1, L, "alliance_tutorial_discovered_province_dialogue5_gua_1"},
             }).Saved();
         }},

        {"TutorialConfig_Alliance_Liberated_Shire", "Alliance_Liberated_Shire",
         {EntryPoint(Entry::LiberationRewardsReceived, "C01_S207"), InModule(GameModule::WorldMap),
          UiStateOrSubstate(State::WorldMap), HasFeature(FeatureType::Alliance)},
         [](Script& s) {
             s.Dialogue("Alliance_Liberated_Shire_Dialogue1", {
                 {NPC_Scribe, R, "alliance_tutorial_liberated_shire_dialogue1_npc_scribe"},
                 {GUA_1, L, "alliance_tutorial_liberated_shire_dialogue2_gua_1"},
                 {NPC_Scribe, R, "alliance_tutorial_liberated_shire_dialogue3_npc_scribe"},
                 {NPC_Scribe, R, "alliance_tutorial_liberated_shire_dialogue4_npc_scribe"},
             }).Saved();
         }},

        {"TutorialConfig_BrigandIsland_Unlocked", "BrigandIsland_Unlocked",
         {EntryPoint(Entry::LiberationRewardsReceived, "C01_S017"), HasFeature(FeatureType::BrigandIsland),
          InModule(GameModule::WorldMap), UiStateOrSubstate(State::WorldMap)},
         [](Script& s) {
             s.CancelOnExitFromState(State::WorldMap);
             s.CancelOnSettingsOrShop();
             s.Wait("focusOnShire", 0.1f).Focus("Name_Locators/C01_S227_NamePos", Zoom::Out);
             s.Dialogue("BrigandIsland_Unlocked_Dialogue", {
                 {PIK_1, L, "BrigandIsland_Unlocked_Dialogue1_Pelagia"},
                 {GUA_1, R, "BrigandIsland_Unlocked_Dialogue2_Gillie"},
             }).Saved();
             s.Arrow("showBrigandIsland", 0, "C01_S227_NamePos")
                 .Text("BrigandIsland_Intro_Enter", Bottom)
                 .Until(Action::Any);
         }},

        {"TutorialConfig_BrigandIsland_Unlocked_C01_S017", "BrigandIsland_Unlocked_C01_S017",
         {SecondOfLiberation("C01_S017", "BrigandIsland_Unlocked"),
          HasFeature(FeatureType::BrigandIsland),
          InModule(GameModule::WorldMap), UiStateOrSubstate(State::WorldMap)},
         [](Script& s) {
             s.NeverCancel();
             s.Wait("focusOnShire", 0.1f).Focus("Name_Locators/C01_S227_NamePos", Zoom::Out);
             s.Dialogue("BrigandIsland_Unlocked_C01_S017_Dialogue", {
                 {PIK_1, L, "tutorialconfig_brigandisland_unlocked_c01_s017_dialogue1_pik_1"},
                 {GUA_1, R, "tutorialconfig_brigandisland_unlocked_c01_s017_dialogue1_gua_1"},
             }).Saved();
         }},

        {"TutorialConfig_BrigandIsland_Intro", "BrigandIsland_Intro",
         {EntryPoint(Entry::ChangedUIState, "BrigandIsland"), UiStateOrSubstate(State::BrigandIsland)},
         [](Script& s) {
             s.CancelOnExitFromState(State::BrigandIsland, true);
             s.Notice("brigandIslandIntro1", "BrigandIsland_Tutorial_Intro");
             s.Notice("brigandIslandIntro2", "BrigandIsland_Tutorial_Mount");
             s.Message("brigandIslandIntro3", "BrigandIsland_Tutorial_GoodLuck").AnyTapSkipsOrPresses("").Saved();
         }},

        {"TutorialConfig_BrigandIsland_BarrelsIntro", "BrigandIsland_BarrelsIntro",
         {InModule(GameModule::Battle), CurrentMissionId("BI_001_1")},
         [](Script& s) {
             s.TerrainPopup("BarrelsIntro", TutorialType::Barrels).Saved();
         }},

        {"TutorialConfig_BrigandIsland_MortarIntro", "BrigandIsland_MortarIntro",
         {InModule(GameModule::Battle), CurrentMissionId("BI_001_2")},
         [](Script& s) {
             s.TerrainPopup("MortarIntro", TutorialType::Mortar).Saved();
         }},

        {"TutorialConfig_BrigandIsland_DualShotIntro", "BrigandIsland_DualShotIntro",
         {InModule(GameModule::Battle), CurrentMissionId("BI_001_3")},
         [](Script& s) {
             s.Dialogue("BrigandIsland_Dazerud_Dialogue", {
                 {NPC_Dazerud, R, "BrigandIsland_Dazerud_Dialogue1_Dazerud"},
                 {GUA_1, L, "BrigandIsland_Dazerud_Dialogue2_Gillie"},
                 {NPC_Dazerud, R, "BrigandIsland_Dazerud_Dialogue3_Dazerud"},
             }).Saved();
             s.Cinematic("DazerudCinematic", "Dazerud_Start").Saved();
             s.Message("brigandIslandDazerud01", "BrigandIsland_Tutorial_DualShot").AnyTapSkipsOrPresses("").Saved();
         }},

        {"TutorialConfig_BrigandIsland_Dazerud_Defeated_BI_001_3", "BrigandIsland_Dazerud_Defeated_BI_001_3",
         {InModule(GameModule::WorldMap), UiStateOrSubstate(State::WorldMap),
          ReturnedFromMission("BI_001_3", Result::Won)},
         [](Script& s) {
             s.Dialogue("BrigandIsland_Dazerud_Defeated_Dialogue1", {
                 {GUA_1, R, "tutorialconfig_brigandisland_dazerud_defeated_bi_001_3_dialogue1_gua_1"},
                 {LCAV_1, L, "tutorialconfig_brigandisland_dazerud_defeated_bi_001_3_dialogue2_lcav_1"},
                 {GUA_1_Spyglass, R, "tutorialconfig_brigandisland_dazerud_defeated_bi_001_3_dialogue3_gua_1_spyglass"},
             }).Saved();
             s.Wait("focusOnShire", 0.1f).Focus("Name_Locators/C01_S188_NamePos", Zoom::Out);
             s.Dialogue("BrigandIsland_Dazerud_Defeated_Dialogue2", {
                 {LCAV_1, L, "tutorialconfig_brigandisland_dazerud_defeated_bi_001_3_dialogue4_lcav_1"},
             }).Saved();
         }},

        {"TutorialConfig_Faction_FactionCoins", "Faction_FactionCoins",
         {HasFeature(FeatureType::Factions), InModule(GameModule::WorldMap), UiState(State::WorldMap),
          OneOf({ReceivedReward(RewardType::Resource, "faction1_coins"),
          ReceivedReward(RewardType::Resource, "faction2_coins"),
          ReceivedReward(RewardType::Resource, "faction3_coins"),
          ReceivedReward(RewardType::Resource, "faction4_coins"),
          ReceivedReward(RewardType::Resource, "faction5_coins")})},
         [](Script& s) {
             s.Dialogue("step1", {
                 {NPC_Faction_King, R, "tutorialconfig_faction_factioncoins_dialogue1_npc_faction_king"},
             }).Saved();
             s.Wait("step2", 0.1f).Focus("Name_Locators/C01_S222_NamePos", Zoom::In);
             s.Arrow("step3", 0, "C01_S222_NamePos")
                 .Until(Action::Any);
             s.Dialogue("step4", {
                 {NPC_Faction_King, R, "tutorialconfig_faction_factioncoins_dialogue2_npc_faction_king"},
             }).Saved();
         }},

        {"TutorialConfig_WarCoinIntroduction", "WarCoinIntroduction",
         {InModule(GameModule::Battle), EntryPoint(Entry::BattleEndedAfterResults, "won"),
          ReceivedReward(RewardType::Resource, "war_coins")},
         [](Script& s) {
             s.Dialogue("WarCoinIntroduction", {
                 {NPC_Merchant_SpecialOffer, R, "TutorialConfig_WarCoinIntroduction_Dialog1_Merchant"},
             }).Saved();
         }},

        {"TutorialConfig_WarCoinWorldmap", "WarCoinWorldmap",
         {InModule(GameModule::WorldMap), ArrivedOnTheMap(),
          HasFinishedBatch("WarCoinIntroduction")},
         [](Script& s) {
             s.CancelOnExitFromState(State::WorldMap);
             s.CancelOnSettingsOrShop();
             s.CancelOn(Action::ConfirmInteraction, "WarCoinWorldmap");
             s.Wait("waitASec", 1);
             s.Wait("focusOnShire", 0.1f).Focus("Name_Locators/C01_S034_NamePos", Zoom::Out);
             s.Dialogue("WarCoinWorldmap", {
                 {NPC_Merchant_SpecialOffer, R, "tutorialconfig_warcoinworldmap_dialog1_pvpmerchant"},
             }).Saved();
             s.Arrow("showPvPMerchant", 0, "C01_S034_NamePos")
                 .Until(Action::Any);
         }},
    };
    // clang-format on
}

}  // namespace Diza::TutorialScripts
