#include "battle/ui/input/TutorialBattleEventVisualizer.h"
#include "frame/tutorial/ITutorialService.h"
#include "rules/events/AbilityAttackEvents.h"
#include "rules/events/AreaEvents.h"
#include "rules/events/TurnEvents.h"
#include "rules/events/UnitEvents.h"
#include "rules/logic/BaseDizaPlayer.h"
#include "rules/logic/board/Tile.h"

namespace Diza {

namespace {

template <class E>
bool IsEventOf(const BattleLogic::IGameStateEvent& event) {
    return dynamic_cast<const E*>(&event) != nullptr;
}

constexpr std::pair<bool (*)(const BattleLogic::IGameStateEvent&), const char*> UsedAbilityIds[] = {
    {IsEventOf<BattleLogic::LanceDancedEvent>, "lancedance"},  // a subclass of the next event
    {IsEventOf<BattleLogic::PushedBackEvent>, "pushback"},
    {IsEventOf<BattleLogic::NovaEvent>, "nova"},
    {IsEventOf<BattleLogic::RainOfFireEvent>, "rainoffire"},
    {IsEventOf<BattleLogic::FuriousWhirlwindEvent>, "furiouswhirlwind"},
    {IsEventOf<BattleLogic::CripplingShotEvent>, "cripplingshot"},
    {IsEventOf<BattleLogic::RetributionEvent>, "retribution"},
};

}  // namespace

void TutorialBattleEventVisualizer::OnGameStateEvent(const Ptr<BattleLogic::IGameStateEvent>& event) {
    using enum TutorialGameAction;
    if (!event) return;
    const auto report = [this](TutorialGameAction action, const std::string& id) {
        _tutorialService.HandleTutorialGameAction(action, id);
    };

    if (event.As<BattleLogic::GameEndedEvent>()) return report(BattleFinished, "");
    for (const auto& [fits, id] : UsedAbilityIds)
        if (fits(*event)) return report(AbilityUsed, id);
    if (const auto moved = event.As<BattleLogic::UnitMovedEvent>())
        return report(ConfirmMovement, Format("{0}_{1}", {moved->Destination->X(), moved->Destination->Y()}));
    if (const auto turn = event.As<BattleLogic::TurnChangedEvent>())
        report(ChangeTurn, turn->Player && turn->Player->IsHumanPlayer() ? "human" : "ai");
}

}  // namespace Diza
