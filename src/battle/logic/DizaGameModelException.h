#pragma once
#include "base/GameError.h"

namespace BattleLogic {

/// A broken rule of the battle model.
class DizaGameModelException final : public base::GameError {
public:
    using GameError::GameError;
};

}  // namespace BattleLogic
