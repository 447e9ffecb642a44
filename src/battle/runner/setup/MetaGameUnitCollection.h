#pragma once
#include "battle/definitions/IMetaGameUnitContext.h"

namespace Diza {

class APlayableMission;
class GameConfig;
class RegimentsController;

/// What the screens of a battle show of each regiment's life outside it, as it was when the battle began.
class MetaGameUnitCollection final : public BattleLogic::IMetaGameUnitCollection {
public:
    using Context = Ptr<const BattleLogic::IMetaGameUnitContext>;

    /// Without a mission it knows no regiment.
    MetaGameUnitCollection(Ptr<APlayableMission> mission, RegimentsController& regimentsController,
                           GameConfig& gameConfig);

    Context GetMetaGameUnitContextForPlayer(std::string_view regimentId) const override;
    Context GetMetaGameUnitContextForEnemy(std::string_view regimentId) const override;

private:
    OrderedMap<std::string, Context> _playerUnits;
    OrderedMap<std::string, Context> _enemyUnits;
};

}  // namespace Diza
