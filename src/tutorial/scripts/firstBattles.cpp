#include "engine/ui/UIButton.h"
#include "frame/tracking/integrationSignals.h"
#include "meta/contracts/IBoosterService.h"
#include "tutorial/lookups.h"
#include "tutorial/scripts/vocabulary.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/upgrades/IUpgradePresenter.h"

namespace Diza::TutorialScripts {

namespace {

bool HasVolunteers() {
    const auto card = TutorialLookups::FindService<IViewPresenter>()->GetUpgrade("stackXS");
    return card && card->Amount() > 0;
}

/// Another device may have used the card. Its popup then has nothing left to tap, not even the button that closes it,
/// since the lesson locks that one.
bool IsShutInCardPopup() {
    const engine::SceneObject* close = engine::SceneObject::Find("TrainingCard_Close_Button");
    return close && !close->Get<engine::UIButton>()->IsClickable() && !engine::SceneObject::Find("Confirm_Button");
}

bool HasScrollToUse() {
    const auto* boosters = TutorialLookups::FindService<IBoosterService>();
    return boosters && std::ranges::count(boosters->GetBoosters(BoosterViewType::Battle), BoosterItemViewState::Use,
                                          &BoosterWrapper::State) > 0;
}

}  // namespace

Chapter FirstBattles() {
    // clang-format off
    return {
        {"TutorialConfigFirstBattle", "firstBattle",
         {InModule(GameModule::Battle), Progress(0)},
         [](Script& s) {
             s.With(Make<ActionPrecondition>([] { TutorialLookups::FindService<engine::SignalBus>()->Fire(FirstTutorialStartedSignal{}); }));
             s.With(Make<FunnelStepPrecondition>(Funnel::Start_Tutorial_Battle_1(), std::nullopt));
             s.Hide("Button_Retreat_Container");
             s.Dialogue("firstBattleCharacter1", {
                 {GUA_1, L, "FirstBattle_Dialogue1_Gillie", Funnel::Tutorial_Battle_1_Step_1()},
                 {GUA_4, R, "FirstBattle_Dialogue2_Orc", Funnel::Tutorial_Battle_1_Step_2()},
                 {GUA_1, L, "FirstBattle_Dialogue3_Gillie", Funnel::Tutorial_Battle_1_Step_3()},
             });
             s.Arrow("firstBattleDestinationTileClicked", 0)
                 .Text("FirstBattle_Tutorial2_Moving")
                 .ForceTiles({{2, 2}})
                 .Funnel({}, Funnel::Tutorial_Battle_1_Move_Unit());
             s.Arrow("firstBattleEnemyClicked", 270)
                 .Text("FirstBattle_Tutorial3_Attacking")
                 .ForceTiles({{3, 2}})
                 .Funnel({}, Funnel::Tutorial_Battle_1_Attack());
             s.Message("firstBattleGuardianRegimentClicked", "FirstBattle_Tutorial4_Finish")
                 .Until(Action::SelectUnit)
                 .Until(Make<BattleOverCriteria>())
                 .Funnel({}, Funnel::Tutorial_Battle_1_Finish())
                 .Saved();
         }},

        {"TutorialConfigFirstWorldMap", "firstWorldMap",
         {InModule(GameModule::WorldMap), UiStateOrSubstate(State::WorldMap),
          HasFinishedBatch("firstBattleFinished")},
         [](Script& s) {
             s.CancelOnSettingsOrShop();
             s.Arrow("firstWorldMapTap", 0, "C01_T002")
                 .Until(Action::BattleIconSelected, "first_battles_002")
                 .Focus("C01_T002", Zoom::Keep);  // the player may have left the map elsewhere
             s.WaitFor("firstWorldMapBriefing", Action::ChangedWorldMapState, "MissionBriefing");
             s.Arrow("firstWorldMapBattleInfo", 0, "WorldMap_Btn_StartBattle")
                 .AnyTapSkipsOrPresses("WorldMap_Btn_StartBattle")
                 .Saved();
         }},

        {"TutorialConfigForestIntro", "ForestTutorial",
         {InModule(GameModule::Battle), CurrentMapHasTerrain(TileTypes::Forest)},
         [](Script& s) {
             s.TerrainPopup("ForestIntro", TutorialType::Forest).Saved();
             s.WaitFor("ForestIntroWaitForEndBattle", Action::BattleFinished).Saved();
             s.TileIndicator("ForestTileIndicators1", 3, 3, TileIndicatorType::Forest);
             s.TileIndicator("ForestTileIndicators2", 3, 2, TileIndicatorType::Forest);
             s.TileIndicator("ForestTileIndicators3", 4, 4, TileIndicatorType::Forest);
             s.TileIndicator("ForestTileIndicators4", 6, 2, TileIndicatorType::Forest);
             s.TileIndicator("ForestTileIndicators5", 5, 4, TileIndicatorType::Forest);
         }},

        {"TutorialConfigFourthBattle", "fourthBattle",
         {CurrentMissionId("first_battles_004"), InModule(GameModule::Battle)},
         [](Script& s) {
             s.TerrainPopup("HighgroundIntro", TutorialType::Highground)
                 .Funnel({}, Funnel::Tutorial_Battle_4_Dialogue())
                 .Saved();
             s.WaitFor("HigroundIntroWaitForEndBattle", Action::BattleFinished).Saved();
             s.TileIndicator("HighgroundTileIndicators1", 3, 2, TileIndicatorType::Highground);
             s.TileIndicator("HighgroundTileIndicators2", 4, 3, TileIndicatorType::Highground);
         }},

        {"TutorialConfig_Grubak_FirstKill", "Grubak_FirstKill",
         {InModule(GameModule::Battle), Progress(10), EntryPoint(Entry::BattleEndedAfterResults, "won")},
         [](Script& s) {
             s.Dialogue(s.NextId(), {
                 {GUA_1, L, s.Key("dialog1"), Funnel::Grubak_Dialogue_1()},
                 {PIK_1, R, s.Key("dialog2"), Funnel::Grubak_Dialogue_2()},
             }).Saved();
         }},

        {"TutorialConfigArchersVsMages", "BattleArchersVsMages",
         {InModule(GameModule::Battle), HasRegiment("ARC_1"), Progress(13)},
         [](Script& s) {
             s.Message("infoArchers", "MageBattle_Tutorial1_Archers").Until(Action::Any);
         }},

        {"TutorialConfigDrillTutorial", "drillSgntApply",
         {EntryPoint(Entry::ChangedUIState, "DrillSergeant"), UiState(State::DrillSergeant)},
         [](Script& s) {
             s.CancelOnExitFromState(State::DrillSergeant);
             s.Batch()->AddCancelCriteria(Make<ConditionCriteria>(IsShutInCardPopup));
             s.Arrow("secondWorldDrillSgtSelectCard", 0, "TrainingCard_stackXS")
                 .Needs(HasVolunteers)
                 .Needs("TrainingCard_stackXS")  // the open regiment may have no free place for it
                 .Text("DrillTutorial_SelectVolunteer", Bottom)
                 .UntilButton("TrainingCard_stackXS");
             s.Arrow("secondWorldDrillSgtTrainButton", 180, "Confirm_Button")
                 .Needs("Confirm_Button")  // another card may be open by now
                 .Text("DrillTutorial_Upgrade")
                 .UntilButton("Confirm_Button")
                 .With(Make<ToggleButtonEnablePrecondition>("TrainingCard_Close_Button", false, true))
                 .Saved();
             s.Arrow("secondWorldDrillSgtBackToMap", 0, "Nav_Map_Button")
                 .Text("DrillTutorial_BackToMap", Bottom)
                 .AnyTapSkipsOrPresses("");  // the arrow at the top leads back, too
         }},

        {"TutorialConfigBanditsTutorial", "TutorialBandits",
         {InModule(GameModule::WorldMap), ArrivedOnTheMap(),
          HasMissionOfType("Bandits", 1)},
         [](Script& s) {
             s.CancelOnExitFromState(State::WorldMap);
             s.CancelOnSettingsOrShop();
             s.Dialogue("batch24character", {
                 {PIK_1, L, "Bandits_Tutorial1_Pelagia"},
                 {GUA_1, R, "Bandits_Tutorial2_Gillie"},
             }).Saved();
             const std::string shire = GetReachableShireIdForType("Bandits", false);
             s.Arrow("banditsWorldMap", 0, shire)
                 .Needs(FoeIn(shire))
                 .Text("Bandits_Tutorial3_Takeovers", Bottom)
                 .Until(Action::BattleIconSelected, GetReachableMissionIdForType("Bandits"))
                 .Focus(shire, Zoom::In);
         }},

        {"TutorialConfigBoosterUse", "BoosterUseTutorial",
         {HasFeature(FeatureType::VoodooMerchant), InModule(GameModule::WorldMap), UiState(State::MissionBriefing),
          HasFinishedBatch("VoodooMerchant_Unlocked"), {HasScrollToUse}},
         [](Script& s) {
             s.NotRetryable();
             s.CancelOnExitFromState(State::MissionBriefing, true);
             s.Wait("BoosterUse_WaitForPanel", 0.5f);
             s.Arrow("BoosterUseStart", 90, "BoosterItemUseView(Clone)")
                 .Text("useboostertext", Center)
                 .AnyTapSkipsOrPresses("BoosterItemUseView(Clone)");
         }},
    };
    // clang-format on
}

}  // namespace Diza::TutorialScripts
