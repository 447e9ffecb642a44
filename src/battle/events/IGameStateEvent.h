#pragma once
#include "base/Ptr.h"
#include "battle/logic/board/Tile.h"

namespace BattleLogic {

/// Something that has happened in a battle. Events are plain records: how one is shown, logged or tracked stands with
/// whoever does it, in a table by class. Shared, and not changed after they were emitted.
class IGameStateEvent {
public:
    virtual ~IGameStateEvent() = default;
};

class BaseEvent : public IGameStateEvent {};

/// What a turn change shows all at once.
class EffectEvent : public BaseEvent {};

/// Concerns one tile; ability events group these by it.
class IRemovableEvent {
public:
    virtual ~IRemovableEvent() = default;
    virtual Link<ITile> Tile() const = 0;
};

/// Lasts as long as an aura on a unit. The view fills EndAction when it first shows the event; the aura runs it when it
/// ends there.
class IEventWithEndAction {
public:
    virtual ~IEventWithEndAction() = default;
    std::function<void()> EndAction;
};

/// Shows something lasting. The view fills UndoAction when it shows the event, and clears it when the view goes; the
/// ability runs it to take the effect away.
class IUndoable {
public:
    virtual ~IUndoable() = default;
    std::function<void()> UndoAction;
    bool HasEnded = false;  // maybe before the view has shown it, which then doesn't begin the effect

    void Undo() {
        HasEnded = true;
        if (UndoAction) UndoAction();
    }
};

}  // namespace BattleLogic
