#include "features/army/barracks/BarracksScreenView.h"
#include "engine/layout/LayoutBox.h"

namespace Diza {

const engine::Transform& BarracksScreenView::Regiment3dLocator() const {
    engine::LayoutBox::Refresh(*_regiment3dLocator);
    return _regiment3dLocator->Transform();
}

void BarracksScreenView::OnShow() {
    PageView::OnShow();
    ShowUnitStats();
    _consumableView->OnPotionSelected = [this] { OnOpenPotionPopupClick(); };
}

void BarracksScreenView::OnHide() {
    PageView::OnHide();
    _consumableView->OnPotionSelected = nullptr;
}

}  // namespace Diza
