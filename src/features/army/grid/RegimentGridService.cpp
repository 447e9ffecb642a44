#include "features/army/grid/RegimentGridService.h"
#include "features/army/helpers/RegimentHelper.h"
#include "ui/presenters/IViewPresenter.h"

namespace Diza {

RegimentPresenters RegimentGridService::GetData() {
    return RegimentHelper::SortRegiments(_viewPresenter.GetAllRegiments());
}

Ptr<RegimentGridViewData> RegimentGridDataMapper::MapData(RegimentPresenters regiments) {
    return Make<RegimentGridViewData>(std::move(regiments), RegimentGridType::Barracks,
                                      _viewPresenter.GetRegimentCollection());
}

}  // namespace Diza
