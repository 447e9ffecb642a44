#pragma once

#include "base/Event.h"
#include "battle/runner/BattleRunner.h"

namespace BattleLogic {
class IMetaGameUnitCollection;
}

namespace Diza {

class BattleHud;
class BattleViews;
class IContextBattleHud;
class IMetaGameBattleContext;

/// Where the regiments stand when the battle starts: the human places his own, and the others have their spawn points.
class ArmyPlacement final : public Object {
public:
    using Units = std::vector<Link<BattleLogic::BaseUnit>>;

    ArmyPlacement(BattleHud& hud, BattleViews& views, BattleRunner& runner,
                  Ptr<BattleLogic::IBattleDefinition> definition, IMetaGameBattleContext& context,
                  BattleLogic::IMetaGameUnitCollection& metaGameUnits);

    static bool IsPlayerPlacingManually(const BattleLogic::IPlayerDefinition& playerDefinition) {
        return playerDefinition.Placement == BattleLogic::PlacementTypes::Manual;
    }
    BattleLogic::PlacementTypes PlacementTypeOfPlayer(int playerIndex) const;
    int AmountOfPlayerOwnedUnits(int playerIndex) const;
    int AmountOfPlacedUnits(int playerIndex) const;
    Units GetFirstFiveStrongestUnitsForPlayer(const BattleLogic::IPlayerDefinition& playerDefinition) const;

    /// How many units this side has at most when the battle starts.
    int MostUnits(int playerIndex) const;
    void ShowLimits(IContextBattleHud& contextualHud) const;
    /// Places the sides that don't place their units themselves.
    void PlaceOthers() const;
    /// Whether the selected regiment can be put on this tile without removing another.
    bool HasRoomAt(const BattleLogic::ITile& tile) const;
    /// Puts the regiment that is selected in the placement bar on a spawn point, or removes it from there.
    bool TrySpawn(BattleLogic::ITile& tile);

    /// Raised when the player has placed a regiment that was not on the board.
    Event<> OnUnitPlaced;

private:
    BattleHud& _hud;
    BattleViews& _views;
    BattleRunner& _runner;
    Ptr<const BattleLogic::IBattleDefinition> _definition;
    BattleLogic::IMetaGameUnitCollection& _metaGameUnits;
    int _mostRegiments;  // that a side may bring
};

}  // namespace Diza
