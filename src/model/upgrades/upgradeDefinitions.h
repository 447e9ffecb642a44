#pragma once
#include "base/OrderedMap.h"
#include "foundation/enumerations.h"
#include "model/stats/UnitStats.h"

namespace Diza {

class StatefulRegiment;
struct ParsedRegimentPromotion;
struct ParsedRegimentUpgrade;
struct ParsedRegimentUpgradeDetails;
struct ParsedRegimentUpgradePreconditions;
struct ParsedRegimentUpgradeSets;

/// What an upgrade gives. The upgrade's type says which of the fields applies.
struct RegimentUpgradeDetails {
    explicit RegimentUpgradeDetails(const ParsedRegimentUpgradeDetails& record);

    int IncreaseStackSize = 0;
    Ptr<UnitStats> Stats;  // without stack size and lightning values
    std::string AbilityId;
    std::string ResourceType;
    double ResourceBonus = 0;
    double RecoveryBonus = 0;
    double XPBonus = 0;
};

/// An upgrade card with its texts resolved to types.
struct RegimentUpgradeStats {
    std::string Id;
    RegimentUpgradeType UpgradeType = RegimentUpgradeType::None;
    std::string Name;
    int Duration = -1;  // seconds
    UnitType RegimentClass = UnitType::None;
    std::string Quality;
    std::string ArtId;
    std::vector<std::string> Tags;
    OrderedMap<std::string, int> Costs;  // by resource
    OrderedMap<std::string, int> Revenue;
    Ptr<RegimentUpgradeDetails> Details;

    void LoadFromConfig(const ParsedRegimentUpgrade& record);
    void ApplyToRegiment(StatefulRegiment& regiment) const;
    /// Adds the upgrade's statistics, whatever its type is.
    void Apply(UnitStats& stats) const { stats.ApplyStatChange(*Details->Stats); }
    /// Returns true until the player has seen the card.
    bool IsNew() const;
    size_t GetHashCode() const;
};

struct RegimentUpgradePreconditions {
    RegimentUpgradePreconditions() = default;
    explicit RegimentUpgradePreconditions(const ParsedRegimentUpgradePreconditions& record);

    int Level = -1;
};

/// An upgrade set as the configuration defines it.
struct RegimentUpgradeSet {
    std::string id;
    int requiredLevel = -1;
    std::vector<std::string> upgradeIds;
    std::vector<std::string> completionBonus;
    int sortId = 0;

    void LoadFromConfig(const ParsedRegimentUpgradeSets& record);
};

struct RegimentPromotion {
    std::string Id;
    std::string FormationSize;
    std::vector<std::string> AppliedUpgrades;
    std::vector<std::string> BonusUpgrades;

    void LoadFromConfig(const ParsedRegimentPromotion& record);
    bool Validate(const StatefulRegiment&) const { return true; }
};

}  // namespace Diza
