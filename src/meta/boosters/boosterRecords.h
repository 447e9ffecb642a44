#pragma once
#include "foundation/json/PolymorphicTypeMapper.h"

namespace Diza {

struct ParsedBoosterPrecondition : PolymorphicRecord {
    using PolymorphicType = ParsedBoosterPrecondition;
    FIELDS()
};

/// Boosts every battle type that is not listed.
struct BattleTypeBlacklistPrecondition : ParsedBoosterPrecondition {
    using PolymorphicType = BattleTypeBlacklistPrecondition;
    std::vector<std::string> blacklist;
    FIELDS_OF(ParsedBoosterPrecondition, blacklist)
};

struct BattleTypeWhitelistPrecondition : ParsedBoosterPrecondition {
    using PolymorphicType = BattleTypeWhitelistPrecondition;
    std::vector<std::string> whitelist;
    FIELDS_OF(ParsedBoosterPrecondition, whitelist)
};

/// What a booster does. The client reads only the factors; the server applies the rest.
struct ParsedBoosterFunction : PolymorphicRecord {
    using PolymorphicType = ParsedBoosterFunction;
    FIELDS()
};

/// JSON names only its subclasses.
struct FactorFunction : ParsedBoosterFunction {
    float factor = 0;
    FIELDS_OF(ParsedBoosterFunction, factor)
};

struct XpGainFactorFunction : FactorFunction {
    using PolymorphicType = XpGainFactorFunction;
    FIELDS_OF(FactorFunction)
};

struct SetFactorBoosterFunction : FactorFunction {
    using PolymorphicType = SetFactorBoosterFunction;
    FIELDS_OF(FactorFunction)
};

struct RewardsBoosterFunction : ParsedBoosterFunction {
    using PolymorphicType = RewardsBoosterFunction;
    std::vector<std::string> operand;
    FIELDS_OF(ParsedBoosterFunction, operand)
};

struct ZeroRecoveryFunction : ParsedBoosterFunction {
    using PolymorphicType = ZeroRecoveryFunction;
    FIELDS_OF(ParsedBoosterFunction)
};

struct ParsedBoosterUpdate {
    std::vector<Ptr<ParsedBoosterFunction>> boosterFunctions;
    FIELDS(boosterFunctions)
};

struct ParsedTimerActiveCondition {
    int duration = 0;  // seconds
    FIELDS(duration)
};

struct ParsedBoosterDefinition : PolymorphicRecord {
    using PolymorphicType = ParsedBoosterDefinition;

    std::string name;  // also the id of its scroll
    std::vector<std::string> triggerClassifiers;
    bool isGlobal = false;  // runs for everybody, without a scroll
    std::vector<Ptr<ParsedTimerActiveCondition>> activeConditions;
    std::vector<Ptr<ParsedBoosterPrecondition>> boosterPreconditions;
    std::vector<Ptr<ParsedBoosterUpdate>> boosterUpdates;

    FIELDS(name, triggerClassifiers, isGlobal, activeConditions, boosterPreconditions, boosterUpdates)
};

struct ParsedStaticCost {
    std::string resource;
    bool substitutable = false;
    int amount = 0;
    FIELDS(resource, substitutable, amount)
};

struct ParsedBoosterEffect {
    std::string effectType;
    FIELDS(effectType)
};

struct ParsedBoosterScroll {
    std::string id;
    std::string rarity;
    Ptr<ParsedStaticCost> cost;
    Ptr<ParsedBoosterEffect> effect;
    FIELDS(id, rarity, cost, effect)
};

}  // namespace Diza
