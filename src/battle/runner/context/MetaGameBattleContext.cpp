#include "battle/runner/context/MetaGameBattleContext.h"
#include "tutorial/TutorialBattleEventVisualizer.h"

#include "battle/runner/logging/TrackingLogger.h"
#include "battle/ui/input/TutorialInteractionListener.h"
#include "engine/container/Container.h"
#include "model/missions/FactionMission.h"
#include "model/missions/RaidMission.h"
#include "model/registries/GameConfig.h"

namespace Diza {

MetaGameBattleContext::MetaGameBattleContext(Ptr<APlayableMission> activeMission, GameConfig& gameConfig,
                                             TessanContextBattleHud& battleHud, TrackingLogger& trackingLogger,
                                             IBattleEndBehaviour& endBehaviour, engine::Container& container)
    : _hud(battleHud), _endBehaviour(endBehaviour) {
    if (gameConfig.ShakeConfig()) _cameraInfo = BattleCameraInfo(*gameConfig.ShakeConfig());

    _stateSubscribers = {_consoleLogger, trackingLogger};
    _interactionSubscribers = {trackingLogger};
    // PENDING(TutorialService): once it is bound, take ITutorialService& in the constructor in place of the container
    if (auto* tutorialService = container.TryResolve<ITutorialService>()) {
        _tutorialListener = Make<TutorialInteractionListener>(*tutorialService);
        _interactionSubscribers.push_back(*_tutorialListener);
        _tutorialVisualizer = Make<TutorialBattleEventVisualizer>(*tutorialService);
        _stateSubscribers.insert(_stateSubscribers.begin() + 1, *_tutorialVisualizer);
    }

    if (!activeMission) return;
    _isFirstBattle = activeMission->IsFirstBattle();
    _isFactionBattle = static_cast<bool>(activeMission.As<FactionMission>());
    _isRaidBattle = static_cast<bool>(activeMission.As<RaidMission>());
    _battleType = activeMission->BattleType();
    _shireId = activeMission->ShireId();
}

}  // namespace Diza
