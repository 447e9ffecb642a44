#include "features/army/grid/RegimentGridService.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/regiments/RegimentHelper.h"

namespace Diza {

RegimentPresenters RegimentGridService::GetData() {
    return RegimentHelper::SortRegiments(_viewPresenter.GetAllRegiments());
}

Ptr<RegimentGridViewData> RegimentGridDataMapper::MapData(RegimentPresenters regiments) {
    return Make<RegimentGridViewData>(std::move(regiments), RegimentGridType::Barracks,
                                      _viewPresenter.GetRegimentCollection());
}

}  // namespace Diza
