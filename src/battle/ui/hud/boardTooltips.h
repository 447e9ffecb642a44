#pragma once
#include "rules/definitions/IBattleDefinition.h"

namespace BattleLogic {
class BaseUnit;
class ITile;
}  // namespace BattleLogic

namespace Diza {

/// The localized texts that explain something on the board.
struct BoardTooltip {
    std::string Title, Text;
    std::string Sprite;  // may be empty

    /// Returns nothing for plain ground.
    static std::optional<BoardTooltip> OfTile(const BattleLogic::ITile& tile,
                                              const BattleLogic::IBattleParameterConfig& config);
    /// Returns nothing for a tree without an effect.
    static std::optional<BoardTooltip> OfEnvironmentUnit(const BattleLogic::BaseUnit& unit,
                                                         const BattleLogic::IEnvironmentViewDefinition& look);
};

}  // namespace Diza
