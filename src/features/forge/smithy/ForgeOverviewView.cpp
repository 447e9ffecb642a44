#include "features/forge/smithy/ForgeOverviewView.h"
#include "features/forge/equipment/EquipmentViewDataMapper.h"
#include "features/forge/smithy/ForgeMediator.h"
#include "frame/Follow.h"
#include "model/items/EquipmentItemFactory.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"

namespace Diza {

void ForgeRegimentRow::Show(const Ptr<IRegimentPresenter>& regiment) {
    _portrait->SetSpriteName(regiment->PortraitIcon());
    _name->SetText(Localized(regiment->Name()));
    for (const Slot slot : EquipmentSlots)
        _pieces.at(static_cast<size_t>(slot))->OnSelected = [this, regiment, slot] {
            _forge->OpenFromOverview(regiment, slot);
        };
    _followed = Follow(
        this, [this, id = regiment->Id()] { return _equipment->MapAll(id); },
        [this](const std::vector<EquipmentViewData>& pieces) {
            for (size_t i = 0; i < pieces.size(); ++i) _pieces.at(i)->SetDataContext(pieces[i]);
        });
}

void ForgeOverviewView::Refresh() {
    const auto shown = [this] {
        std::vector<std::pair<std::string, std::string>> regiments;
        for (const auto& regiment : _presenter->GetUnlockedPlayerRegiments())
            regiments.emplace_back(regiment->Id(), regiment->PortraitIcon());
        return regiments;
    };
    _followed = Follow(this, shown, &ForgeOverviewView::ShowRegiments);
}

void ForgeOverviewView::ShowRegiments() {
    const auto regiments = _presenter->GetUnlockedPlayerRegiments();
    ResizeCells(_rows, regiments.size(), _grid->Object());
    for (size_t i = 0; i < regiments.size(); ++i) _rows[i]->Show(regiments[i]);
    _grid->Reposition();
}

}  // namespace Diza
