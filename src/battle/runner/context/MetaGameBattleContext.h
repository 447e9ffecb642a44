#pragma once

#include "battle/runner/context/IMetaGameBattleContext.h"
#include "battle/runner/logging/BattleTessanConsoleLogger.h"
#include "battle/view/BattleCameraInfo.h"

namespace Diza {

class APlayableMission;
class GameConfig;
class TrackingLogger;
class ITutorialService;
class TutorialBattleEventVisualizer;
class TutorialInteractionListener;

/// Gives a battle access to its mission and to the listeners of its events.
class MetaGameBattleContext final : public Object, public IMetaGameBattleContext {
public:
    /// The mission may be null.
    MetaGameBattleContext(Ptr<APlayableMission> activeMission, GameConfig& gameConfig,
                          TessanContextBattleHud& battleHud, TrackingLogger& trackingLogger,
                          IBattleEndBehaviour& endBehaviour, ITutorialService& tutorialService);

    TessanContextBattleHud& Hud() const override { return _hud; }
    Link<IBattleEndBehaviour> EndBehaviour() const override { return _endBehaviour; }
    const BattleCameraInfo& CameraInfo() const override { return _cameraInfo; }
    const std::string& ShireId() const override { return _shireId; }
    void SetShireId(std::string shireId) override { _shireId = std::move(shireId); }
    const std::vector<Link<BattleLogic::IGameStateEventListener>>& StateEventSubscribers() const override {
        return _stateSubscribers;
    }
    const std::vector<Link<IGameInteractionEventListener>>& InteractionEventSubscribers() const override {
        return _interactionSubscribers;
    }
    bool IsFirstBattle() const override { return _isFirstBattle; }
    bool IsFactionBattle() const override { return _isFactionBattle; }
    bool IsRaidBattle() const override { return _isRaidBattle; }
    const std::string& BattleType() const override { return _battleType; }

private:
    TessanContextBattleHud& _hud;
    IBattleEndBehaviour& _endBehaviour;
    BattleCameraInfo _cameraInfo;
    BattleTessanConsoleLogger _consoleLogger;
    Ptr<TutorialInteractionListener> _tutorialListener;
    Ptr<TutorialBattleEventVisualizer> _tutorialVisualizer;
    std::vector<Link<BattleLogic::IGameStateEventListener>> _stateSubscribers;
    std::vector<Link<IGameInteractionEventListener>> _interactionSubscribers;
    std::string _shireId;
    std::string _battleType;
    bool _isFirstBattle = false;
    bool _isFactionBattle = false;
    bool _isRaidBattle = false;
};

}  // namespace Diza
