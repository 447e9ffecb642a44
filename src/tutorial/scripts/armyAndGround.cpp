#include "model/GameModel.h"
#include "model/state/ParsedUserState.h"
#include "model/state/playerRecords.h"
#include "tutorial/lookups.h"
#include "tutorial/scripts/vocabulary.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/presenters/regiments/RegimentHelper.h"
#include "ui/screens/IUIExecutor.h"

namespace Diza::TutorialScripts {

namespace {

/// Players choose a name long after the first lessons.
std::string NameOrTitle() {
    const std::string& name = TutorialLookups::FindService<GameModel>()->User().State()->player->name;
    return name.empty() ? Localized("vgmain_title") : name;
}

}  // namespace

Chapter ArmyAndGround() {
    // clang-format off
    return {
        {"TutorialConfigAffordableRegimentUnlock", "TutorialConfigAffordableRegimentUnlock",
         {InModule(GameModule::WorldMap), UiState(State::WorldMap), HasFeature(FeatureType::Barracks),
          CanAffordANewRegimentWithShards()},
         [](Script& s) {
             s.Arrow("ArmyCampIntroButton", 0, "Nav_Barracks_Button")
                 .Text("Shards_Tutorial1_GoToArmyCamp")
                 .AnyTapSkipsOrPresses("Nav_Barracks_Button")
                 .Saved();
         }},

        {"TutorialConfigBarracksAffordableRegimentUnlock", "TutorialConfigBarracksAffordableRegimentUnlock",
         {HasFeature(FeatureType::Barracks), UiState(State::RegimentGridBarracks),
          CanAffordANewRegimentWithShards("ARC_1")},
         [](Script& s) {
             s.Arrow("PurchaseRegiment_Tutorial1_SelectArchers", 180, "grid_ARC_1")
                 .Text("PurchaseRegiment_Tutorial1_SelectArchers", Bottom)
                 .ForceButton("grid_ARC_1")
                 .With(Make<ScrollToElementPrecondition>("grid_ARC_1"));
             s.Arrow("PurchaseRegiment_Tutorial1_BuyArchers", 180, "Confirm_Button_Simple")
                 .Text("PurchaseRegiment_Tutorial1_BuyArchers")
                 .ForceButton("Confirm_Button_Simple");
         }},

        {"TutorialConfigRecoveringRegiments", "TutorialConfigRecoveringRegiments",
         {InModule(GameModule::WorldMap), UiState(State::WorldMap),  // other screens may cover the button
          RecoveringUnitsTime(20)},
         [](Script& s) {
             s.Notice("Recovery_Tutorial1_Wait", "Recovery_Tutorial1_Wait");
             if (HasFeature(FeatureType::Barracks).ShouldFireTrigger())
                 s.Arrow("Recovery_Tutorial2_ArmyCampUnlocked", 0, "Nav_Barracks_Button")
                     .Text("Recovery_Tutorial2_ArmyCampUnlocked")
                     .ForceButton("Nav_Barracks_Button")
                     .Saved();
             else
                 s.Message("Recovery_Tutorial2_ArmyCampLocked", "Recovery_Tutorial2_ArmyCampLocked")
                     .Until(Action::Any).Saved();
         }},

        {"TutorialConfigCritChance", "TutorialCritChance",
         {EntryPoint(Entry::InspectEquipItem, "unequipped"), InspectedItemHasAttribute(StatType::CriticalChance)},
         [](Script& s) {
             s.Notice("critIntroTextBox", "Crit_Tutorial1_Intro").Saved();
             s.Notice("critValuesTextBox", "Crit_Tutorial2_Values").Saved();
         }},

        {"TutorialConfig_ConsumableButton", "consumableButton",
         {UiState(State::DrillSergeant), HasFeature(FeatureType::Consumables)},
         [](Script& s) {
             s.CancelOnExitFromState(State::DrillSergeant);
             s.Arrow("ConsumableButton1", 90, "ActiveButtonPotion")
                 .Needs("ActiveButtonPotion")  // a regiment of the highest rank takes no potions
                 .Text("Tutorial_ConsumbleButton", Bottom)
                 .AnyTapSkipsOrPresses("ActiveButtonPotion");
         }},

        {"TutorialConfigDavorudadLevelStep1", "davorudadLevel_Step_1",
         {InModule(GameModule::WorldMap), HasNoPageOpen(), AnyRegimentReachedMaxXP(), DavorudadLevel()},
         [](Script& s) {
             s.With(s.Create<CloseWindowsPrecondition>());
             const auto regiment = RegimentHelper::GetFirstRegimentAtMaxXP(*TutorialLookups::FindService<IViewPresenter>());
             const std::string line = Localized("tutorial_vg_earned_max_xp", NameOrTitle(),
                     regiment ? Localized(regiment->Name()) : "regiment");
             s.Dialogue("davorudadLevelTestTutorial_Batch_1", {{NPC_Merchant, L, line}}).Saved();
         }},

        {"TutorialConfigDavorudadLevelStep2", "davorudadLevel_Step_2",
         {InModule(GameModule::WorldMap), OneOf({HasNoPageOpen(), UiStateOrSubstate(State::Barracks)}),
          AnyRegimentReachedMaxXP(), OneOf({DavorudadLevel(), HasFinishedBatch("davorudadLevel_Step_1")})},
         [](Script& s) {
             const auto regiment = RegimentHelper::GetFirstRegimentAtMaxXP(*TutorialLookups::FindService<IViewPresenter>());
             s.Arrow("davorudadLevelTestTutorial_Batch_2_a", 180, "Tutorial Anchor XP Progress Bar")
                 .Text("tutorial_vg_full_experience")
                 .AutoVanish(4.5f, 0.9f, 1.9f)
                 .AwaitsTarget()
                 .With(s.Create<OpenRegimentUpdatePrecondition>(regiment ? regiment->Id() : "PIK_1"))
                 .ForceButton("FullscreenButton");
             s.Arrow("davorudadLevelTestTutorial_Batch_2_b", 225, "Tutorial Anchor VG Progress Bar")
                 .Text("tutorial_vg_own_level", Bottom)
                 .Indicator()
                 .AnyTapSkipsOrPresses("FullscreenButton");
         }},

        {"TutorialConfigDavorudadLevelStep3", "davorudadLevel_Step_3",
         {InModule(GameModule::WorldMap), OneOf({HasNoPageOpen(), UiStateOrSubstate(State::Barracks)}),
          AnyRegimentReachedMaxXP(), OneOf({DavorudadLevel(), HasFinishedBatch("davorudadLevel_Step_2")})},
         [](Script& s) {
             s.With(s.Create<CloseWindowsPrecondition>());
             s.Dialogue("davorudadLevelTestTutorial_Batch_3", {{NPC_Merchant, R, "tutorial_vg_key_learning"}}).Saved();
         }},

        {"TutorialConfigDavorudadLevelStep4", "davorudadLevel_Step_4",
         {InModule(GameModule::WorldMap), HasNoPageOpen(), AnyRegimentReachedMaxXP(),
          OneOf({DavorudadLevel(), HasFinishedBatch("davorudadLevel_Step_3")})},
         [](Script& s) {
             s.With(s.Create<CloseWindowsPrecondition>());
             s.Dialogue("davorudadLevelTestTutorial_Batch_4", {{GUA_1_PIK_1, L, "tutorial_vg_get_upgrades"}})
                 .OnLastTap([] { TutorialLookups::FindService<IUIExecutor>()->OpenWorldMap(); })
                 .Saved();
         }},

        {"TutorialConfigMissionDifficulty", "MissionDifficulty",
         {InModule(GameModule::WorldMap), UiState(State::WorldMap), HasFeature(FeatureType::DifficultyIndicators),
          HasMissionOfType("PVE", 1)},  // the feature comes when the last one in the first province is won
         [](Script& s) {
             s.CancelOnExitFromState(State::WorldMap);
             s.CancelOnSettingsOrShop();
             s.Notice("missionsWorldMap_1", "tutorialconfig_missiondifficulty_1");
             const auto shires = GetReachableShireIdsForType("PVE", false);
             if (shires.empty()) return;
             s.Arrow("missionsWorldMap_2", 0, shires.back())
                 .Needs(FoeIn(shires.back()))
                 .Text("tutorialconfig_missiondifficulty_2")
                 .Until(Action::Any)
                 .Focus(shires.back(), Zoom::Out);
         }},

        {"TutorialConfigInvaders", "InvadersSpawn",
         {UiState(State::WorldMap), HasMissionOfType("Invaders", 1)},
         [](Script& s) {
             s.Wait(s.NextId(), 0.8f);
             s.Dialogue(s.NextId(), {
                 {NPC_Dazerud, R, s.Key("dialogue1")},
                 {GUA_1, L, s.Key("dialogue2")},
             }).Saved();
             const std::string shire = GetReachableShireIdForType("Invaders", false);
             s.Arrow(s.NextId(), 0, shire)
                 .Needs(FoeIn(shire))
                 .Text(s.Key("dialogue3"), Bottom).Indicator().Until(Action::Any).Focus(shire, Zoom::In);
         }},

        {"TutorialConfigWorldMap_Batch20", "GatchaHarbourOpenTutorial",
         {InModule(GameModule::WorldMap), WorldMapShopItemAvailable("MerchantShip")},
         [](Script& s) {
             s.CancelOnExitFromState(State::WorldMap);
             s.CancelOnSettingsOrShop();
             s.Notice("gachaIntroText", "shipintro_tutorial0_general_itemsystem");
             s.Arrow("showGatchaShip", 0, "C01_T001_ArrowPos")
                 .Text("ShipIntro_Tutorial1_Collect", Bottom)
                 .Until(Action::Any)
                 .Focus("C01_T001_ArrowPos", Zoom::In);
         }},

        {"TutorialConfigSwampIntro", "SwampTutorial",
         {InModule(GameModule::Battle), CurrentMapHasTerrain(TileTypes::Swamp)},
         [](Script& s) {
             s.TerrainPopup("SwampIntro", TutorialType::Swamp).Saved();
         }},

        {"TutorialConfigTowerIntro", "TowerTutorial",
         {InModule(GameModule::Battle), CurrentMapHasTerrain(TileTypes::Tower)},
         [](Script&) {}},

        {"TutorialConfigVillageIntro", "VillageTutorial",
         {InModule(GameModule::Battle), CurrentMapHasTerrain(TileTypes::Village)},
         [](Script& s) {
             s.TerrainPopup("VillageIntro", TutorialType::Village).Saved();
         }},

        {"TutorialConfigSampleForDemo", "sampleForDemo",
         {},
         [](Script& s) {
             s.Hide("Battlefield_Btn_Back");
         }},
    };
    // clang-format on
}

}  // namespace Diza::TutorialScripts
