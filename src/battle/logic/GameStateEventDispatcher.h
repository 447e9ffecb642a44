#pragma once
#include "base/Event.h"
#include "battle/logic/BattleObjects.h"

namespace BattleLogic {

class IGameStateEvent;
class SequenceEvent;

/// Whoever wants to know what happens in a battle.
class IGameStateEventListener {
public:
    virtual ~IGameStateEventListener() = default;
    virtual void OnGameStateEvent(const Ptr<IGameStateEvent>& event) = 0;
};

/// The only output of the rules. While a batch is open, events are collected in it; whoever opened it wraps them into
/// an event of its own. Batches nest, so a battle comes out as a tree of events.
class GameStateEventDispatcher final : public BattleObject {
public:
    /// The listeners, told in the order they came.
    Event<const Ptr<IGameStateEvent>&> GameStateEvent;

    /// Twice means every event twice.
    void Subscribe(IGameStateEventListener& listener);
    /// Takes back one subscription; an error for a listener that never had one.
    void UnSubscribe(IGameStateEventListener& listener);

    void EmitEvent(const Ptr<IGameStateEvent>& event);
    template <class E, class... Args>
    void Emit(Args&&... args) {
        EmitEvent(Make<E>(std::forward<Args>(args)...));
    }

    void StartBatching();
    /// Closes the innermost batch. An error when none is open.
    Ptr<SequenceEvent> StopBatching();
    int OpenBatches() const { return static_cast<int>(_batchedEventLevels.size()); }

private:
    std::vector<Ptr<SequenceEvent>> _batchedEventLevels;  // outermost first
    std::vector<const IGameStateEventListener*> _subscribed;
};

/// Stands around the code between StartBatching and StopBatching. When an error passes, it closes what that code has
/// left open and hands on what had happened until then, so that later events still arrive.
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
