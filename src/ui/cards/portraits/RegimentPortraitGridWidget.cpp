#include "ui/cards/portraits/RegimentPortraitGridWidget.h"
#include "assets/IResourcesManager.h"
#include "assets/templates/UiUtils.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/presenters/regiments/RegimentHelper.h"

namespace Diza {

void RegimentPortraitGridWidget::Show(std::vector<Ptr<IRegimentPresenter>> regiments,
                                      RegimentDisplayOptions displayOptions) {
    _displayOptions = displayOptions;
    _regimentPresenters = RegimentHelper::SortRegiments(std::move(regiments));
    ScrollView->Reload(true);
}

void RegimentPortraitGridWidget::Clear() {
    _regimentPresenters.clear();
    ScrollView->Clear();
    _selectedRegimentIndex = -1;
}

void RegimentPortraitGridWidget::SelectWidgetOf(const Ptr<IRegimentPresenter>& regiment) {
    UnselectWidgets();
    _selectedRegimentIndex = IndexOf(regiment);
    if (auto* card = CardAt(_selectedRegimentIndex)) card->Select();
}

void RegimentPortraitGridWidget::UnselectWidgets() {
    if (auto* card = CardAt(std::exchange(_selectedRegimentIndex, -1))) card->Deselect();
}

void RegimentPortraitGridWidget::UpdateWidgetOf(const Ptr<IRegimentPresenter>& regiment) {
    if (auto* card = CardAt(IndexOf(regiment))) card->Refresh();
}

void RegimentPortraitGridWidget::TeleportScrollViewTo(const Ptr<IRegimentPresenter>& regiment, bool teleport) {
    if (const int index = IndexOf(regiment); index >= 0) ScrollView->ScrollToIndex(index, !teleport);
}

std::string RegimentPortraitGridWidget::GetIdForCellAtIndex(int index) { return _regimentPresenters.at(index)->Id(); }

IUITableViewCell* RegimentPortraitGridWidget::GetCellAtIndex(UIScrollTableView& scrollView, int index) {
    if (_regimentPresenters.empty()) return nullptr;
    Ref card = dynamic_cast<RegimentPortraitWidget*>(
        scrollView.DequeueCellWithReuseIdentifier(RegimentPortraitWidget::ClassReuseIdentifier));
    if (!card) card = UiUtils::ResourcesManager().GetInstance<RegimentPortraitWidget>();

    card->Show(_regimentPresenters.at(index < GetNumCells() ? index : 0), _displayOptions);
    index == _selectedRegimentIndex ? card->Select() : card->Deselect();
    card->RegisterClickObserver(*this);
    return card.Get();
}

int RegimentPortraitGridWidget::IndexOf(const Ptr<IRegimentPresenter>& regiment) const {
    const std::string id = regiment->Id();
    const auto found =
        std::ranges::find_if(_regimentPresenters, [&](const auto& listed) { return listed->Id() == id; });
    return found == _regimentPresenters.end() ? -1 : static_cast<int>(found - _regimentPresenters.begin());
}

RegimentPortraitWidget* RegimentPortraitGridWidget::CardAt(int index) const {
    return index < 0 ? nullptr : dynamic_cast<RegimentPortraitWidget*>(ScrollView->GetCellAtIndex(index));
}

}  // namespace Diza
