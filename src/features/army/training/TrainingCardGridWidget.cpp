#include "features/army/training/TrainingCardGridWidget.h"
#include "assets/IResourcesManager.h"
#include "assets/templates/UiUtils.h"
#include "model/stats/ModifiedUnitStats.h"
#include "model/upgrades/StatefulRegimentUpgradeSet.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"

namespace Diza {

void TrainingCardGridWidget::Show(Ptr<IRegimentPresenter> regiment, bool resetPosition) {
    _regiment = std::move(regiment);
    _sortedUpgradeSets = _regiment->UpgradeSets();
    const auto order = [](const Set& set) { return std::tuple(!set->IsClaimable(), set->State(), set->SortId()); };
    StableSort(_sortedUpgradeSets, [&](const Set& a, const Set& b) { return order(a) < order(b); });
    const std::vector<Progress> before = std::exchange(_shownProgress, {});
    for (const Set& set : _sortedUpgradeSets) _shownProgress.push_back({set->Id(), set->State(), set->IsClaimable()});
    if (!resetPosition && _shownProgress == before) return ReloadCards(true);
    _expandedState.clear();
    for (const Set& set : _sortedUpgradeSets) _expandedState.push_back(set->State() == UpgradeSetState::Open);
    ReloadCards(false);
}

void TrainingCardGridWidget::ReloadCards(bool keepPosition) {
    {
        _currentlyReloadingContent = true;
        const Scope done([this] { _currentlyReloadingContent = false; });
        scrollView->StopAllRoutines();  // A cell that is still folding shows another set now.
        scrollView->Reload(keepPosition);
    }
    if (!keepPosition) ScrollToFirstGreenDot();
    for (const Callback& action : std::exchange(_queuedActionsForAfterReloading, {})) action();
}

void TrainingCardGridWidget::ScrollToFirstGreenDot() {
    const auto& sets = _sortedUpgradeSets;
    auto target =
        std::ranges::find_if(sets, [](const Set& set) { return set->IsClaimable() || set->HasAvailableUpgrades(); });
    const auto running = std::ranges::find_if(sets, [](const Set& set) { return set->HasUpgradeRunning(); });
    if (running != sets.end() && (target == sets.end() || !(*target)->IsClaimable())) target = running;
    if (target != sets.end()) scrollView->ScrollToIndex(static_cast<int>(target - sets.begin()), true);
}

void TrainingCardGridWidget::ReloadSetOfItem(const SetItem& item, SetCellReloadReason reason) {
    if (_currentlyReloadingContent)
        return _queuedActionsForAfterReloading.push_back([this, item, reason] { ReloadSetOfItem(item, reason); });
    for (int index = 0; index < GetNumCells(); ++index) {
        auto* cell = dynamic_cast<TrainingCardSetWidget*>(scrollView->GetCellAtIndex(index));
        if (!cell || _sortedUpgradeSets[index]->Id() != item->UpgradeSetId()) continue;
        Fill(*cell, index);
        if (reason == SetCellReloadReason::UpgradeFinished) cell->ShowUpgradeFinishedAnimation(*item);
        AnimateHeightOf(index);
    }
}

float TrainingCardGridWidget::GetHeightForCellAtIndex(int index) {
    const int size = _expandedState.at(index) ? cellTemplate->ExpandedSizeFor(*_sortedUpgradeSets[index]) - 5
                                              : cellTemplate->CollapsedSize;
    return static_cast<float>(size + cellPadding);
}

void TrainingCardGridWidget::AnimateHeightOf(int index) {
    scrollView->AnimateCellSizeChanged(index, GetHeightForCellAtIndex(index), 0.3f);
}

IUITableViewCell* TrainingCardGridWidget::GetCellAtIndex(UIScrollTableView& table, int index) {
    if (_sortedUpgradeSets.empty()) return nullptr;
    Ref cell = dynamic_cast<TrainingCardSetWidget*>(
        table.DequeueCellWithReuseIdentifier(TrainingCardSetWidget::ClassReuseIdentifier));
    if (!cell) cell = CreateCell();
    Fill(*cell, index < GetNumCells() ? index : 0);
    return cell.Get();
}

Ref<TrainingCardSetWidget> TrainingCardGridWidget::CreateCell() {
    const auto cell = UiUtils::ResourcesManager().InstantiateUIWidget<TrainingCardSetWidget>(cellTemplate);
    cell->Init(*_presenter);
    cell->OnUpgradeSelected = [this](Set set, SetItem item) { CallIfSet(OnUpgradeSelected, set, item); };
    cell->OnFinishUpgradeSet = [this](Set set) { CallIfSet(OnFinishUpgradeSet, set); };
    cell->OnExpandedChanged = [this](int index, bool isExpanded, bool animated) {
        _expandedState.at(index) = isExpanded;
        if (animated) AnimateHeightOf(index);
    };
    return cell;
}

void TrainingCardGridWidget::Fill(TrainingCardSetWidget& cell, int index) {
    cell.Show(_sortedUpgradeSets.at(index), index, _regiment);
    cell.SetExpandedState(_expandedState[index], false);
}

}  // namespace Diza
