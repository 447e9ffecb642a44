#pragma once
#include "battle/events/SequenceEvent.h"

namespace BattleLogic {

struct IIlluminatingCascadeDefinition;

/// One unit of a cascade's chain.
struct CascadeTarget {
    Link<BaseUnit> Unit;
    bool IsFriendly;  // healed; all others are damaged
};

/// A light that has jumped along a chain of units, healing friends and hurting enemies.
class IlluminatingCascadeEvent final : public BaseEvent {
public:
    IlluminatingCascadeEvent(Ptr<const IIlluminatingCascadeDefinition> definition, BaseUnit& caster,
                             Ptr<SequenceEvent> events, std::vector<CascadeTarget> data)
        : Definition(std::move(definition)), Caster(&caster), Events(std::move(events)), Data(std::move(data)) {}

    Ptr<const IIlluminatingCascadeDefinition> Definition;
    Link<BaseUnit> Caster;
    Ptr<SequenceEvent> Events;        // each hit with its consequences is a batch of its own
    std::vector<CascadeTarget> Data;  // in the order of the chain; the caster may be the first
};

}  // namespace BattleLogic
