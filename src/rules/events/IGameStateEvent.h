#pragma once
#include "base/Ptr.h"
#include "rules/logic/board/Tile.h"

namespace BattleLogic {

/// Something that has happened in a battle. Events are plain records that must not change after they were emitted,
/// because they are shared. Tables elsewhere map their classes to the code that shows, logs or tracks them.
class IGameStateEvent {
public:
    virtual ~IGameStateEvent() = default;
};

class BaseEvent : public IGameStateEvent {};

/// An event of a turn change. All of them are shown at the same time.
class EffectEvent : public BaseEvent {};

/// An event that concerns one tile. Ability events group these events by their tile.
class IRemovableEvent {
public:
    virtual ~IRemovableEvent() = default;
    virtual Link<ITile> Tile() const = 0;
};

/// An event that lasts as long as an aura covers a unit. The view sets EndAction when it first shows the event, and the
/// aura calls it when it no longer covers the unit.
class IEventWithEndAction {
public:
    virtual ~IEventWithEndAction() = default;
    std::function<void()> EndAction;
};

/// An event with a lasting effect. The view sets UndoAction when it shows the event, and clears it when the view is
/// destroyed. The ability calls Undo to remove the effect.
class IUndoable {
public:
    virtual ~IUndoable() = default;
    std::function<void()> UndoAction;
    bool HasEnded = false;  // may be set before the view shows the event; the view then shows no effect

    void Undo() {
        HasEnded = true;
        if (UndoAction) UndoAction();
    }
};

}  // namespace BattleLogic
