#include "tutorial/scripts/vocabulary.h"

namespace Diza::TutorialScripts {

Chapter EarlyStory() {
    // clang-format off
    return {
        {"TutorialConfigFirstBattleReward", "firstBattleFinished",
         {InModule(GameModule::Battle), Progress(0), HasFinishedBatch("firstBattle"),
          EntryPoint(Entry::BattleEnded, "won")},
         [](Script& s) {
             s.Blocking();
             s.Dialogue("secondBattleCharacter1", {
                 {GUA_1, L, "FirstBattleReward_Dialogue1_Gillie"},
                 {PIK_1, R, "FirstBattleReward_Dialogue2_Pelagia"},
                 {GUA_1, L, "FirstBattleReward_Dialogue3_Gillie"},
             }).Saved();
             s.Cinematic("secondCinematic", "PIK_1_Unlock", "PIK_1")
                 .Funnel(Funnel::Start_Cinematik_Pelagia(), Funnel::End_Cinematik_Pelagia())
                 .Saved();
         }},

        {"TutorialConfigSecondBattleArmySetup", "secondBattleArmySetup",
         {InModule(GameModule::Battle), Progress(1)},
         [](Script& s) {
             s.Hide("Button_Retreat_Container");
             s.Hide("Button_WorldMap");
             s.Arrow("selectUnitPortrait", 0, "PortraitButton_PIK_1")
                 .Text("SecondBattle_Tutorial1_SelectingForPlacement")
                 .ForceButton("PortraitButton_PIK_1")
                 .Funnel({}, Funnel::Tutorial_Battle_2_Tap_Pike());
             s.Arrow("showDecimate", 225, "Decimate_Active")
                 .Text("SecondBattle_Tutorial2_Decimate")
                 .AnyTapSkips()
                 .Funnel({}, Funnel::Tutorial_Battle_2_Dialogue());
             s.Arrow("placePike", 0)
                 .Text("SecondBattle_Tutorial3_Placement", Bottom)
                 .ForceTiles(TutorialTileType::EmptyPlacement)
                 .Funnel({}, Funnel::Tutorial_Battle_2_Place_Pike());
             s.Arrow("placePikes", 0)
                 .Text("SecondBattle_Tutorial4_PlacementNext")
                 .ForceTiles(TutorialTileType::EmptyPlacement)
                 .Funnel({}, Funnel::Tutorial_Battle_2_Place_Guard());
             s.Arrow("selectStartBattle", 0, "Battlefield_Btn_Start")
                 .Text("SecondBattle_Tutorial5_StartBattle")
                 .ForceButton("Battlefield_Btn_Start")  // players who take the pikes back could not select them next
                 .Funnel(Funnel::Tutorial_Battle_2_Place_Reg(), Funnel::Tutorial_Battle_2_Start_Battle());
             s.Arrow("selectPike", 270)
                 .Text("SecondBattle_Tutorial5_SelectPike", Bottom)
                 .ForceTiles(BattleLogic::UnitClass::Pike)
                 .Funnel({}, Funnel::Tutorial_Battle_2_Select_Pike());
             s.Arrow("movePike", 0)
                 .Text("SecondBattle_Tutorial6_MovePike", Bottom)
                 .ForceTiles({{3, 2}})
                 .Funnel({}, Funnel::Tutorial_Battle_2_Move_Pike());
             s.Arrow("attackWithPike", 270)
                 .Text("SecondBattle_Tutorial7_AttackWithPike", Bottom)
                 .ForceTiles({{4, 2}})
                 .Funnel({}, Funnel::Tutorial_Battle_2_Attack_With_Pike());
             s.Message("youreOnYourOwn", "SecondBattle_Tutorial8_YoureOnYourOwn")
                 .Until(Action::SelectUnit)
                 .Until(Make<BattleOverCriteria>())
                 .Funnel({}, Funnel::Tutorial_Battle_2_Repeat_With_Guard());
         }},

        {"TutorialConfigWorldMapBriefing", "worldMapBriefing",
         {InModule(GameModule::WorldMap), EntryPoint(Entry::ChangedUIState, "MissionBriefing"),
          UiState(State::MissionBriefing), HasFinishedBatch("firstWorldMap")},
         [](Script& s) {
             s.NotRetryable();
             s.CancelOnExitFromState(State::MissionBriefing);
             s.Arrow("stepShowStartBattleButton", 0, "Btn_StartBattle")
                 .AnyTapSkipsOrPresses("Btn_StartBattle")
                 .Saved();
         }},

        {"TutorialConfigFailToCaptureLoot", "TutorialConfigFailToCaptureLoot",
         {InModule(GameModule::Battle), EntryPoint(Entry::BattleEndedWithoutLoot, "won")},
         [](Script& s) {
             s.Blocking();
             s.Dialogue("secondBattleCharacter1", {{LCAV_1, L, "FailedToCaptureLoot_Dialogue1"}}).Saved();
         }},

        {"TutorialConfigArchersRewarded", "TutorialArchersRewarded",
         {ReceivedReward(RewardType::Regiment, "ARC_1")},
         [](Script& s) {
             s.Dialogue("gotArchersCharacter", {
                 {ARC_1, R, "ShipIntro_Dialogue1_Lela"},
                 {ARC_1, R, "ShipIntro_Dialogue2_Lela"},
                 {PIK_1, L, "ShipIntro_Dialogue3_Pelagia"},
                 {ARC_1, R, "ShipIntro_Dialogue4_Lela"},
             }).Saved();
         }},

        {"TutorialConfigEightBattleReward", "eightBattleFinished",
         {InModule(GameModule::Battle), Progress(7), EntryPoint(Entry::BattleEnded, "won")},
         [](Script& s) {
             s.Blocking();
             s.Dialogue("eightBattleCharacter1", {
                 {LCAV_1, R, "EighthBattleReward_Dialogue1_Taras"},
                 {GUA_1, L, "EighthBattleReward_Dialogue2_Gillie"},
                 {LCAV_1, R, "EighthBattleReward_Dialogue3_Taras"},
                 {GUA_1, L, "EighthBattleReward_Dialogue4_Gillie"},
             }).Saved();
             s.Cinematic("thirdCinematic", "LCAV_1_Unlock", "LCAV_1")
                 .Funnel(Funnel::Start_Cinematik_Taras(), Funnel::End_Cinematik_Taras())
                 .Saved();
         }},

        {"TutorialConfigEleventhBattle", "eleventhBattle",
         {InModule(GameModule::Battle), Progress(10)},
         [](Script& s) {
             s.Dialogue("eleventhBattleCharacter1", {
                 {GUA_4, R, "EleventhBattle_Boss1_Dialogue1_Grubak", Funnel::Grubak_Dialogue_1()},
                 {LCAV_1, L, "EleventhBattle_Boss1_Dialogue2_Taras", Funnel::Grubak_Dialogue_2()},
                 {GUA_4, R, "EleventhBattle_Boss1_Dialogue3_Grubak", Funnel::Grubak_Dialogue_3()},
             }).Saved();
             s.Cinematic("grubakCinematic", "Grubak_Start")
                 .Funnel(Funnel::Start_Cinematik_Grubak(), Funnel::End_Cinematik_Grubak())
                 .Saved();
         }},

        {"TutorialConfigBoss1Battle_2ndTry", "Boss1Battle_2ndTry",
         {InModule(GameModule::Battle), ReturnedFromMission("first_battles_011_boss1", Result::Lost),
          CurrentMissionId("first_battles_011_boss1"), EntryPoint(Entry::ChangedModule, "Battle")},
         [](Script& s) {
             s.Dialogue("Boss1Battle_2ndTry_Character1", {
                 {PIK_1, R, "Battle_Boss1_2ndTry_Dialogue1", Funnel::Grubak_Dialogue_1()},
                 {LCAV_1, L, "Battle_Boss1_2ndTry_Dialogue2", Funnel::Grubak_Dialogue_2()},
                 {PIK_1, R, "Battle_Boss1_2ndTry_Dialogue3", Funnel::Grubak_Dialogue_3()},
             }).Saved();
             s.Arrow("Boss1Battle_2ndTry_showForest", 0)
                 .Text("EleventhBattle_Boss1_StrategyTip", Center)
                 .OnTiles({{1, 2}, {2, 3}, {3, 2}})
                 .Until(Action::Any)
                 .Saved();
         }},

        {"TutorialConfigThirteenthBattle", "thirteenthBattle",
         {InModule(GameModule::Battle), Progress(12)},
         [](Script& s) {
             s.Dialogue("thirteenthBattleCharacter1", {
                 {PIK_1, L, "MageBattle_Intro_Tutorial1_Pelagia", Funnel::Tutorial_Battle_13_Dialogue_1()},
                 {GUA_1, R, "MageBattle_Intro_Tutorial2_Taras", Funnel::Tutorial_Battle_13_Dialogue_2()},
             }).Saved();
             s.Message("rangedInfoText", "Ranged_Tutorial1").Until(Action::Any).Saved();
         }},

        {"TutorialConfigOnrampCameraToProvince", "TutorialConfigOnrampCameraToProvince",
         {InModule(GameModule::WorldMap), EntryPoint(Entry::ChangedUIState, "WorldMap"),
          ReturnedFromMission("first_battles_014", Result::Won)},
         [](Script& s) {
             s.Wait("focusOnShire", 0.1f).Focus("C01_P34_NamePos", Zoom::Out);
         }},

        {"TutorialConfig_CounterAttackIntro", "TutorialConfig_CounterAttackIntro",
         {InModule(GameModule::WorldMap), UiState(State::WorldMap), HasMissionWithId("first_pve_counter_spawn")},
         [](Script& s) {
             s.CancelOnExitFromState(State::WorldMap);
             s.Dialogue("counterAttackDialogue", {
                 {ARC_1, L, "CounterAttackIntro_Dialogue1_Lela"},
                 {LCAV_1, R, "CounterAttackIntro_Dialogue2_Taras"},
             }).Saved();
             const std::string shire = GetReachableShireIdForMission("first_pve_counter_spawn");
             s.Arrow("counterAttackWorldMap", 0, shire)
                 .Needs(FoeIn(shire))
                 .Until(Action::Any)
                 .Focus(shire, Zoom::In)
                 .Saved();
         }},
    };
    // clang-format on
}

}  // namespace Diza::TutorialScripts
