#pragma once
#include "foundation/json/PolymorphicTypeMapper.h"

namespace Diza {

struct ParsedBoosterPrecondition : PolymorphicRecord {
    using PolymorphicType = ParsedBoosterPrecondition;
    FIELDS()
};

/// The booster applies to all battle types that aren't listed.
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

/// The effect of a booster. The client reads only factors; the server applies all other effects.
struct ParsedBoosterFunction : PolymorphicRecord {
    using PolymorphicType = ParsedBoosterFunction;
    FIELDS()
};

/// The base of functions with a factor. It never appears in JSON itself.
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
    int duration = 0;  // in seconds
    FIELDS(duration)
};

struct ParsedBoosterDefinition : PolymorphicRecord {
    using PolymorphicType = ParsedBoosterDefinition;

    std::string name;  // also the id of its scroll
    std::vector<std::string> triggerClassifiers;
    bool isGlobal = false;  // runs for all players, without a scroll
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
