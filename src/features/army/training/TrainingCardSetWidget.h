#pragma once
#include "engine/ui/UIGrid.h"
#include "features/army/training/TrainingCardSetItemWidget.h"
#include "ui/cards/stats/RegimentStatWidget.h"
#include "ui/presenters/upgrades/IRegimentUpgradeSetPresenter.h"
#include "ui/table/IUITableViewCell.h"

namespace Diza {

/// One set of training cards as a cell that can be folded. It shows the set's bonus, a slot for each card, and the
/// button that claims the bonus.
class TrainingCardSetWidget final : public UIWidget<TrainingCardSetWidget>,
                                    public IUITableViewCell,
                                    public IWidgetClickObserver<TrainingCardSetItemWidget> {
public:
    using Set = Ptr<IRegimentUpgradeSetPresenter>;
    using SetItem = Ptr<IRegimentUpgradeSetItemPresenter>;

    static constexpr const char* ClassReuseIdentifier = "TrainingCardSetCell";

    std::function<void(Set, SetItem)> OnUpgradeSelected;
    std::function<void(Set)> OnFinishUpgradeSet;
    std::function<void(int index, bool isExpanded, bool animated)> OnExpandedChanged;

    int CollapsedSize = 0, ExpandedSize = 0, ExpandedWithRequirementSize = 0, ClaimableSize = 0;

    /// Returns which of the three expanded heights this set needs.
    int ExpandedSizeFor(const IRegimentUpgradeSetPresenter& set) const;

    void Init(IViewPresenter& presenter);
    /// SetExpandedState must be called afterwards.
    void Show(Set set, int index, Ptr<IRegimentPresenter> regiment);
    void SetExpandedState(bool isExpanded, bool animated);
    void ShowUpgradeFinishedAnimation(const IRegimentUpgradeSetItemPresenter& item);

    void OnToggleExpand() { SetExpandedState(!_isExpanded, true); }
    void OnClaimedClicked();
    using UIWidget::HandleOnClicked;
    void HandleOnClicked(TrainingCardSetItemWidget& slot) override;

    std::string ReuseIdentifier() const override { return ClassReuseIdentifier; }
    engine::UIWidget* Widget() const override { return Get<engine::UIWidget>(); }

    FIELDS_OF(DizaUIWidget, CollapsedSize, ExpandedSize, ExpandedWithRequirementSize, ClaimableSize, TrainingCardsGrid,
              stateSprite, RequirementLabel, CompletionBonusStatWidget, TitleLabel, ExpandableContent, Content,
              FoldableArrow, ClaimableState)
    ACTIONS(OnToggleExpand, OnClaimedClicked)

private:
    void CreateSlots();
    void DisposeSlots();
    void FoldGround(bool animated);

    Ref<engine::UIGrid> TrainingCardsGrid;
    Ref<engine::UISprite> stateSprite, FoldableArrow;
    Ref<engine::UILabel> TitleLabel, RequirementLabel;
    Ref<RegimentStatWidget> CompletionBonusStatWidget;
    Ref<engine::UIWidget> ExpandableContent;  // its tweens fold the cell
    Ref<engine::SceneObject> Content, ClaimableState;

    Ref<IViewPresenter> _presenter;
    Set _set;
    Ptr<IRegimentPresenter> _regiment;
    int _index = 0;
    std::vector<Ref<TrainingCardSetItemWidget>> _slots;
    bool _isExpanded = true;
    bool _isInited = false;
    bool _hasBonus = false;
};

/// Returns the last statistic that completing the set raises, or null when its bonus raises none.
Ptr<IStatPresenter> CompletionBonusOf(const IRegimentUpgradeSetPresenter& set);

}  // namespace Diza
