#include "ui/tooltips/contents/enemyTooltipPresenters.h"
#include "model/regiments/Regiment.h"
#include "model/state/PVSEMetaDataBattle.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"

namespace Diza {

std::string BattleBriefingRegimentPresenter::ClassIcon() const { return _regiment->ClassIcon(); }
std::string BattleBriefingRegimentPresenter::Name() const { return _regiment->Name(); }
std::string BattleBriefingRegimentPresenter::ClassName() const { return _regiment->ClassName(); }
int BattleBriefingRegimentPresenter::Level() const { return _regiment->Level(); }
std::string BattleBriefingRegimentPresenter::Description() const { return _regiment->Description(); }

BattleBriefingRegimentPreviewPresenter::BattleBriefingRegimentPreviewPresenter(const PVSEMissionRegiment& entry,
                                                                               const Regiment& definition)
    : BattleBriefingRegimentSimplePresenter(entry.level, definition) {}

}  // namespace Diza
