#include "ui/screens/AsyncTransitionStrategy.h"
#include "engine/drawing/Drawing.h"
#include "frame/routines/ICoroutineService.h"
#include "frame/routines/PromiseEnumerator.h"
#include "ui/screens/UIStateHandlerFactory.h"

namespace Diza {

void AsyncTransitionStrategy::Execute(State source, State destination, Trigger trigger,
                                      const Rudavud::Arguments& args) {
    auto change = std::make_shared<Change>(Change{{source, destination, trigger}, args});
    _underWay = change;
    _routineService.StartCoroutineWithPromise(ChangeSection(std::move(change)));
}

engine::Routine AsyncTransitionStrategy::ChangeSection(std::shared_ptr<Change> change) {
    const ScreenMachine::Transition transition = change->transition;
    const int resets = _resets;
    const Scope end([this, life = ObjectLife(), &change] {
        if (!life.Lasts() || _underWay.lock() != change) return;
        _underWay.reset();  // The change has failed, and the queued moves are dropped with it.
        _waiting.clear();
    });
    const auto source = _stateFactory.GetStateHandler(transition.Source);
    const auto destination = _stateFactory.GetStateHandler(transition.Destination);

    // Between two pages, the map would flash up.
    const auto keepPicture = [] { engine::Drawing::Current().KeepPicture(); };

    keepPicture();
    if (source) co_yield source->OnPreExit();
    if (resets != _resets) co_return;
    change->hasExited = true;
    StateMachine().ExitState(transition);
    keepPicture();
    if (destination && resets == _resets) co_yield destination->OnPreEntry();
    if (resets != _resets) co_return;

    _underWay.reset();
    StateMachine().SetState(transition.Destination, transition);
    const bool hasEntered = engine::Errors::Try(nullptr, [&] { StateMachine().EnterState(transition, change->args); });
    co_yield engine::EndOfFrame{};
    if (resets != _resets) co_return;
    if (hasEntered && destination && StateMachine().IsInState(transition.Destination))
        engine::Errors::Try(nullptr, [&] { destination->OnPostEntry(); });
    StartWaitingChanges();
}

std::optional<State> AsyncTransitionStrategy::ComingState() const {
    if (!_waiting.empty()) return _waiting.back().transition.Destination;
    const auto change = _underWay.lock();
    return change ? std::optional(change->transition.Destination) : std::nullopt;
}

void AsyncTransitionStrategy::MoveAfterwards(State destination, Trigger trigger, Rudavud::Arguments args) {
    Change& last = _waiting.empty() ? *_underWay.lock() : _waiting.back();
    if (last.transition.Destination == destination && last.transition.Trigger == trigger)
        last.args = std::move(args);
    else
        _waiting.push_back({{last.transition.Destination, destination, trigger}, std::move(args)});
}

void AsyncTransitionStrategy::StartWaitingChanges() {
    while (!_waiting.empty() && !IsChanging()) {
        const Change next = std::move(_waiting.front());
        _waiting.erase(_waiting.begin());
        StateMachine().MoveTo(next.transition.Destination, next.transition.Trigger, next.args);
    }
}

void AsyncTransitionStrategy::ResetAtOnce() {
    ScreenMachine& machine = StateMachine();
    State shown = machine.State();
    if (const auto change = _underWay.lock(); change && change->hasExited) {
        // Only the common superstates of both ends of the change are still entered.
        shown = machine.InnermostEnteredOf(change->transition.Destination);
        if (change->transition.IsReentry()) shown = machine.GetSuperstateOrReturnSameStateOf(shown);
    }
    ++_resets;
    _underWay.reset();
    _waiting.clear();

    const ScreenMachine::Transition reset{shown, State::Init, Trigger::ResetToInit};
    const Scope arrive([&] { machine.SetState(State::Init, reset); });
    machine.ExitState(reset);
}

}  // namespace Diza
