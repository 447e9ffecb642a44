#pragma once
#include "battle/definitions/IBattleDefinition.h"

namespace BattleLogic {
class BaseUnit;
class ITile;
}  // namespace BattleLogic

namespace Diza {

/// What the HUD says about something on the board, as finished texts.
struct BoardTooltip {
    std::string Title, Text;
    std::string Sprite;  // may be empty

    /// None for plain ground.
    static std::optional<BoardTooltip> OfTile(const BattleLogic::ITile& tile,
                                              const BattleLogic::IBattleParameterConfig& config);
    /// None for a tree that does nothing.
    static std::optional<BoardTooltip> OfEnvironmentUnit(const BattleLogic::BaseUnit& unit,
                                                         const BattleLogic::IEnvironmentViewDefinition& look);
};

}  // namespace Diza
