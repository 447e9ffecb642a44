#pragma once

namespace BattleLogic {

class Board;
class ITile;

/// An ability that can be cast where it changes nothing. The player is spared that.
class IWastableAbility {
public:
    virtual ~IWastableAbility() = default;
    virtual bool IsWastedOn(ITile& from, ITile& target, Board& board) = 0;
};

}  // namespace BattleLogic
