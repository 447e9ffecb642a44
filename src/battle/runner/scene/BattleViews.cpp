#include "battle/runner/scene/BattleViews.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/MasterAssetSettings.h"
#include "battle/runner/settings/BattleConfigSettings.h"
#include "battle/ui/board/PlayerView.h"
#include "battle/ui/hud/BattleHud.h"
#include "battle/ui/input/UserInput.h"
#include "battle/ui/results/BattleResultsInfo.h"
#include "battle/ui/states/Unit.h"
#include "battle/view/board/BattleRunnerPrototypes.h"
#include "battle/view/board/TileItemView.h"
#include "battle/view/units/UnitViewFactory.h"
#include "frame/naming/LoadingConstants.h"
#include "model/missions/ParsedMissionConfig.h"
#include "model/missions/RaidMission.h"
#include "rules/logic/BaseDizaPlayer.h"

namespace Diza {

BattleViews::BattleViews(BattleHud& hud, UserInput& input, BattleRunner& runner,
                         Ptr<BattleLogic::IBattleDefinition> definition, BattleResultsInfo& results,
                         BattleRunnerPrototypes& prototypes, IUnitViewFactory& unitViewFactory,
                         IResourcesManager& resources, MasterAssetSettings& settings, Ptr<APlayableMission> mission)
    : _hud(hud),
      _input(input),
      _runner(runner),
      _definition(std::move(definition)),
      _results(results),
      _unitViewFactory(unitViewFactory),
      _resources(resources),
      _settings(settings),
      _mission(std::move(mission)),
      _units(runner.CachedVisualInfos(), settings.BattleSettings().DamageEffectivenessSettings()),
      _board(prototypes, runner.GetBoard(), _definition->Board, _definition->Players),
      _tileItemViewFactory(Make<TileItemViewFactory>()) {
    int index = 0;
    for (const auto& player : runner.GetPlayers()) _players[player.Get()] = Make<PlayerView>("test", *player, index++);
    _environment = Make<PlayerView>("test", runner.CurrentState().EnvironmentPlayer(), index);
}

void BattleViews::OnBattleEnd() {
    _runner = nullptr;
    _tileItemViewFactory = nullptr;
}

// Units

void BattleViews::CreateUnitView(const Ptr<BattleLogic::SpawnContext>& context, BattleLogic::BaseDizaPlayer& player,
                                 BattleLogic::BaseUnit& baseUnit, BattleLogic::ITile& tile,
                                 std::function<void(UnitView*)> unitLoadedCallback) {
    const auto onBuilt = Guard(this, [this, &player, &baseUnit, unitLoadedCallback](const Ptr<UnitView>& view) {
        if (!_runner) return;
        --_viewsBeingBuilt;
        if (view) OnBuildView(baseUnit, view, player);
        if (unitLoadedCallback) unitLoadedCallback(view.Get());
    });
    _lostUnits.erase(&baseUnit);
    ++_viewsBeingBuilt;
    if (&player == &_runner->CurrentState().EnvironmentPlayer())
        return _unitViewFactory.BuildView(*_runner->GetEnvUnitDefinition(baseUnit, context), baseUnit,
                                          GetTileView(tile), onBuilt);

    PreloadAbilityAssets({baseUnit});
    _unitViewFactory.BuildView(*_runner->GetUnitDefinition(baseUnit, context), baseUnit, GetPlayerIndex(player),
                               GetTileView(tile), onBuilt);
}

void BattleViews::OnBuildView(BattleLogic::BaseUnit& baseUnit, const Ptr<UnitView>& view,
                              BattleLogic::BaseDizaPlayer& player) {
    _units.AddUnit(baseUnit, view);
    GetPlayerView(player)->AddUnit(*view);
    const Link<const BattleLogic::IPlayerDefinition> side = _runner->GetPlayerDefinition(player);
    if (!side) return;

    const Ptr<UnitVisualInfoQuery> query = _runner->GetVisualInfoQuery(baseUnit);
    if (!query || !query->IsSpawnedFromAbility()) {
        _results->AddUnit(baseUnit, *view, side->Id);
        _hud.UnitPlacedOnBattlefield(GetUnit(baseUnit));
        if (query) _hud.UpdateBuffs(view.Get(), query->Buffs());
    } else if (baseUnit.TurnFinished() && player.IsHumanPlayer()) {
        view->MarkUsed();
    }

    const auto raid = player.IsHumanPlayer() ? nullptr : _mission.As<RaidMission>();
    const Ptr<CampaignRegiment> boss = raid ? raid->GetBoss() : nullptr;
    if (boss && boss->regimentId == view->GetUnitId()) view->SetRaidBossPlate();
}

void BattleViews::PreloadAbilityAssets(const Units& units) const {
    std::set<BattleLogic::AbilityTypes> kinds;
    for (const Link<BattleLogic::BaseUnit>& unit : units) {
        for (const auto& ability : unit->Abilities) kinds.insert(ability->Type());
        for (const auto& ability : unit->PassiveAbilities) kinds.insert(ability->Type());
    }
    for (const auto& config : _settings.BattleSettings().ViewConfigs())
        if (kinds.contains(config->LogicConfig()->Type))
            _resources.PreloadAssetBundlesForAssets(config->GetRequiredAssets());
}

void BattleViews::RemoveUnit(BattleLogic::BaseUnit& unit) {
    const Ptr<PlayerView> side = _players.Get(unit.Owner().Get());
    RemoveUnit(unit, side ? side->Index() : -1);
}

void BattleViews::RemoveUnit(BattleLogic::BaseUnit& unit, int playerIndex) {
    if (!_isPlacing && !_lostUnits.insert(&unit).second) return;
    const Link<BattleLogic::BaseDizaPlayer> player = playerIndex == -1 ? unit.Owner() : _runner->GetPlayer(playerIndex);
    if (!unit.Owner()) unit.SetOwner(player);
    unit.RemoveUnit();

    const UnitView* view = GetUnitView(unit);
    if (PlayerView* playerView = player && view ? GetPlayerView(*player) : nullptr) playerView->RemoveUnit(*view);
    if (_isPlacing)
        _results->RemoveUnit(unit);
    else
        CountLoss(unit, playerIndex);
    _units.RemoveUnit(unit);  // must follow the counting, because steps that wait for the view continue now
    if (playerIndex != -1) _hud.UnitRemovedFromBattlefield(playerIndex, view, unit);
}

void BattleViews::CountLoss(BattleLogic::BaseUnit& unit, int playerIndex) {
    // Some units that were spawned by an ability have no spawner.
    const Ptr<UnitVisualInfoQuery> query = _runner->GetVisualInfoQuery(unit);
    if (!unit.Spawner() && !(query && query->IsSpawnedFromAbility())) {
        if (unit.Owner() && unit.Owner()->IsHumanPlayer())
            _results->LoseUnit();
        else if (unit.Owner() == &_runner->CurrentState().EnvironmentPlayer())
            _results->LoseEnvironmentUnit();
        else
            _results->LoseEnemyUnit();
    }
    if (playerIndex != -1) _hud.UnitKilled(playerIndex);
}

UnitResult* BattleViews::GetUnitResult(const BattleLogic::BaseUnit& attacker) {
    return _results->GetUnitResult(attacker).Get();
}

Ptr<IUnit> BattleViews::GetUnit(BattleLogic::BaseUnit& baseUnit) {
    const auto wrap = [&](auto definition) {
        return Make<Unit>(*Link(baseUnit).As<BattleLogic::SimpleRanged>(), definition, *this, _board,
                          _runner->CachedVisualInfos(), _runner->UncachedVisualInfos());
    };
    if (!baseUnit.AsEnvironmentUnit()) return wrap(GetUnitDefinition(baseUnit));
    using Definition = const BattleLogic::IEnvironmentUnitDefinition;
    const Link<Definition> definition = _runner->GetEnvUnitDefinition(baseUnit, nullptr);
    return wrap(definition ? Make<Definition>(*definition) : nullptr);
}

Ptr<IUnit> BattleViews::GetUnit(const UnitView& view) {
    const Link<BattleLogic::SimpleRanged> unit = view.Unit();
    return unit && unit->ExistsOnBoard() && GetUnitView(*unit) == &view ? GetUnit(*unit) : nullptr;
}

Ptr<const BattleLogic::IUnitDefinition> BattleViews::GetUnitDefinition(BattleLogic::BaseUnit& unit) const {
    return _runner->GetUnitDefinition(unit, nullptr);
}

void BattleViews::StopInputs() { _input.StopInputs(); }

// Items

void BattleViews::PlaceItems() {
    if (!_definition->Board->ItemData) return;
    for (const BattleLogic::IItemData& item : *_definition->Board->ItemData) {
        if (item.ItemId.find(LoadingConstants::TYPE_LOOT_WAGON) == std::string::npos) continue;
        TileView* tileView = _board.GetTileView(item.X, item.Y);
        if (!tileView) continue;
        _tileItemViewFactory->BuildView(*_runner->GetTile(item.X, item.Y)->Item(), *tileView, item,
                                        [this](Ptr<TileItemView> view) {
                                            _tileItemViews[&view->Item()] = view.Get();
                                            _ownedItemViews.push_back(std::move(view));
                                        });
    }
}

TileItemView* BattleViews::GetTileItemView(const BattleLogic::TileItem& tileItem) const {
    return _tileItemViews.Get(&tileItem);
}

std::vector<TileItemView*> BattleViews::GetTileItemViews() const {
    std::vector<TileItemView*> views;
    for (const auto& [item, view] : _tileItemViews) views.push_back(view);
    return views;
}

// Sides

std::vector<PlayerView*> BattleViews::Sides() const {
    std::vector<PlayerView*> sides;
    for (const auto& [player, view] : _players) sides.push_back(view.Get());
    return sides;
}

PlayerView* BattleViews::GetPlayerView(const BattleLogic::BaseDizaPlayer& player) const {
    return &player == &_environment->Player() ? _environment.Get() : _players.Get(&player).Get();
}

BattleLogic::BaseDizaPlayer* BattleViews::GetPlayer(const BattleLogic::IPlayerDefinition& playerDefinition) const {
    return &_runner->GetPlayer(playerDefinition);
}

BattleLogic::BaseDizaPlayer* BattleViews::GetPlayer(int index) const {
    for (const auto& [player, view] : _players)
        if (view->Index() == index) return &view->Player();
    return nullptr;
}

int BattleViews::GetPlayerIndex(Link<const BattleLogic::BaseDizaPlayer> owner) const {
    const Ptr<PlayerView> view = _players.Get(owner.Get());
    return view ? view->Index() : static_cast<int>(_definition->Players.size()) + 1;
}

}  // namespace Diza
