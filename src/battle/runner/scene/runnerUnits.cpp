// BattleRunnerView: the views of units, and other lookups for the battle's screens.
#include "assets/IResourcesManager.h"
#include "assets/settings/MasterAssetSettings.h"
#include "battle/logic/BaseDizaPlayer.h"
#include "battle/runner/BattleRunner.h"
#include "battle/runner/context/BattleInstaller.h"
#include "battle/runner/scene/BattleRunnerView.h"
#include "battle/runner/settings/BattleConfigSettings.h"
#include "battle/ui/board/PlayerView.h"
#include "battle/ui/hud/BattleHud.h"
#include "battle/ui/input/UserInput.h"
#include "battle/ui/results/BattleResultsInfo.h"
#include "battle/ui/states/Unit.h"
#include "battle/view/board/BoardView.h"
#include "battle/view/units/UnitViewFactory.h"
#include "battle/view/units/UnitViewsController.h"
#include "model/missions/ParsedMissionConfig.h"
#include "model/missions/RaidMission.h"

DESCRIBE(Diza::BattleRunnerView)

namespace Diza {

BattleHud& BattleRunnerView::Hud() const { return *_battleHud; }

void BattleRunnerView::CreateUnitView(const Ptr<BattleLogic::SpawnContext>& context,
                                      BattleLogic::BaseDizaPlayer& player, BattleLogic::BaseUnit& baseUnit,
                                      BattleLogic::ITile& tile, std::function<void(UnitView*)> unitLoadedCallback) {
    const auto onBuilt = Guard(this, [this, &player, &baseUnit, unitLoadedCallback](const Ptr<UnitView>& view) {
        if (!HasBattle()) return;
        --_viewsBeingBuilt;
        if (view) OnBuildView(baseUnit, view, player);
        if (unitLoadedCallback) unitLoadedCallback(view.Get());
    });
    _lostUnits.erase(&baseUnit);
    ++_viewsBeingBuilt;
    auto& factory = BattleInstaller::Resolve<IUnitViewFactory>();
    if (&player == &_runner->CurrentState().EnvironmentPlayer())
        return factory.BuildView(*_runner->GetEnvUnitDefinition(baseUnit, context), baseUnit, GetTileView(tile),
                                 onBuilt);

    PreloadAbilityAssets({baseUnit});
    factory.BuildView(*_runner->GetUnitDefinition(baseUnit, context), baseUnit, GetPlayerIndex(player),
                      GetTileView(tile), onBuilt);
}

void BattleRunnerView::OnBuildView(BattleLogic::BaseUnit& baseUnit, const Ptr<UnitView>& view,
                                   BattleLogic::BaseDizaPlayer& player) {
    _unitViews->AddUnit(baseUnit, view);
    GetPlayerView(player)->AddUnit(*view);
    const Link<const BattleLogic::IPlayerDefinition> side = _runner->GetPlayerDefinition(player);
    if (!side) return;

    const Ptr<UnitVisualInfoQuery> query = _runner->GetVisualInfoQuery(baseUnit);
    if (!query || !query->IsSpawnedFromAbility()) {
        _resultsInfo->AddUnit(baseUnit, *view, side->Id);
        _battleHud->UnitPlacedOnBattlefield(GetUnit(baseUnit));
        if (query) _battleHud->UpdateBuffs(view.Get(), query->Buffs());
    } else if (baseUnit.TurnFinished() && player.IsHumanPlayer()) {
        view->MarkUsed();
    }

    auto* raid = dynamic_cast<RaidMission*>(BattleInstaller::TryResolve<APlayableMission>());
    const Ptr<CampaignRegiment> boss = raid && !player.IsHumanPlayer() ? raid->GetBoss() : nullptr;
    if (boss && boss->regimentId == view->GetUnitId()) view->SetRaidBossPlate();
}

void BattleRunnerView::PreloadAbilityAssets(const Units& units) const {
    std::set<BattleLogic::AbilityTypes> kinds;
    for (const Link<BattleLogic::BaseUnit>& unit : units) {
        for (const auto& ability : unit->Abilities) kinds.insert(ability->Type());
        for (const auto& ability : unit->PassiveAbilities) kinds.insert(ability->Type());
    }
    for (const auto& config : BattleInstaller::Resolve<MasterAssetSettings>().BattleSettings().ViewConfigs())
        if (kinds.contains(config->LogicConfig()->Type))
            BattleInstaller::Resolve<IResourcesManager>().PreloadAssetBundlesForAssets(config->GetRequiredAssets());
}

void BattleRunnerView::RemoveUnit(BattleLogic::BaseUnit& unit) {
    const Ptr<PlayerView> side = _players.Get(unit.Owner().Get());
    RemoveUnit(unit, side ? side->Index() : -1);
}

void BattleRunnerView::RemoveUnit(BattleLogic::BaseUnit& unit, int playerIndex) {
    const bool isPlacing = _battleStage == BattleStage::Setup;
    if (!isPlacing && !_lostUnits.insert(&unit).second) return;
    const Link<BattleLogic::BaseDizaPlayer> player = playerIndex == -1 ? unit.Owner() : _runner->GetPlayer(playerIndex);
    if (!unit.Owner()) unit.SetOwner(player);
    unit.RemoveUnit();

    const UnitView* view = GetUnitView(unit);
    if (PlayerView* playerView = player && view ? GetPlayerView(*player) : nullptr) playerView->RemoveUnit(*view);
    if (isPlacing)
        _resultsInfo->RemoveUnit(unit);
    else
        CountLoss(unit, playerIndex);
    _unitViews->RemoveUnit(unit);  // must follow the counting, because steps that wait for the view continue now
    if (playerIndex != -1) _battleHud->UnitRemovedFromBattlefield(playerIndex, view, unit);
}

void BattleRunnerView::CountLoss(BattleLogic::BaseUnit& unit, int playerIndex) {
    // Some units that were spawned by an ability have no spawner.
    const Ptr<UnitVisualInfoQuery> query = _runner->GetVisualInfoQuery(unit);
    if (!unit.Spawner() && !(query && query->IsSpawnedFromAbility())) {
        if (unit.Owner() && unit.Owner()->IsHumanPlayer())
            _resultsInfo->LoseUnit();
        else if (unit.Owner() == &_runner->CurrentState().EnvironmentPlayer())
            _resultsInfo->LoseEnvironmentUnit();
        else
            _resultsInfo->LoseEnemyUnit();
    }
    if (playerIndex != -1) _battleHud->UnitKilled(playerIndex);
}

UnitView* BattleRunnerView::GetUnitView(const BattleLogic::BaseUnit& unit) const {
    return _unitViews->GetUnitView(unit);
}

TileView* BattleRunnerView::GetTileView(const BattleLogic::ITile& tile) const { return _boardView->GetTileView(tile); }

TileItemView* BattleRunnerView::GetTileItemView(const BattleLogic::TileItem& tileItem) const {
    return _tileItemViews.Get(&tileItem);
}

std::vector<TileItemView*> BattleRunnerView::GetTileItemViews() const {
    std::vector<TileItemView*> views;
    for (const auto& [item, view] : _tileItemViews) views.push_back(view);
    return views;
}

void BattleRunnerView::RemoveTileItem(const BattleLogic::TileItem& tileItem) { _tileItemViews.Remove(&tileItem); }

PlayerView* BattleRunnerView::GetPlayerView(const BattleLogic::BaseDizaPlayer& player) const {
    return &player == &_environmentPlayerView->Player() ? _environmentPlayerView.Get() : _players.Get(&player).Get();
}

BattleLogic::BaseDizaPlayer* BattleRunnerView::GetPlayer(const BattleLogic::IPlayerDefinition& playerDefinition) const {
    return &_runner->GetPlayer(playerDefinition);
}

BattleLogic::BaseDizaPlayer* BattleRunnerView::GetPlayer(int index) const {
    for (const auto& [player, view] : _players)
        if (view->Index() == index) return &view->Player();
    return nullptr;
}

int BattleRunnerView::GetPlayerIndex(Link<const BattleLogic::BaseDizaPlayer> owner) const {
    const Ptr<PlayerView> view = _players.Get(owner.Get());
    return view ? view->Index() : static_cast<int>(_battleDefinition->Players.size()) + 1;
}

BattleLogic::PlacementTypes BattleRunnerView::PlacementTypeOfPlayer(int playerIndex) const {
    return _battleDefinition->Players.at(playerIndex).Placement;
}

int BattleRunnerView::AmountOfPlayerOwnedUnits(int playerIndex) const {
    return static_cast<int>(_battleDefinition->Players.at(playerIndex).Units.size());
}

int BattleRunnerView::AmountOfPlacedUnits(int playerIndex) const {
    return static_cast<int>(_runner->GetPlayer(playerIndex).GetUnits().size());
}

UnitResult* BattleRunnerView::GetUnitResult(const BattleLogic::BaseUnit& attacker) {
    return _resultsInfo->GetUnitResult(attacker).Get();
}

Ptr<IUnit> BattleRunnerView::GetUnit(BattleLogic::BaseUnit& baseUnit) {
    const auto wrap = [&](auto definition) {
        return Make<Unit>(*Link(baseUnit).As<BattleLogic::SimpleRanged>(), definition, *this, *_boardView,
                          _runner->CachedVisualInfos(), _runner->UncachedVisualInfos());
    };
    if (!baseUnit.AsEnvironmentUnit()) return wrap(GetUnitDefinition(baseUnit));
    using Definition = const BattleLogic::IEnvironmentUnitDefinition;
    const Link<Definition> definition = _runner->GetEnvUnitDefinition(baseUnit, nullptr);
    return wrap(definition ? Make<Definition>(*definition) : nullptr);
}

Ptr<IUnit> BattleRunnerView::GetUnit(const UnitView& view) {
    const Link<BattleLogic::SimpleRanged> unit = view.Unit();
    return unit && unit->ExistsOnBoard() && GetUnitView(*unit) == &view ? GetUnit(*unit) : nullptr;
}

Ptr<const BattleLogic::IUnitDefinition> BattleRunnerView::GetUnitDefinition(BattleLogic::BaseUnit& unit) const {
    return _runner->GetUnitDefinition(unit, nullptr);
}

void BattleRunnerView::HideDamagePredictions() { _unitViews->HideDamageEstimates(); }

void BattleRunnerView::HideDecimates() { _unitViews->HideDecimates(); }

void BattleRunnerView::HideSpawns() { _boardView->HideSpawns(); }

}  // namespace Diza
