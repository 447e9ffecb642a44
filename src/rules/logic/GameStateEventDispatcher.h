#pragma once
#include "base/Event.h"
#include "rules/logic/BattleObjects.h"

namespace BattleLogic {

class IGameStateEvent;
class SequenceEvent;

/// Receives the events of a battle.
class IGameStateEventListener {
public:
    virtual ~IGameStateEventListener() = default;
    virtual void OnGameStateEvent(const Ptr<IGameStateEvent>& event) = 0;
};

/// Sends out the events of the rules, which have no other output. While a batch is open, events are collected in it.
/// The code that opened the batch then wraps them into an event of its own. Batches can be nested, so a battle produces
/// a tree of events.
class GameStateEventDispatcher final : public BattleObject {
public:
    /// Listeners are called in the order in which they subscribed.
    Event<const Ptr<IGameStateEvent>&> GameStateEvent;

    /// A listener that subscribes twice receives every event twice.
    void Subscribe(IGameStateEventListener& listener);
    /// Removes one subscription. Throws if the listener has none.
    void UnSubscribe(IGameStateEventListener& listener);

    void EmitEvent(const Ptr<IGameStateEvent>& event);
    template <class E, class... Args>
    void Emit(Args&&... args) {
        EmitEvent(Make<E>(std::forward<Args>(args)...));
    }

    void StartBatching();
    /// Closes the innermost batch. Throws if none is open.
    Ptr<SequenceEvent> StopBatching();
    int OpenBatches() const { return static_cast<int>(_batchedEventLevels.size()); }

private:
    std::vector<Ptr<SequenceEvent>> _batchedEventLevels;  // begins with the outermost batch
    std::vector<const IGameStateEventListener*> _subscribed;
};

/// Protects the code between StartBatching and StopBatching. If that code throws, the guard closes the batches that are
/// still open and emits their events, so that later events still arrive.
class BatchGuard {
public:
    explicit BatchGuard(Link<GameStateEventDispatcher> dispatcher);
    BatchGuard(const BatchGuard&) = delete;
    BatchGuard& operator=(const BatchGuard&) = delete;
    ~BatchGuard();

private:
    Link<GameStateEventDispatcher> _dispatcher;
    int _batches;
    int _errors;
};

}  // namespace BattleLogic
