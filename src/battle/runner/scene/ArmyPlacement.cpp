#include "battle/runner/scene/ArmyPlacement.h"
#include "battle/runner/context/IMetaGameBattleContext.h"
#include "battle/runner/scene/BattleViews.h"
#include "battle/ui/board/PlayerView.h"
#include "battle/ui/hud/BattleHud.h"
#include "battle/ui/hud/IContextBattleHud.h"
#include "battle/ui/hud/UnitsSetup.h"
#include "foundation/logging/DebugLog.h"
#include "rules/definitions/IMetaGameUnitContext.h"
#include "rules/logic/BaseDizaPlayer.h"
#include "rules/logic/board/Board.h"

namespace Diza {

ArmyPlacement::ArmyPlacement(BattleHud& hud, BattleViews& views, BattleRunner& runner,
                             Ptr<BattleLogic::IBattleDefinition> definition, IMetaGameBattleContext& context,
                             BattleLogic::IMetaGameUnitCollection& metaGameUnits)
    : _hud(hud), _views(views), _runner(runner), _definition(std::move(definition)), _metaGameUnits(metaGameUnits) {
    const BattleLogic::IBattleConfig& config = *_definition->BattleConfig;
    const bool isExtended = std::ranges::count(config.ExtendedSpawnsBattleTypes, context.BattleType()) > 0;
    _mostRegiments = isExtended ? config.MaxUnitsToBringByPlayerExtended : config.MaxUnitsToBringByPlayer;
}

BattleLogic::PlacementTypes ArmyPlacement::PlacementTypeOfPlayer(int playerIndex) const {
    return _definition->Players.at(playerIndex).Placement;
}

int ArmyPlacement::AmountOfPlayerOwnedUnits(int playerIndex) const {
    return static_cast<int>(_definition->Players.at(playerIndex).Units.size());
}

int ArmyPlacement::AmountOfPlacedUnits(int playerIndex) const {
    return static_cast<int>(_runner.GetPlayer(playerIndex).GetUnits().size());
}

ArmyPlacement::Units
ArmyPlacement::GetFirstFiveStrongestUnitsForPlayer(const BattleLogic::IPlayerDefinition& playerDefinition) const {
    Units units = UnitsSetup::GetSortedUnits(_runner.GetAllUnitsOfPlayerDef(playerDefinition), _metaGameUnits, _views);
    units.resize(std::min<size_t>(units.size(), 5));
    return units;
}

int ArmyPlacement::MostUnits(int playerIndex) const {
    const int most = std::min(AmountOfPlayerOwnedUnits(playerIndex), _views.Board().AmountOfSpawnPoints(playerIndex));
    return IsPlayerPlacingManually(_definition->Players.at(playerIndex)) ? std::min(most, _mostRegiments) : most;
}

void ArmyPlacement::ShowLimits(IContextBattleHud& contextualHud) const {
    for (const PlayerView* side : _views.Sides()) {
        const int owned = AmountOfPlayerOwnedUnits(side->Index());
        const int fewest = std::max(std::min(owned, _definition->BattleConfig->MinUnitsToBringByPlayer), 0);
        contextualHud.SetUnitsConstraints(side->Index(), fewest, MostUnits(side->Index()));
    }
}

void ArmyPlacement::PlaceOthers() const {
    const std::vector<BattleLogic::ISpawnData>& spawns = _definition->Board->SpawnData;
    for (int side = 0; side < std::ssize(_definition->Players); ++side) {
        const BattleLogic::IPlayerDefinition& player = _definition->Players[side];
        if (IsPlayerPlacingManually(player)) continue;
        DebugLog::Info("Autoplacing Player: {0}", player.Id);
        for (int index = 0; index < std::ssize(player.Units); ++index) {
            const auto spawn =
                std::ranges::find_if(spawns, [&](const auto& one) { return one.Player == side && one.Index == index; });
            if (spawn == spawns.end()) continue;
            BattleLogic::ITile& tile = _runner.GetBoard().TileAt(spawn->X, spawn->Y);
            DebugLog::Info("Placing unit {0} of player {1} to ({2},{3}):{4}", index, side, spawn->X, spawn->Y,
                           tile.ToString());
            _runner.AddUnitToPlayer(side, *_runner.GetUnit(player, index), tile);
        }
    }
}

bool ArmyPlacement::HasRoomAt(const BattleLogic::ITile& tile) const {
    if (!_views.Board().isSpawnPoint(tile) || _runner.GetContent(tile)) return false;
    const int playerIndex = _views.Board().GetOwnerIndexOfSpawnPoint(tile);
    const Link<BattleLogic::BaseUnit> selected = _hud.GetSelectedUnitForPlayer(playerIndex);
    return selected && (selected->ExistsOnBoard() || AmountOfPlacedUnits(playerIndex) < _mostRegiments);
}

bool ArmyPlacement::TrySpawn(BattleLogic::ITile& tile) {
    if (_views.IsBuilding() || !_views.Board().isSpawnPoint(tile)) return false;
    const int playerIndex = _views.Board().GetOwnerIndexOfSpawnPoint(tile);
    if (PlacementTypeOfPlayer(playerIndex) != BattleLogic::PlacementTypes::Manual) return false;

    const Link<BattleLogic::BaseUnit> content = _runner.GetContent(tile).As<BattleLogic::BaseUnit>();
    const Link<BattleLogic::BaseUnit> selected = _hud.GetSelectedUnitForPlayer(playerIndex);
    if (content && content->Owner() != _views.GetPlayer(playerIndex)) return false;
    if (content) _views.RemoveUnit(*content, playerIndex);
    if (!selected || selected == content) return true;

    if (selected->ExistsOnBoard()) {
        _runner.MoveUnit(*selected, tile);
        UnitView* view = _views.GetUnitView(*selected);
        if (view) view->SetPosition(_views.GetTileView(tile)->Position());
        _hud.UpdateSetup(playerIndex, *selected);
        _hud.UpdateBuffs(view, _runner.GetVisualInfoQuery(*selected)->Buffs());
    } else if (AmountOfPlacedUnits(playerIndex) < _mostRegiments && BattleRunner::CanBePlaced(*selected)) {
        _runner.AddUnitToPlayer(playerIndex, *selected, tile);
        OnUnitPlaced.Raise();
    }
    return true;
}

}  // namespace Diza
