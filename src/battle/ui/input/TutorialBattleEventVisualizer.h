#pragma once
#include "rules/logic/GameStateEventDispatcher.h"

namespace Diza {

class ITutorialService;

/// Reports moves, abilities, turns and the end of a battle to the tutorial. It shows nothing itself.
class TutorialBattleEventVisualizer final : public Object, public BattleLogic::IGameStateEventListener {
public:
    explicit TutorialBattleEventVisualizer(ITutorialService& tutorialService) : _tutorialService(tutorialService) {}

    void OnGameStateEvent(const Ptr<BattleLogic::IGameStateEvent>& event) override;

private:
    ITutorialService& _tutorialService;
};

}  // namespace Diza
