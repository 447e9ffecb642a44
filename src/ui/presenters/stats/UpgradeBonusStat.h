#pragma once
#include "foundation/enumerations.h"
#include <string>

namespace Diza {

/// The bonus of a training card that changes no statistic: more experience, faster recovery, more loot.
class UpgradeBonusStat {
public:
    /// No bonus.
    static const UpgradeBonusStat Null;

    UpgradeBonusStat() = default;
    UpgradeBonusStat(RegimentUpgradeType type, double value, bool isPercentage)
        : _type(type), _value(value), _isPercentage(isPercentage) {}

    RegimentUpgradeType Type() const { return _type; }
    bool IsPercentage() const { return _isPercentage; }
    int Value() const;
    std::string StringValue() const { return std::to_string(Value()) + (_isPercentage ? "%" : ""); }
    /// In green; empty when there is no bonus.
    std::string Description() const;

private:
    RegimentUpgradeType _type = RegimentUpgradeType::None;
    double _value = 0;
    bool _isPercentage = false;
};

inline constexpr UpgradeBonusStat UpgradeBonusStat::Null;

}  // namespace Diza
