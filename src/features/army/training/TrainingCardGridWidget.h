#pragma once
#include "features/army/training/TrainingCardSetWidget.h"
#include "frame/Callback.h"
#include "ui/table/UIScrollTableView.h"

namespace Diza {

class IViewPresenter;

enum class SetCellReloadReason { UpgradeStarted, UpgradeFinished, Other };

/// Fills a table view with a regiment's sets of training cards, and remembers which of them are expanded.
class TrainingCardGridWidget final : public AUITableViewCellSource {
public:
    using Set = TrainingCardSetWidget::Set;
    using SetItem = TrainingCardSetWidget::SetItem;

    std::function<void(Set, SetItem)> OnUpgradeSelected;
    std::function<void(Set)> OnFinishUpgradeSet;

    /// Claimable sets come first, followed by the open, the locked and the finished ones. Open sets are expanded at
    /// first. Without `resetPosition`, sets that are as before stay as the player has unfolded and scrolled them.
    void Show(Ptr<IRegimentPresenter> regiment, bool resetPosition);
    void ReloadSetStates() { scrollView->Reload(true); }
    void ReloadSetOfItem(const SetItem& item, SetCellReloadReason reason);
    /// Scrolls to the set that most needs the player's attention, if there is one.
    void ScrollToFirstGreenDot();

    int GetNumCells() override { return static_cast<int>(_sortedUpgradeSets.size()); }
    float GetHeightForCellAtIndex(int index) override;
    IUITableViewCell* GetCellAtIndex(UIScrollTableView& table, int index) override;

    FIELDS_OF(AUITableViewCellSource, scrollView, cellTemplate, cellPadding)

private:
    struct Progress {
        std::string id;
        UpgradeSetState state;
        bool isClaimable;

        bool operator==(const Progress&) const = default;
    };

    void ReloadCards(bool keepPosition);
    Ref<TrainingCardSetWidget> CreateCell();
    void Fill(TrainingCardSetWidget& cell, int index);
    void AnimateHeightOf(int index);

    engine::Service<IViewPresenter> _presenter{this};
    Ref<UIScrollTableView> scrollView;
    Ref<TrainingCardSetWidget> cellTemplate;
    int cellPadding = 0;

    Ptr<IRegimentPresenter> _regiment;
    std::vector<Set> _sortedUpgradeSets;
    std::vector<Progress> _shownProgress;  // one for each set, like the next
    std::vector<bool> _expandedState;
    bool _currentlyReloadingContent = false;
    std::vector<Callback> _queuedActionsForAfterReloading;
};

}  // namespace Diza
