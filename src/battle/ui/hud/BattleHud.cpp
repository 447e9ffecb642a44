#include "battle/ui/hud/BattleHud.h"
#include "battle/runner/BattleRunner.h"
#include "battle/runner/scene/IBattleRunnerView.h"
#include "battle/ui/board/PlayerView.h"
#include "battle/ui/hud/CrushingVictoryWidget.h"
#include "battle/ui/hud/IContextBattleHud.h"
#include "battle/ui/hud/PlayerOwnedBattleHud.h"
#include "battle/ui/hud/StartBattleButton.h"
#include "battle/ui/hud/boardTooltips.h"
#include "battle/ui/infotexts/BITSystem.h"
#include "battle/ui/portraits/portraitWrappers.h"
#include "battle/view/IViewDataSourceDelegate.h"
#include "battle/view/RegimentXpCalculatorHelper.h"
#include "battle/view/units/UnitView.h"
#include "engine/layout/LayoutBox.h"
#include "engine/ui/UIRoot.h"
#include "rules/abilities/passives/CounterShockAbility.h"
#include "rules/logic/BaseDizaPlayer.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/utils/optionalParts.h"
#include "visuals/particles/ParticleFXUnitController.h"

DESCRIBE(Diza::BattleHud)

namespace Diza {

void BattleHud::OnCreated() {
    for (const auto& hud : PlayerOwnedBattleHuds) {
        hud->OnAbilitySelected.Add(this, &BattleHud::HandleOnAbilitySelected);
        hud->AbilityBar->OnUnitInfoButtonPressed.Add(this, &BattleHud::HandleOnUnitInfoButtonPressed);
        hud->OnArmySetupUnitPortraitSelected.Add(this, &BattleHud::HandleOnArmySetupUnitPortraitSelected);
        hud->OnUnitPortraitSelected.Add(this, &BattleHud::HandleOnUnitPortraitSelected);
    }
    SetActiveOf(SurrenderButton, false);
}

void BattleHud::Init(const BattleLogic::IMetaGameUnitCollection& metaGameUnitCollection,
                     IBattleRunnerView& battleRunnerView, IContextBattleHud& contextualHud,
                     const BattleLogic::IBattleDefinition& battleDefinition, RegimentXpCalculatorHelper& experience,
                     bool isFirstBattle, bool isFactionBattle, bool isRaidBattle) {
    _battleRunnerView = battleRunnerView;
    _contextualHud = contextualHud;
    _battleDefinition = battleDefinition;
    _experience = experience;
    _isFirstBattle = isFirstBattle;
    const std::string enemy = contextualHud.GetPlayerInfo(1).Name;
    EnemyPlayerName->SetText(engine::UILabel::Escape(enemy));
    SetActiveOf(EnemyNamePlate, !enemy.empty());
    for (int i = 0; HudAt(i); ++i) {
        const bool isHuman = At(battleDefinition.Players, i).Type == BattleLogic::PlayerTypes::Human;
        HudAt(i)->Init(battleRunnerView.Views(), metaGameUnitCollection, isHuman, i, isFactionBattle, isRaidBattle);
    }
}

void BattleHud::InitPortraits(BattleRunner& runner, const std::vector<PlayerView*>& players) {
    for (const PlayerView* view : players) {
        PlayerOwnedBattleHud* hud = HudAt(view->Index());
        if (!hud) continue;
        const auto definition = runner.GetPlayerDefinition(view->Player());
        hud->ShowUnitSetupForPlayer(runner.GetAllUnitsOfPlayerDef(*definition), definition->Placement);
        HideSetupForPlayer(view->Index());
    }
}

int BattleHud::IndexOf(Link<BattleLogic::BaseDizaPlayer> player) const {
    const PlayerView* view = player && _battleRunnerView ? _battleRunnerView->Views().GetPlayerView(*player) : nullptr;
    return view ? view->Index() : -1;
}

PlayerOwnedBattleHud* BattleHud::HudAt(int playerIndex) const {
    return playerIndex >= 0 && playerIndex < std::ssize(PlayerOwnedBattleHuds)
               ? PlayerOwnedBattleHuds[playerIndex].Get()
               : nullptr;
}

PlayerOwnedBattleHud* BattleHud::HudOf(const Ptr<IUnit>& unit) const { return HudOf(unit->Base().Owner()); }

RegimentCoreGamePortraitWidget* BattleHud::PortraitOf(const UnitView* unit) const {
    const PlayerOwnedBattleHud* hud = unit ? HudOf(unit->Owner()) : nullptr;
    return hud ? hud->GetPortrait(unit) : nullptr;
}

// Army setup

void BattleHud::ShowUnitPlacementHud() {
    for (const auto& hud : PlayerOwnedBattleHuds) hud->ShowUnitPlacementHud();
}

void BattleHud::HideUnitPlacementHud() {
    for (const auto& hud : PlayerOwnedBattleHuds) hud->UnitSetup->Hide();
}

void BattleHud::SelecteUnitsSetupPortrait(const Ptr<IUnit>& unit) {
    if (auto* hud = HudOf(unit)) hud->UnitSetup->ClickOnPortrait(unit->Base());
}

Link<BattleLogic::BaseUnit> BattleHud::GetSelectedUnitForPlayer(int playerIndex) const {
    return HudAt(playerIndex) ? HudAt(playerIndex)->UnitSetup->SelectedUnit() : nullptr;
}

void BattleHud::UpdateSetup(int playerIndex, BattleLogic::BaseUnit& unit) {
    if (auto* hud = HudAt(playerIndex)) hud->UnitSetup->HandleOnUnitPlaced(unit, true);
}

void BattleHud::HideSetupForPlayer(int playerIndex) {
    if (auto* hud = HudAt(playerIndex)) hud->UnitSetup->Hide();
}

void BattleHud::UnitPlacedOnBattlefield(const Ptr<IUnit>& unit) {
    const int index = IndexOf(unit->Base().Owner());
    PlayerOwnedBattleHud* hud = HudAt(index);
    if (!hud) return;
    // Only a side that places by hand moves on to the next regiment. With automatic placement, selecting the next one
    // would take it off the board again.
    if (hud->UnitSetup->placement == BattleLogic::PlacementTypes::Manual) UpdateSetup(index, unit->Base());
    hud->AddUnitPortraitToGrid(*unit);
    if (unit->Base().Owner()->IsHumanPlayer()) _experience->AddAndCalculateXPForUnit(unit->Base());
    _contextualHud->UnitPlaced(index);
    UpdatePreparation();
}

void BattleHud::UnitRemovedFromBattlefield(int playerIndex, const UnitView* unitView, BattleLogic::BaseUnit& unit) {
    PlayerOwnedBattleHud* hud = HudAt(playerIndex);
    if (!hud) return;
    // Only units with a portrait were counted as placed.
    const bool wasPlaced = hud->GetPortrait(unitView);
    hud->RemoveUnitPortrait(unitView);
    const bool isTakenBack = hud->UnitSetup->IsShown();
    if (isTakenBack) hud->UnitSetup->HandleOnUnitPlaced(unit, false);
    if (!wasPlaced) return;
    _contextualHud->UnitRemoved(playerIndex);
    UpdatePreparation();
    if (isTakenBack)
        _experience->TakeBackUnit(unit);
    else if (unit.Owner() && unit.Owner()->IsHumanPlayer())
        _experience->RemoveUnit(unit);
}

void BattleHud::UpdatePreparation() {
    StartBattleButton->ShowStart(_contextualHud->GetStartState() != BattleStartState::Invalid);
}

// Buttons

void BattleHud::StartBattle() {
    SetActiveOf(StartBattleButton, false);
    SetActiveOf(BackMenuButton, false);
    SetActiveOf(SurrenderButton, true);
    _contextualHud->StartBattle();
    OnStartBattle.Raise();
}

void BattleHud::OnSurrenderButtonClicked() {
    RetreatLabel->SetText(Localized(_contextualHud->GetRetreatDescription()));
    RetreatPopup->SetActive(true);
}

// Turns

void BattleHud::ChangeTurn(int playerIndex, bool isHuman) {
    SetActiveOf(EndTurnActionsLeftButton, isHuman && !_isFirstBattle);
    SetActiveOf(SurrenderButton, isHuman && !_isFirstBattle);
    for (int i = 0; HudAt(i); ++i) HudAt(i)->TurnMarker->SetActive(i == playerIndex);
    _contextualHud->ChangeTurn(playerIndex, isHuman);
    MarkAllPortraitsAsUnused();
}

void BattleHud::StartChangeTurnAnimations(int playerIndex, bool) {
    for (int i = 0; i < std::ssize(PlayerTurnIndicators); ++i) PlayerTurnIndicators[i]->SetActive(i == playerIndex);
}

void BattleHud::HideTurnIndicator() {
    if (_battleRunnerView) HideTurnIndicator(IndexOf(_battleRunnerView->CurrentPlayer()));
}

void BattleHud::HideTurnIndicator(int playerIndex) {
    if (playerIndex >= 0 && playerIndex < std::ssize(PlayerTurnIndicators))
        PlayerTurnIndicators[playerIndex]->SetActive(false);
}

void BattleHud::MarkAllPortraitsAsUnused() {
    for (const auto& hud : PlayerOwnedBattleHuds) hud->MarkAllPortraitsAsUnused();
}

void BattleHud::MarkUnitAsUsed(const UnitView& unit) {
    if (auto* portrait = PortraitOf(&unit)) portrait->ShowAsUsed();
}

void BattleHud::Update3DBuffs() {
    for (int i = 0; HudAt(i); ++i) {
        const BattleLogic::BaseDizaPlayer* player = _battleRunnerView->Views().GetPlayer(i);
        for (const auto& object : player->GetUnits()) {
            const Link<BattleLogic::BaseUnit> unit = object->AsUnit();
            const UnitView* view = unit ? _battleRunnerView->Views().GetUnitView(*unit) : nullptr;
            auto* particles = view ? view->GetController<ParticleFXUnitController>() : nullptr;
            if (!particles) continue;
            const auto counter = unit->FindAbility<BattleLogic::CounterShockAbility>();
            if (counter && !counter->Used() && _battleRunnerView->CurrentPlayer() != player)
                particles->ShowParticleEffect(ParticleEffectType::CounterShockGlow);
            else
                particles->HideParticleEffect(ParticleEffectType::CounterShockGlow);
        }
    }
}

// Portraits

float BattleHud::HeightOfPortraits(int count) const {
    const engine::UIGrid& grid = *PlayerOwnedBattleHuds.at(0)->UnitPortraitGrid;
    return static_cast<float>((count + grid.MaxPerLine() - 1) / grid.MaxPerLine()) * grid.CellHeight();
}

float BattleHud::ShareOfScreen(int portraits) const {
    return (PortraitsTop + HeightOfPortraits(portraits)) / static_cast<float>(engine::UIRoot::First()->Height());
}

void BattleHud::SelectUnitPortrait(const Ptr<IUnit>& unit) {
    if (auto* hud = HudOf(unit)) hud->SelectUnitPortrait(unit->View());
}

void BattleHud::DeselectUnitPortrait(const Ptr<IUnit>& unit) {
    if (auto* portrait = PortraitOf(unit->View())) portrait->ShowAsDeselected();
}

void BattleHud::DeselectAllUnitPortraits() {
    for (const auto& hud : PlayerOwnedBattleHuds) hud->DeselectAllUnitPortraits();
}

void BattleHud::DeselectUnitPortraitsOfPlayer(BattleLogic::BaseDizaPlayer& player) {
    if (auto* hud = HudOf(player)) hud->DeselectAllUnitPortraits();
}

void BattleHud::UpdateUnitPortrait(const UnitView& unit, int size, float) {
    if (auto* portrait = PortraitOf(&unit)) portrait->UpdateStackSize(size);
}

void BattleHud::UpdateBuffs(const UnitView* unit, const std::vector<BuffTypes>& currentBuffs) {
    auto* portrait = PortraitOf(unit);
    if (!portrait) return;
    portrait->HideAllBuffs();
    for (const BuffTypes buff : currentBuffs) portrait->ShowBuff(buff, true);
}

void BattleHud::ShowBuff(const UnitView& unit, BuffTypes buff, bool doShow) {
    if (auto* portrait = PortraitOf(&unit)) portrait->ShowBuff(buff, doShow);
}

void BattleHud::ShowImpale(const Ptr<IUnit>& unit) {
    if (auto* portrait = PortraitOf(unit->View())) portrait->ShowImpale();
}

void BattleHud::UnitKilled(int playerIndex) { _contextualHud->UnitKilled(playerIndex); }

// Ability bars

void BattleHud::ShowAbilityBar(const Ptr<IUnit>& unit, bool showPassives) {
    const auto* hud = HudOf(unit);
    if (!hud) return;
    const bool isPlacing =
        std::ranges::any_of(PlayerOwnedBattleHuds, [](const auto& one) { return one->UnitSetup->IsShown(); });
    engine::LayoutBox& box = *hud->AbilityBar->Get<engine::LayoutBox>();
    box.offset.y = isPlacing ? AbilityBarLift : 0;
    box.Invalidate();
    hud->AbilityBar->Show(unit, showPassives);
}

void BattleHud::HideAbilityBar(BattleLogic::BaseDizaPlayer& player) {
    if (auto* hud = HudOf(player)) hud->AbilityBar->Hide();
}

void BattleHud::SetActiveAbilityOfBar(BattleLogic::IAbility& ability, BattleLogic::BaseDizaPlayer& player) {
    if (auto* hud = HudOf(player)) hud->AbilityBar->ClickAbility(ability);
}

void BattleHud::HandleOnAbilitySelected(BattleLogic::IAbility& ability, int playerIndex) {
    AbilityBar& bar = *HudAt(playerIndex)->AbilityBar;
    if (const auto* singleUse = dynamic_cast<BattleLogic::SingleUseAbility*>(&ability); singleUse && singleUse->Used())
        return bar.ShowDisabledTooltip(ability);
    if (dynamic_cast<BattleLogic::IPassiveAbility*>(&ability) ||
        _battleRunnerView->CurrentPlayer() != _battleRunnerView->Views().GetPlayer(playerIndex))
        return bar.ClickAbility(ability);
    bar.ShowAbilityTooltip(ability);
    OnAbilitySelected.Raise(ability);
}

void BattleHud::ShowInfoPopup(const Ptr<IUnit>& unit) {
    if (auto* hud = HudOf(unit)) hud->AbilityBar->ShowUnitInfoPopup(unit);
}

bool BattleHud::IsInfoPopupActive(BattleLogic::BaseDizaPlayer& player) {
    const auto* hud = HudOf(player);
    return hud && hud->AbilityBar->IsUnitInfoPopupActive();
}

void BattleHud::HideInfoPopup(BattleLogic::BaseDizaPlayer& owner) {
    if (auto* hud = HudOf(owner)) hud->AbilityBar->HideUnitInfoPopup();
}

void BattleHud::HideInfoPopups() {
    for (const auto& hud : PlayerOwnedBattleHuds) hud->AbilityBar->HideUnitInfoPopup();
}

void BattleHud::RefreshInfoPopups() {
    for (const auto& hud : PlayerOwnedBattleHuds) hud->AbilityBar->RefreshInfoPopup();
}

// Tooltips

void BattleHud::ShowTerrainTooltip(BattleLogic::ITile& tile) {
    ShowTooltip(BoardTooltip::OfTile(tile, *_battleDefinition->BattleConfig));
}

void BattleHud::ShowEnvironmentUnitToolTip(const Ptr<IUnit>& unit) {
    if (unit->EnvDefinition())
        ShowTooltip(BoardTooltip::OfEnvironmentUnit(unit->Base(), unit->EnvDefinition()->ViewDefinition));
}

void BattleHud::ShowTooltip(const std::optional<BoardTooltip>& tip) {
    if (!tip) return TerrainTooltip->Hide();
    const auto portraits = std::ssize(PlayerOwnedBattleHuds.at(0)->UnitPortraitGrid->Children());
    engine::LayoutBox& box = *TerrainTooltip->Get<engine::LayoutBox>();
    box.offset.y = -TooltipDrop - HeightOfPortraits(static_cast<int>(portraits));
    box.Invalidate();
    TerrainTooltip->Show(tip->Title, tip->Text, tip->Sprite);
}

// The end

void BattleHud::BattleOver(BattleLogic::GameEndReason result) {
    const bool hasGivenUp = result == BattleLogic::GameEndReason::Surrender;
    // These would lie over the result's banner. After a retreat, the question keeps the field dark until the results
    // do.
    TerrainTooltip->Hide();
    if (!hasGivenUp) RetreatPopup->SetActive(false);
    ShowVictoryConditionsResult();
    StartRoutine(HideAfter(hasGivenUp ? 0 : 2.25f));
}

void BattleHud::ShowVictoryConditionsResult() { _contextualHud->ShowVictoryConditionsResult(); }

engine::Routine BattleHud::HideAfter(float seconds) {
    co_yield engine::Seconds{seconds};
    Object().SetActive(false);
    BITSystem::DestroyAllQueues();
}

}  // namespace Diza
