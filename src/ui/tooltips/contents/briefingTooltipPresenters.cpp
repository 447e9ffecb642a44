#include "ui/tooltips/contents/briefingTooltipPresenters.h"
#include "frame/naming/Localization.h"
#include "model/regiments/Regiment.h"
#include "model/state/ParsedStatefulRegiment.h"

namespace Diza {

BattleBriefingRegimentSimplePresenter::BattleBriefingRegimentSimplePresenter(const ParsedStatefulRegiment& record,
                                                                             const Regiment& definition)
    : BattleBriefingRegimentSimplePresenter(record.level, definition) {}

BattleBriefingRegimentSimplePresenter::BattleBriefingRegimentSimplePresenter(int level, const Regiment& definition)
    : _name(definition.I18nTitle()),
      _className(NamingConventions::Localization::UnitTypePlural(definition.unitType)),
      _description(definition.I18nDesc()),
      _level(level) {}

}  // namespace Diza
