#pragma once
#include "ui/presenters/stats/IStatPresenter.h"

namespace Diza {

/// One statistic of a piece of equipment, as views show it.
struct EquipmentStatViewData {
    StatType Type{};
    std::string Name;  // a finished text
    std::string IconName;
    int Value = 0;  // in percent for a percentage
    int ValueChange = 0;

    bool operator==(const EquipmentStatViewData&) const = default;
};

}  // namespace Diza
