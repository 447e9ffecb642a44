#pragma once
#include "base/numbers.h"
#include "rules/logic/units/Stats.h"

namespace BattleLogic {

/// Weakens the hits on all units of a line after the first one.
class PiercingModifier final : public StatsDecorator {
public:
    PiercingModifier(Ptr<const IStats> internalStats, float modifier)
        : StatsDecorator(std::move(internalStats)), _modifier(modifier) {}

    int32_t DamageMin() const override { return Scaled(internalStats->DamageMin()); }
    int32_t DamageMax() const override { return Scaled(internalStats->DamageMax()); }

private:
    int32_t Scaled(int32_t damage) const {
        const float scaled = _modifier * static_cast<float>(damage);
        return Truncate(scaled);
    }

    const float _modifier;
};

}  // namespace BattleLogic
