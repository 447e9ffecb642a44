#pragma once
#include "rules/events/SequenceEvent.h"
#include "rules/logic/BaseDizaGame.h"

namespace BattleLogic {

class ExplodeEvent;

/// A turn has begun. The event holds everything that happened during the turn change.
class TurnChangedEvent final : public BaseEvent {
public:
    TurnChangedEvent(BaseDizaPlayer& player, Ptr<SequenceEvent> events);

    Link<BaseDizaPlayer> Player;
    Ptr<SequenceEvent> Events;
    std::vector<Ptr<EffectEvent>> Effects;      // the effects among Events
    std::vector<Ptr<ExplodeEvent>> Explosions;  // the explosions among Events
};

/// Makes the view look for a winner, after damage that no action has dealt.
class CheckGameEndEvent final : public BaseEvent {};

class GameEndedEvent final : public BaseEvent {
public:
    GameEndedEvent(BaseDizaPlayer& winner, GameEndReason reason) : Winner(&winner), Reason(reason) {}

    Link<BaseDizaPlayer> Winner;
    GameEndReason Reason;
};

}  // namespace BattleLogic
