#pragma once
#include "engine/scene/Routine.h"
#include "engine/ui/UIGrid.h"
#include "features/army/widgets/portraits/RegimentGridPortraitWidget.h"
#include "features/shop/pages/PageView.h"
#include "ui/Callback.h"
#include "ui/popups/popupRequests.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/presenters/resources/ICostPresenter.h"
#include "ui/widgets/cost/ButtonWithCostWidget.h"

namespace Diza {

/// The army camp: every regiment of the game, and the button that heals them all.
class RegimentGridView final : public PageView {
public:
    RegimentCallback OnRegimentClick;
    Callback OnRecoverAllClick;

    void ShowRegiments(const std::vector<Ptr<IRegimentPresenter>>& regiments);
    /// The button is hidden while there is nothing to pay.
    void UpdateRecoverAllButton(const Ptr<ICostPresenter>& cost);

    FIELDS_OF(PageView, _grid, _recoverAll)

private:
    void OnRecoverAllClicked() { CallIfSet(OnRecoverAllClick); }

    Ref<engine::UIGrid> _grid;
    Ref<ButtonWithCostWidget> _recoverAll;
    std::vector<Ref<RegimentGridPortraitWidget>> _portraitWidgets;
};

}  // namespace Diza
