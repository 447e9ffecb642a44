#pragma once
#include "base/GameError.h"

namespace BattleLogic {

/// Thrown when a rule of the battle model is violated.
class DizaGameModelException final : public base::GameError {
public:
    using GameError::GameError;
};

}  // namespace BattleLogic
