#pragma once

#include "battle/runner/context/IGameInteractionEventListener.h"
#include "rules/logic/GameStateEventDispatcher.h"

namespace Diza {

class BattleCameraInfo;
class IBattleEndBehaviour;
class TessanContextBattleHud;

/// The data that the scene of a battle needs from the rest of the game.
class IMetaGameBattleContext {
public:
    virtual ~IMetaGameBattleContext() = default;

    virtual TessanContextBattleHud& Hud() const = 0;
    virtual Link<IBattleEndBehaviour> EndBehaviour() const = 0;
    virtual const BattleCameraInfo& CameraInfo() const = 0;
    /// Returns an empty string for a battle outside the world map.
    virtual const std::string& ShireId() const = 0;
    virtual void SetShireId(std::string shireId) = 0;
    virtual const std::vector<Link<BattleLogic::IGameStateEventListener>>& StateEventSubscribers() const = 0;
    virtual const std::vector<Link<IGameInteractionEventListener>>& InteractionEventSubscribers() const = 0;
    virtual bool IsFirstBattle() const = 0;
    virtual bool IsFactionBattle() const = 0;
    virtual bool IsRaidBattle() const = 0;
    virtual const std::string& BattleType() const = 0;
};

/// The name of a side, as shown on the screen.
struct ContextualPlayerInfo {
    std::string Name;
};
using IContextualPlayerInfo = ContextualPlayerInfo;

}  // namespace Diza
