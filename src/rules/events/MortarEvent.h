#pragma once
#include "rules/events/SequenceEvent.h"

namespace BattleLogic {

class UnitAttackedEvent;

struct MortarHit {
    Link<ITile> Target;
    Ptr<UnitAttackedEvent> HitUnit;  // null if the tile was empty
};

/// A mortar has fired, or is still reloading.
class MortarEvent final : public BaseEvent {
public:
    MortarEvent(BaseUnit& caster, ITile& target, Ptr<SequenceEvent> events, bool waitsForReload);

    Ptr<SequenceEvent> Events;
    Link<BaseUnit> Attacker;
    Link<ITile> Target;
    std::vector<MortarHit> Hits;  // begins with the unit on the target tile
    bool WaitsForReload;
};

}  // namespace BattleLogic
