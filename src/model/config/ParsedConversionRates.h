/*
 * Holds the numbers and ids from which prices, durations and experience are worked out; the
 * working out happens elsewhere. ParsedConversionRates groups five records, one for each kind of
 * conversion. ParsedConfigFile::Check demands all five, but it doesn't look up the curve and
 * scalar ids in them.
 */
#pragma once
#include "base/fields.h"

namespace Diza {

/// What upgrading items of one rarity takes. The scalars are ids of scalar tables.
struct ParsedItemUpgradeValue {
    std::string costScalar;
    std::string durationScalar;
    std::string gearScoreScalar;
    // The base values are whole numbers under text keys, while the scalars above are named by id.
    OrderedMap<std::string, int> costBaseValue;
    OrderedMap<std::string, int> durationBaseValue;

    FIELDS(costScalar, durationScalar, gearScoreScalar, costBaseValue, durationBaseValue)
};

struct ParsedItemUpgradeConversionRates {
    // Starts at -1, so that a factor that was never set can be told from a factor of 0.
    double craftingFactor = -1;
    std::string evolutionDustCostScalarId;
    std::string evolutionDurationScalarId;
    std::string instantFinishCostCurveId;
    std::string resourceType;
    // Code that looks up a rarity has to allow for one that isn't listed.
    OrderedMap<std::string, Ptr<ParsedItemUpgradeValue>> itemValue;  // by rarity

    FIELDS(craftingFactor, evolutionDustCostScalarId, evolutionDurationScalarId, instantFinishCostCurveId, resourceType,
           itemValue)
};

struct ParsedInstantFinishConversionRates {
    std::string costCurve;

    FIELDS(costCurve)
};

struct ParsedInstantBuyConversionRates {
    // Maps a resource to the id of its curve, so each resource can have its own prices, whereas
    // instant finishing above has a single curve.
    OrderedMap<std::string, std::string> costCurves;  // by resource

    FIELDS(costCurves)
};

struct ParsedRegimentRecovery {
    OrderedMap<std::string, int> recoveryTimePerStack;  // seconds
    std::string instantFinishCostCurveId;

    FIELDS(recoveryTimePerStack, instantFinishCostCurveId)
};

struct ParsedRegimentXPConversionRate {
    double baseXpModifier = 0;
    double damageXpModifier = 0;
    double killXpModifier = 0;
    std::string xpGainCostCurveId;
    std::string xpGainByArmyScoreCostCurveId;
    // Fractions are possible here, unlike in the whole-number maps above.
    OrderedMap<std::string, double> classXpModifiers;

    FIELDS(baseXpModifier, damageXpModifier, killXpModifier, xpGainCostCurveId, xpGainByArmyScoreCostCurveId,
           classXpModifiers)
};

/// How time, resources and deeds in battle turn into prices and experience.
struct ParsedConversionRates {
    Ptr<ParsedItemUpgradeConversionRates> itemUpgrade;
    Ptr<ParsedInstantFinishConversionRates> instantFinish;
    Ptr<ParsedInstantBuyConversionRates> instantBuy;
    Ptr<ParsedRegimentRecovery> regimentRecovery;
    Ptr<ParsedRegimentXPConversionRate> regimentXp;

    FIELDS(itemUpgrade, instantFinish, instantBuy, regimentRecovery, regimentXp)
};

}  // namespace Diza
