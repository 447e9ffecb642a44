#pragma once
#include "engine/scene/Routine.h"
#include "ui/screens/IViewDelegate.h"

namespace Diza {

class ICoroutineService;
class UIStateHandlerFactory;

/// Changes screens over several frames, so that handlers can load and animate before an exit and an entry. A change
/// that is requested while another is under way waits for it, so that each screen that is entered is also left.
class AsyncTransitionStrategy final : public ScreenMachine::Strategy {
public:
    AsyncTransitionStrategy(ScreenMachine& machine, ICoroutineService& routineService,
                            UIStateHandlerFactory& stateFactory)
        : BaseTransitionStrategy(machine), _routineService(routineService), _stateFactory(stateFactory) {}

    void Execute(State source, State destination, Trigger trigger, const Rudavud::Arguments& args) override;

    /// Whether a change has begun whose state isn't set yet.
    bool IsChanging() const { return !_underWay.expired(); }
    /// The state in which the changes under way and waiting will end. Empty when there are none.
    std::optional<State> ComingState() const;
    /// Queues a move until the change under way is finished. Repeating the same move, as by a double tap, only replaces
    /// its arguments.
    void MoveAfterwards(State destination, Trigger trigger, Rudavud::Arguments args);
    /// Drops every change, and leaves all screens before it returns.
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
    std::weak_ptr<Change> _underWay;  // owned by the routine of the change, so it ends when that routine is stopped
    std::vector<Change> _waiting;
    int _resets = 0;
};

}  // namespace Diza
