#pragma once
#include "rules/events/SequenceEvent.h"

namespace BattleLogic {

struct IIlluminatingCascadeDefinition;

/// One unit in the chain of a cascade.
struct CascadeTarget {
    Link<BaseUnit> Unit;
    bool IsFriendly;  // true if the unit is healed, false if it is damaged
};

/// A light has jumped along a chain of units, healing friends and hurting enemies.
class IlluminatingCascadeEvent final : public BaseEvent {
public:
    IlluminatingCascadeEvent(Ptr<const IIlluminatingCascadeDefinition> definition, BaseUnit& caster,
                             Ptr<SequenceEvent> events, std::vector<CascadeTarget> data)
        : Definition(std::move(definition)), Caster(&caster), Events(std::move(events)), Data(std::move(data)) {}

    Ptr<const IIlluminatingCascadeDefinition> Definition;
    Link<BaseUnit> Caster;
    Ptr<SequenceEvent> Events;        // one batch for each hit and its consequences
    std::vector<CascadeTarget> Data;  // in the order of the chain, which may begin with the caster
};

}  // namespace BattleLogic
