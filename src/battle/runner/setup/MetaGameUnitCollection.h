#pragma once
#include "rules/definitions/IMetaGameUnitContext.h"

namespace Diza {

class APlayableMission;
class GameConfig;
class RegimentsController;

/// The meta-game data of each regiment that the screens of a battle show. It is read once, when the battle begins.
class MetaGameUnitCollection final : public BattleLogic::IMetaGameUnitCollection {
public:
    using Context = Ptr<const BattleLogic::IMetaGameUnitContext>;

    /// Without a mission the collection is empty.
    MetaGameUnitCollection(Ptr<APlayableMission> mission, RegimentsController& regimentsController,
                           GameConfig& gameConfig);

    Context GetMetaGameUnitContextForPlayer(std::string_view regimentId) const override;
    Context GetMetaGameUnitContextForEnemy(std::string_view regimentId) const override;

private:
    OrderedMap<std::string, Context> _playerUnits;
    OrderedMap<std::string, Context> _enemyUnits;
};

}  // namespace Diza
