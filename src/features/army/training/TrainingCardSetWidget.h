#pragma once
#include "engine/scene/Routine.h"
#include "engine/ui/UIButton.h"
#include "engine/ui/UIGrid.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "features/army/widgets/TrainingCardPortraitWidget.h"
#include "features/army/widgets/stats/RegimentStatWidget.h"
#include "ui/Callback.h"
#include "ui/presenters/stats/IStatPresenter.h"
#include "ui/presenters/upgrades/IRegimentUpgradeSetPresenter.h"
#include "ui/widgets/DizaUIWidget.h"

namespace Diza {

/// One set of training cards: its bonus, a slot for each card, and the button that claims the bonus.
class TrainingCardSetWidget final : public DizaUIWidget {
public:
    std::function<void(Ptr<IRegimentUpgradeSetItemPresenter>)> OnSlotSelected;
    Callback OnFinishSet;

    /// An open set starts unfolded.
    void Show(Ptr<IRegimentUpgradeSetPresenter> set);
    void OnToggleExpand() { SetExpandedState(!Content->IsActive()); }
    void OnClaimedClicked() { CallIfSet(OnFinishSet); }

    FIELDS_OF(DizaUIWidget, TitleLabel, RequirementLabel, stateSprite, CompletionBonusStatWidget, TrainingCardsGrid,
              Content, ClaimableState)
    ACTIONS(OnToggleExpand, OnClaimedClicked)

private:
    void OnSlotClicked(TrainingCardPortraitWidget& card);
    void SetExpandedState(bool isExpanded);

    Ref<engine::UILabel> TitleLabel, RequirementLabel;
    Ref<engine::UISprite> stateSprite;
    Ref<RegimentStatWidget> CompletionBonusStatWidget;
    Ref<engine::UIGrid> TrainingCardsGrid;
    Ref<engine::SceneObject> Content;
    Ref<engine::UIButton> ClaimableState;
    Ptr<IRegimentUpgradeSetPresenter> _set;
    std::vector<Ref<TrainingCardPortraitWidget>> _slots;
};

/// The statistic that completing the set raises; none when its bonus raises none.
Ptr<IStatPresenter> CompletionBonusOf(const IRegimentUpgradeSetPresenter& set);

}  // namespace Diza
