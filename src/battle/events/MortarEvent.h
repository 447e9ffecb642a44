#pragma once
#include "battle/events/SequenceEvent.h"

namespace BattleLogic {

class UnitAttackedEvent;

struct MortarHit {
    Link<ITile> Target;
    Ptr<UnitAttackedEvent> HitUnit;  // none when the tile was empty
};

/// A mortar has fired, or waits until it is loaded again.
class MortarEvent final : public BaseEvent {
public:
    MortarEvent(BaseUnit& caster, ITile& target, Ptr<SequenceEvent> events, bool waitsForReload);

    Ptr<SequenceEvent> Events;
    Link<BaseUnit> Attacker;
    Link<ITile> Target;
    std::vector<MortarHit> Hits;  // the unit on the target first
    bool WaitsForReload;
};

}  // namespace BattleLogic
