#include "ui/presenters/stats/DecimatePresenter.h"
#include "base/text.h"
#include "foundation/StringUtils.h"
#include "frame/naming/Assets.h"
#include "frame/naming/Localization.h"
#include "rules/logic/damage/CounterTable.h"

namespace Diza {
namespace {

struct ClassOfType {
    UnitType type;
    BattleLogic::UnitClass unitClass;
};

// Types that are not listed belong to the first class.
constexpr ClassOfType ClassesOfTypes[] = {
    {UnitType::Guardian, BattleLogic::UnitClass::Guardian},
    {UnitType::Ranged, BattleLogic::UnitClass::Archer},
    {UnitType::LightCavalry, BattleLogic::UnitClass::LightCavalry},
    {UnitType::Mage, BattleLogic::UnitClass::Mage},
    {UnitType::Pike, BattleLogic::UnitClass::Pike},
    {UnitType::Boss, BattleLogic::UnitClass::Boss},
};

template <class Key>
const ClassOfType& ClassRow(Key ClassOfType::*member, Key key) {
    const auto row = std::ranges::find(ClassesOfTypes, key, member);
    return row != std::end(ClassesOfTypes) ? *row : ClassesOfTypes[0];
}

}  // namespace

std::vector<Ptr<IDecimatePresenter>> DecimatePresenter::TargetsOf(::Diza::UnitType unitType) {
    std::vector<Ptr<IDecimatePresenter>> targets;
    for (const auto countered :
         BattleLogic::CounterTable::CounterList(ClassRow(&ClassOfType::type, unitType).unitClass))
        targets.push_back(Make<DecimatePresenter>(ClassRow(&ClassOfType::unitClass, countered).type));
    return targets;
}

std::string DecimatePresenter::NamesOfTargets(::Diza::UnitType unitType) {
    std::vector<std::string> names;
    for (const auto& target : TargetsOf(unitType))
        names.push_back(
            StringUtils::GetLocalizedString(NamingConventions::Localization::UnitTypePlural(target->UnitType())));
    return Join(names, ", ");
}

std::string DecimatePresenter::IconName() const { return NamingConventions::Assets::ClassIcon(_unitType); }

}  // namespace Diza
