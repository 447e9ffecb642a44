#pragma once
#include "base/fields.h"
#include "model/config/armyRecords.h"
#include "rules/definitions/parsers/RegimentsFactoryJsonParser.h"

namespace Diza {

/// What the configuration says of a regiment, whoever owns it.
struct Regiment : BattleLogic::BaseParsedRegiment {
    std::vector<std::string> possibleAbilities;  // one for each of the first two star levels
    std::vector<std::string> availableUpgradeSets;
    std::vector<Ptr<ParsedStarLevel>> promotions;
    float singleSoldierScore = 1;
    std::string shopItemId;
    int sortId = 0;
    std::string i18nDesc;
    ::Diza::UnitType unitType = ::Diza::UnitType::None;  // set from the template when the regiments are loaded

    FIELDS_OF(BattleLogic::BaseParsedRegiment, possibleAbilities, availableUpgradeSets, promotions, singleSoldierScore,
              shopItemId, sortId, i18nDesc, unitType)

    const std::string& I18nTitle() const { return i18nTitle; }
    const std::string& I18nDesc() const { return i18nDesc; }
};

struct ParsedRegimentExtensions {
    /// The name of the portrait icon, which is the same for friend and enemy.
    static std::string PortraitFileName(const Regiment& regiment, bool isEnemy);
};

}  // namespace Diza
