#pragma once
#include "rules/definitions/parsers/PlayerJsonParser.h"

namespace Diza {

class ConfigModel;

/// The abilities that a regiment has at a star level. An unknown regiment has none.
struct ConfigRegimentAbilities : BattleLogic::ParsedRegimentAbilities {
    static constexpr int MaxAbilityCountPerRegiment = 2;

    ConfigRegimentAbilities(const ConfigModel& config, std::string_view regimentId, int starLevel);
};

}  // namespace Diza
