#pragma once
#include "engine/scene/Routine.h"
#include "ui/screens/IViewDelegate.h"

namespace Diza {

class ICoroutineService;
class UIStateHandlerFactory;

/// Changes screens over several frames, so that handlers can load and animate before an exit and an entry. Between the
/// start of a change and its entry no second one begins: it waits, so that each screen that is entered is also left.
class AsyncTransitionStrategy final : public ScreenMachine::Strategy {
public:
    AsyncTransitionStrategy(ScreenMachine& machine, ICoroutineService& routineService,
                            UIStateHandlerFactory& stateFactory)
        : BaseTransitionStrategy(machine), _routineService(routineService), _stateFactory(stateFactory) {}

    void Execute(State source, State destination, Trigger trigger, const Rudavud::Arguments& args) override;

    /// A change has begun and its state isn't set yet.
    bool IsChanging() const { return !_underWay.expired(); }
    /// The state in which the changes under way and waiting will end. Empty when there are none.
    std::optional<State> ComingState() const;
    /// Moves there after the change under way. The same move again, as from a double tap, only renews its arguments.
    void MoveAfterwards(State destination, Trigger trigger, Rudavud::Arguments args);
    /// Drops every change, and leaves all screens inside the call.
    void ResetAtOnce();

private:
    struct Change {
        ScreenMachine::Transition transition;
        Rudavud::Arguments args;
        bool hasExited = false;
    };

    engine::Routine ChangeSection(std::shared_ptr<Change> change);
    void StartWaitingChanges();

    ICoroutineService& _routineService;
    UIStateHandlerFactory& _stateFactory;
    std::weak_ptr<Change> _underWay;  // its routine owns it, so it ends with a routine that is stopped
    std::vector<Change> _waiting;
    int _resets = 0;
};

}  // namespace Diza
