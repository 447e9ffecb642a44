#include "battle/ui/hud/contextHuds.h"
#include "battle/ui/hud/CrushingVictoryWidget.h"
#include "battle/ui/results/BattleResultsInfo.h"
#include "engine/Application.h"
#include "frame/device/IDeviceInformationService.h"
#include "model/missions/FactionMission.h"
#include "model/missions/IMissionInfo.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

void GameflowBattleHud::Inject(Ptr<APlayableMission> activeMission) {
    _activeMission = std::move(activeMission);
    Player1Name = _device->GetDeviceName();
    if (!_activeMission) return;
    Player2Name = _activeMission->PlayerName();
    // Raids and faction missions give a text key in place of the enemy's name.
    if (_activeMission->IsRaid() || _activeMission.As<FactionMission>()) Player2Name = Localized(Player2Name);
    MapNameLabel->SetText("Map: " + _activeMission->MissionInfo()->MapId() + ", Army: " + _activeMission->ArmyId());
}

void GameflowBattleHud::Setup(BattleResultsInfo& info, Ref<CrushingVictoryWidget> crushingVictoryWidget) {
    _resultsInfo = info;
    _crushingVictoryWidget = crushingVictoryWidget;
    _unitsConstraintsPerPlayer.Clear();
    if (_crushingVictoryWidget) _crushingVictoryWidget->SetInitialConditionsFromMission(_activeMission);
}

void GameflowBattleHud::SetUnitsConstraints(int playerIndex, int min, int max) {
    _unitsConstraintsPerPlayer.Set(playerIndex, {min, max});
    UpdatePreparation();
}

void GameflowBattleHud::Count(int playerIndex, int change) {
    _unitsConstraintsPerPlayer.At(playerIndex).Current += change;
    UpdatePreparation();
}

void GameflowBattleHud::UpdatePreparation() {
    const UnitsConstraints& units = _unitsConstraintsPerPlayer.At(0);
    const std::string count = GetStartState() == BattleStartState::Full
                                  ? "[00aa35]" + Localized("Battle_PlaceYourUnits_IsFull") + "[-]"
                                  : std::to_string(units.Current) + "/" + std::to_string(units.Max);
    PreparationLabel->SetText(Localized("Battle_PlaceYourUnits") + " " + count);
}

BattleStartState GameflowBattleHud::GetStartState() const {
    const UnitsConstraints& units = _unitsConstraintsPerPlayer.At(0);
    if (units.Current < units.Min) return BattleStartState::Invalid;
    return units.Current < units.Max ? BattleStartState::Partial : BattleStartState::Full;
}

void GameflowBattleHud::StartBattle() {
    SetActiveOf(PreparationLabel, false);
    SetActiveOf(PreparationBackground, false);
    SetActiveOf(MapNameLabel, engine::Application::IsDebugBuild());
    ShowVictoryConditionsResult();
}

void GameflowBattleHud::UnitKilled(int) {
    if (_crushingVictoryWidget) _crushingVictoryWidget->UpdateUnitsLost(_resultsInfo->UnitsLost());
}

std::string GameflowBattleHud::GetRetreatDescription() const {
    if (_activeMission.As<FactionMission>()) return "faction_battle_retreat_info";
    return _activeMission && _activeMission->IsPvp() ? "Retreat_Description_PVP" : "Retreat_Description";
}

void GameflowBattleHud::ChangeTurn(int playerIndex, bool) {
    if (_crushingVictoryWidget) _crushingVictoryWidget->UpdateTurnsPlayed(playerIndex, _resultsInfo->TurnsPlayed());
}

void GameflowBattleHud::ShowVictoryConditionsResult() {
    if (_crushingVictoryWidget) _crushingVictoryWidget->ShowIfFulfilled();
}

engine::SceneObject* GameflowBattleHud::GetCrushingVictoryObject() const {
    return _crushingVictoryWidget ? &_crushingVictoryWidget->Object() : nullptr;
}

BattleStartState StandaloneBattleHud::GetStartState() const {
    const bool allHaveUnits = std::ranges::all_of(_unitsPerPlayer, [](const auto& side) { return side.second > 0; });
    return allHaveUnits ? BattleStartState::Full : BattleStartState::Invalid;
}

}  // namespace Diza
