#include "features/forge/smithy/ForgeOverviewView.h"
#include "features/forge/equipment/EquipmentViewDataMapper.h"
#include "features/forge/smithy/ForgeMediator.h"
#include "frame/composition/MainGameInstaller.h"
#include "model/items/EquipmentItemFactory.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"

namespace Diza {

void ForgeRegimentRow::Show(const Ptr<IRegimentPresenter>& regiment) {
    _portrait->SetSpriteName(regiment->PortraitIcon());
    _name->SetText(Localized(regiment->Name()));
    for (const Slot slot : EquipmentSlots) {
        EquipmentView& piece = *_pieces.at(static_cast<size_t>(slot));
        piece.SetDataContext(MainGameInstaller::Resolve<EquipmentViewDataMapper>().MapCurrent(regiment->Id(), slot));
        piece.OnSelected = [regiment, slot] {
            MainGameInstaller::Resolve<ForgeMediator>().OpenFromOverview(regiment, slot);
        };
    }
}

void ForgeOverviewView::Refresh() {
    const auto regiments = MetaGameInstaller::Resolve<IViewPresenter>().GetUnlockedPlayerRegiments();
    ResizeCells(_rows, regiments.size(), _grid->Object());
    for (size_t i = 0; i < regiments.size(); ++i) _rows[i]->Show(regiments[i]);
    _grid->Reposition();
}

}  // namespace Diza
