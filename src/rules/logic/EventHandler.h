#pragma once
#include "base/Event.h"
#include <functional>

namespace BattleLogic {

/// An ordered list of handlers, the hooks of a battle. A handler is an object with one of its member functions, and may
/// be in the list several times. A trigger uses the list as it was when it started, so handlers may add and remove
/// handlers.
template <class T>
class EventHandler {
public:
    /// A plain pointer doesn't keep the object alive; a Ptr does until the handler is removed. The operation may omit
    /// the subject parameter.
    template <class O, class Operation>
    void AddAction(const O& object, Operation operation) {
        _event.Add(object, operation);
    }
    /// Adds any callable, which can't be removed again.
    void AddAction(std::function<void(T&)> action) { _lasting.push_back(_event.Listen(std::move(action))); }

    /// Removes the first equal handler. Returns false if there is none.
    template <class O, class Operation>
    bool RemoveAction(O* object, Operation operation) {
        return _event.RemoveFirst(object, operation);
    }

    int ActionsCount() const { return static_cast<int>(_event.Count()); }
    void Trigger(T& subject) const { _event.Raise(subject); }

    /// Returns the objects whose handler is this operation, in list order.
    template <class C, class... P>
    std::vector<Ptr<C>> BoundObjects(void (C::*operation)(P...)) const {
        return _event.ObjectsWith(operation);
    }

private:
    Event<T&> _event;
    std::vector<Subscription> _lasting;
};

}  // namespace BattleLogic
