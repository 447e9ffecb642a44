#pragma once
#include "rules/events/IGameStateEvent.h"

namespace BattleLogic {

/// A batch: the events that were emitted while it was open, in order.
class SequenceEvent final : public BaseEvent {
public:
    std::vector<Ptr<IGameStateEvent>> Events;

    /// Returns all events of one class, in order.
    template <class E>
    std::vector<Ptr<E>> All() const {
        std::vector<Ptr<E>> found;
        for (const Ptr<IGameStateEvent>& event : Events)
            if (Ptr<E> match = event.template As<E>()) found.push_back(std::move(match));
        return found;
    }
    template <class E>
    Ptr<E> First() const {
        for (const Ptr<IGameStateEvent>& event : Events)
            if (Ptr<E> match = event.template As<E>()) return match;
        return {};
    }
    template <class E>
    Ptr<E> Last() const {
        for (size_t at = Events.size(); at-- > 0;)
            if (Ptr<E> match = Events[at].template As<E>()) return match;
        return {};
    }
};

/// Runs an action of the view when its turn in the queue comes.
class GenericEvent final : public BaseEvent {
public:
    explicit GenericEvent(std::function<void()> action) : Action(std::move(action)) {}
    std::function<void()> Action;
};

/// Events that are shown in parallel with those that follow.
class ForkEvent final : public BaseEvent {
public:
    ForkEvent(std::vector<Ptr<IGameStateEvent>> events, float offsetDuration)
        : Events(std::move(events)), OffsetDuration(offsetDuration) {}
    std::vector<Ptr<IGameStateEvent>> Events;
    float OffsetDuration;  // delay before the following events, in seconds
};

}  // namespace BattleLogic
