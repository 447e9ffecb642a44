#pragma once
#include "base/Object.h"
#include "battle/runner/context/IGameInteractionEventListener.h"
#include "frame/tutorial/ITutorialService.h"

namespace Diza {

/// Reports the player's actions in a battle to the tutorial.
class TutorialInteractionListener final : public base::Object, public IGameInteractionEventListener {
public:
    explicit TutorialInteractionListener(ITutorialService& tutorialService) : _tutorialService(tutorialService) {}

    void SendTutorialAction(TutorialGameAction action, const std::string& id = {}) {
        _tutorialService.HandleTutorialGameAction(action, id);
    }

    void BattleStarted() override { _tutorialService.TryStartingTutorial(TutorialEntryPoint::BattleStarted); }
    void PlayerUnitPlaced() override { SendTutorialAction(TutorialGameAction::PlaceUnit); }
    void EnemyUnitSelected() override { SendTutorialAction(TutorialGameAction::SelectUnit, "enemy"); }
    void EnvironmentUnitSelected() override { SendTutorialAction(TutorialGameAction::SelectUnit, "environment"); }
    void PlayerUnitSelected() override { SendTutorialAction(TutorialGameAction::SelectUnit, "own"); }
    void EmptyTileSelected(int x, int y) override;
    void OutsideSelected() override { SendTutorialAction(TutorialGameAction::Any); }
    void AbilitySelected(Link<BattleLogic::IAbility> ability) override;
    void UnitInfoButtonPressed() override { SendTutorialAction(TutorialGameAction::UnitInfoButtonPressed); }

    /// Returns the name that tutorials use for an ability. Most abilities have none: then it is empty.
    static std::string AbilityId(Link<BattleLogic::IAbility> ability);

private:
    ITutorialService& _tutorialService;
};

}  // namespace Diza
