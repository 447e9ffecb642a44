#include "features/army/grid/RegimentGridView.h"
#include "app/composition/MainGameInstaller.h"
#include "features/army/widgets/displayOptions.h"
#include "features/shop/pages/PageScreen.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/tooltips/AutoFitTooltipManager.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

void RegimentGridView::ShowRegiments(const std::vector<Ptr<IRegimentPresenter>>& regiments) {
    const RegimentDisplayOptions options{.ShowShardProgress = true,
                                         .ImprovementType =
                                             RegimentImprovementType::Item | RegimentImprovementType::Promotion};
    const auto tooltips = MainGameInstaller::Resolve<Ptr<IAutoFitTooltipManager>>();
    ResizeCells(_portraitWidgets, regiments.size(), _grid->Object());
    for (size_t i = 0; i < regiments.size(); ++i) {
        _portraitWidgets[i]->Init(OnRegimentClick);
        _portraitWidgets[i]->Show(regiments[i], options, tooltips);
    }
    _grid->Reposition();
}

void RegimentGridView::UpdateRecoverAllButton(const Ptr<ICostPresenter>& cost) {
    const bool isNeeded = cost && !cost->CostsZero();
    SetActiveOf(_recoverAll, isNeeded);
    if (!isNeeded) return;
    _recoverAll->SetCostPresenter(cost, false);
    _recoverAll->Label->SetText(Localized("Barracks_RecoverAll"));
    _recoverAll->Button->clicks.Replace(this, &RegimentGridView::OnRecoverAllClicked);
}

}  // namespace Diza
