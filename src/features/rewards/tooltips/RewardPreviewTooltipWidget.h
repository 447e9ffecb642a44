#pragma once
#include "engine/ui/UILabel.h"
#include "ui/kit/BaseView.h"
#include "ui/presenters/rewards/IRewardPresenter.h"
#include "ui/share/PresenterWithRewardCategory.h"
#include "ui/widgets/DizaUIWidget.h"

namespace Diza {

/// The tooltip of what may be won: one text, and its source.
class RewardPreviewTooltipWidget final : public DisposableView,
                                         public IBaseView<Ptr<IItemAndTrainingCardRarities>>,
                                         public IBaseView<Ptr<IPresenterWithRewardCategory<IRewardPreviewPresenter>>>,
                                         public IBaseView<std::string> {
public:
    Ref<engine::UILabel> textLabel, sourceLabel;

    void SetSource(const std::string& category);
    void SetText(std::string text) { textLabel->SetText(std::move(text)); }
    void ShowRarityRange(RarityPresenters itemRarities, const RarityPresenters& upgradeRarities);

    void SetDataContext(Ptr<IItemAndTrainingCardRarities> rarities) override;
    /// A preview of forge materials.
    void SetDataContext(Ptr<IPresenterWithRewardCategory<IRewardPreviewPresenter>> context) override;
    void SetDataContext(std::string text) override;

    FIELDS_OF(DisposableView, textLabel, sourceLabel)
};

/// A tooltip whose text stands in its layout.
class SimpleTextRewardTooltipWidget final : public DizaUIWidget {
public:
    Ref<engine::UILabel> textLabel;

    FIELDS_OF(DizaUIWidget, textLabel)
};

}  // namespace Diza
