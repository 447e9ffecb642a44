/*
 * Delivers events to the listeners at once or, while batches are open, collects them in a stack of
 * sequences. StopBatching only hands back the innermost batch; once the caller emits it, it lands
 * in the next outer batch or reaches the listeners.
 */
#include "rules/logic/GameStateEventDispatcher.h"
#include "rules/events/SequenceEvent.h"
#include "rules/logic/DizaGameModelException.h"
#include <algorithm>

namespace BattleLogic {

void GameStateEventDispatcher::Subscribe(IGameStateEventListener& listener) {
    GameStateEvent.Add(&listener, &IGameStateEventListener::OnGameStateEvent);
    if (std::find(_subscribed.begin(), _subscribed.end(), &listener) == _subscribed.end())
        _subscribed.push_back(&listener);
}

void GameStateEventDispatcher::UnSubscribe(IGameStateEventListener& listener) {
    if (std::find(_subscribed.begin(), _subscribed.end(), &listener) == _subscribed.end())
        throw DizaGameModelException("The listener has never subscribed");
    GameStateEvent.Remove(&listener, &IGameStateEventListener::OnGameStateEvent);
}

void GameStateEventDispatcher::EmitEvent(const Ptr<IGameStateEvent>& event) {
    if (!_batchedEventLevels.empty())
        _batchedEventLevels.back()->Events.push_back(event);
    else
        GameStateEvent.Raise(event);
}

void GameStateEventDispatcher::StartBatching() { _batchedEventLevels.push_back(Make<SequenceEvent>()); }

Ptr<SequenceEvent> GameStateEventDispatcher::StopBatching() {
    if (_batchedEventLevels.empty()) throw DizaGameModelException("No batch of events is open");
    Ptr<SequenceEvent> innermost = std::move(_batchedEventLevels.back());
    _batchedEventLevels.pop_back();
    return innermost;
}

// The guard has to be created before StartBatching. Otherwise it counts that batch as already open
// and leaves it open after an error.
BatchGuard::BatchGuard(Link<GameStateEventDispatcher> dispatcher)
    : _dispatcher(dispatcher),
      _batches(dispatcher ? dispatcher->OpenBatches() : 0),
      _errors(std::uncaught_exceptions()) {}

BatchGuard::~BatchGuard() {
    if (!_dispatcher || std::uncaught_exceptions() == _errors) return;
    // With one batch at the start and three now, the third is emitted into the second and the
    // second into the first, which stays open. Each is closed before it is emitted, or it would be
    // added to itself.
    while (_dispatcher->OpenBatches() > _batches) {
        try {
            const Ptr<SequenceEvent> batch = _dispatcher->StopBatching();
            if (!batch->Events.empty()) _dispatcher->EmitEvent(batch);
        } catch (...) {  // thrown by a listener; the first error is more useful
        }
    }
}

}  // namespace BattleLogic
