#include "battle/runner/context/MetaGameBattleContext.h"
#include "battle/ui/input/TutorialBattleEventVisualizer.h"

#include "battle/runner/logging/TrackingLogger.h"
#include "battle/ui/input/TutorialInteractionListener.h"
#include "model/missions/FactionMission.h"
#include "model/missions/RaidMission.h"
#include "model/registries/GameConfig.h"

namespace Diza {

MetaGameBattleContext::MetaGameBattleContext(Ptr<APlayableMission> activeMission, GameConfig& gameConfig,
                                             TessanContextBattleHud& battleHud, TrackingLogger& trackingLogger,
                                             IBattleEndBehaviour& endBehaviour, ITutorialService& tutorialService)
    : _hud(battleHud), _endBehaviour(endBehaviour) {
    if (gameConfig.ShakeConfig()) _cameraInfo = BattleCameraInfo(*gameConfig.ShakeConfig());

    _tutorialListener = Make<TutorialInteractionListener>(tutorialService);
    _tutorialVisualizer = Make<TutorialBattleEventVisualizer>(tutorialService);
    _stateSubscribers = {_consoleLogger, *_tutorialVisualizer, trackingLogger};
    _interactionSubscribers = {trackingLogger, *_tutorialListener};

    if (!activeMission) return;
    _isFirstBattle = activeMission->IsFirstBattle();
    _isFactionBattle = static_cast<bool>(activeMission.As<FactionMission>());
    _isRaidBattle = static_cast<bool>(activeMission.As<RaidMission>());
    _battleType = activeMission->BattleType();
    _shireId = activeMission->ShireId();
}

}  // namespace Diza
