#pragma once
#include "base/fields.h"
#include "foundation/json/PolymorphicTypeMapper.h"

namespace Diza {

struct ParsedBoosterDefinition;

/// What a running booster has changed.
struct ParsedActiveBoosterEffect : PolymorphicRecord {
    using PolymorphicType = ParsedActiveBoosterEffect;
    FIELDS()
};

struct BoosterEffectAny : ParsedActiveBoosterEffect {
    using PolymorphicType = BoosterEffectAny;
    FIELDS_OF(ParsedActiveBoosterEffect)
};

struct BoosterEffectDouble : ParsedActiveBoosterEffect {
    using PolymorphicType = BoosterEffectDouble;

    double originalValue = 0;
    double afterUpdates = 0;

    FIELDS_OF(ParsedActiveBoosterEffect, originalValue, afterUpdates)
};

struct BoosterEffectStringList : ParsedActiveBoosterEffect {
    using PolymorphicType = BoosterEffectStringList;

    std::vector<std::string> originalValue;
    std::vector<std::string> afterUpdates;

    FIELDS_OF(ParsedActiveBoosterEffect, originalValue, afterUpdates)
};

struct ParsedActiveBoosterCondition {
    int expiresAt = 0;

    FIELDS(expiresAt)
};

/// A booster that runs until the first of its conditions expires.
struct ParsedActiveBooster {
    std::string boosterName;
    std::vector<Ptr<ParsedActiveBoosterCondition>> activeConditions;
    Ptr<ParsedActiveBoosterEffect> boosterEffect;
    Ptr<ParsedBoosterDefinition> boosterDefinition;

    FIELDS(boosterName, activeConditions, boosterEffect, boosterDefinition)
};

struct ParsedBoosterData {
    std::vector<Ptr<ParsedActiveBooster>> activeBoosters;

    FIELDS(activeBoosters)
};

}  // namespace Diza

// Instantiated only in describedState.cpp.
extern template const base::Kind& base::KindOf<Diza::ParsedBoosterData>();
