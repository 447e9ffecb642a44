#include "ui/presenters/upgrades/UpgradePresenter.h"
#include "engine/storage/KeyValueStore.h"
#include "foundation/StringUtils.h"
#include "frame/naming/Localization.h"
#include "meta/presenters/CostPresenter.h"
#include "meta/presenters/matching.h"
#include "model/GameModel.h"
#include "model/config/ParsedCost.h"
#include "model/config/ParsedRegimentTemplateStats.h"
#include "model/config/armyRecords.h"
#include "model/player/IResourceController.h"
#include "model/state/playerRecords.h"
#include "ui/presenters/IPresenterSource.h"
#include "ui/presenters/stats/IAbilityPresenter.h"
#include "ui/presenters/stats/UpgradeBonusStat.h"

namespace Diza {

const ParsedRegimentUpgrade& UpgradePresenter::Config() const {
    const auto config = _model.Config().GetUpgradeConfig(_id);
    if (!config) throw GameError("the configuration has no training card \"" + _id + "\"");
    return *config;
}

const ParsedRegimentUpgradeDetails& UpgradePresenter::Details() const {
    static const ParsedRegimentUpgradeDetails none;
    return Config().details ? *Config().details : none;
}

RegimentUpgradeType UpgradePresenter::UpgradeType() const {
    return StringUtils::StringToRegimentUpgradeType(Config().upgradeType);
}

int UpgradePresenter::Amount() const {
    const auto stock = _model.User().GetUpgradeInventory(_id);
    return stock ? stock->amount : 0;
}

Ptr<IAbilityPresenter> UpgradePresenter::UnlockedAbility() const {
    const std::string& abilityId = Details().abilityId;
    if (abilityId.empty()) return nullptr;
    return _source.GetAbility(abilityId);
}

std::string UpgradePresenter::IconName() const {
    const auto ability = UnlockedAbility();
    return ability ? ability->Icon() : Config().artId;
}

std::string UpgradePresenter::Name() const {
    const auto ability = UnlockedAbility();
    return ability ? ability->Name() : NamingConventions::Localization::RegimentUpgradeTitle(_id);
}

std::string UpgradePresenter::Description() const {
    const auto ability = UnlockedAbility();
    return ability ? ability->Description() : NamingConventions::Localization::RegimentUpgradeDescription(_id);
}

std::string UpgradePresenter::Quality() const { return Config().quality; }

int UpgradePresenter::QualityLevel() const { return _model.Config().GetRarityIndex(Quality()); }

int UpgradePresenter::Duration() const { return Config().duration; }

std::optional<double> UpgradePresenter::Bonus() const {
    switch (UpgradeType()) {
    case RegimentUpgradeType::XPBonus:
        return Details().bonusFactor;
    case RegimentUpgradeType::RecoveryBonus:
        return Details().recoveryBonus;
    case RegimentUpgradeType::ResourceBonus:
        return Details().resourceBonus;
    default:
        return std::nullopt;
    }
}

UpgradeSubcategory UpgradePresenter::UpgradeSubcategory() const {
    if (UpgradeType() == RegimentUpgradeType::Ability) return UpgradeSubcategory::Ability;
    return Bonus() ? UpgradeSubcategory::Bonus : UpgradeSubcategory::Stats;
}

std::string UpgradePresenter::BonusDescription() const {
    const auto bonus = Bonus();
    return (bonus ? UpgradeBonusStat(UpgradeType(), *bonus, true) : UpgradeBonusStat::Null).Description();
}

StatPresenters UpgradePresenter::AffectedStats() const {
    StatPresenters rows;
    const auto add = [&](StatType type, double value, bool isPercentage = false) {
        rows.push_back(_source.GetStat(type, static_cast<float>(value), isPercentage));
    };
    const auto addUnlessZero = [&](StatType type, double value, bool isPercentage = false) {
        if (value != 0) add(type, value, isPercentage);
    };
    const ParsedRegimentTemplateStats stats = Details().stats ? *Details().stats : ParsedRegimentTemplateStats();

    switch (UpgradeType()) {
    case RegimentUpgradeType::GenericStack:
        add(StatType::Stacksize, Details().stackSizeIncrease);
        break;
    case RegimentUpgradeType::XPBonus:
        add(StatType::XPBonus, *Bonus(), true);
        break;
    case RegimentUpgradeType::RecoveryBonus:
        add(StatType::RecoveryBonus, *Bonus(), true);
        break;
    case RegimentUpgradeType::ResourceBonus:
        add(StatType::ResourceBonus, *Bonus(), true);
        break;
    case RegimentUpgradeType::RegimentStats:
        addUnlessZero(StatType::Hitpoints, stats.hp);
        addUnlessZero(StatType::AttackRating, stats.attackRating);
        addUnlessZero(StatType::Armor, stats.armor);
        addUnlessZero(StatType::Resistance, stats.resistance);
        addUnlessZero(StatType::MovementRange, stats.move);
        addUnlessZero(StatType::AttackRange, stats.range);
        addUnlessZero(StatType::AverageAttackPower, (stats.minA + stats.maxA) / 2);
        addUnlessZero(StatType::AbilitySlots, stats.abilitySlots);
        addUnlessZero(StatType::CriticalChance, std::max(0.0, stats.criticalChance), true);
        addUnlessZero(StatType::CriticalMultiplier, stats.criticalMultiplier, true);
        addUnlessZero(StatType::CriticalBonus, stats.criticalBonus);
        addUnlessZero(StatType::Decimate, stats.decimate, true);
        break;
    default:
        return rows;
    }
    addUnlessZero(StatType::VorgauntLevelXp, stats.xp);
    return rows;
}

CostPresenters UpgradePresenter::UseCosts() const {
    if (!_useCost) _useCost = Make<CostPresenter>(Config().cost);
    return {_useCost};
}

CostPresenters UpgradePresenter::SellRewards() const {
    if (!_revenue) _revenue = Make<CostPresenter>(Config().revenue);
    return {_revenue};
}

bool UpgradePresenter::CanAfford(bool withSubstitution) const {
    ParsedCost missing;
    int hcNecessary = 0;
    return !Config().cost || _resourceController.CanAfford(*Config().cost, withSubstitution, missing, hcNecessary);
}

CostPresenters UpgradePresenter::MissingResources() const {
    if (!_missing) {
        ParsedCost missing;
        int hcNecessary = 0;
        if (Config().cost) _resourceController.CanAfford(*Config().cost, true, missing, hcNecessary);
        _missing = Make<CostPresenter>(missing);
    }
    return {_missing};
}

bool UpgradePresenter::IsNew() const { return !engine::KeyValueStore::Has("SeenUpgrade_" + _id); }

bool UpgradePresenter::IsMatched(const Ptr<IMatchable>& another) const {
    return MatchesBy(*this, another, &UpgradePresenter::Id);
}

}  // namespace Diza
