#pragma once
#include "battle/events/SequenceEvent.h"
#include "battle/logic/BaseDizaGame.h"

namespace BattleLogic {

class ExplodeEvent;

/// A turn begins; everything that happened while it changed is inside.
class TurnChangedEvent final : public BaseEvent {
public:
    TurnChangedEvent(BaseDizaPlayer& player, Ptr<SequenceEvent> events);

    Link<BaseDizaPlayer> Player;
    Ptr<SequenceEvent> Events;
    std::vector<Ptr<EffectEvent>> Effects;      // picked out of Events
    std::vector<Ptr<ExplodeEvent>> Explosions;  // likewise
};

/// The view looks for a winner, after damage that no action has dealt.
class CheckGameEndEvent final : public BaseEvent {};

class GameEndedEvent final : public BaseEvent {
public:
    GameEndedEvent(BaseDizaPlayer& winner, GameEndReason reason) : Winner(&winner), Reason(reason) {}

    Link<BaseDizaPlayer> Winner;
    GameEndReason Reason;
};

}  // namespace BattleLogic
