#pragma once
#include "engine/ui/UILabel.h"
#include "ui/kit/BaseView.h"
#include "ui/presenters/rewards/IRewardPresenter.h"
#include "ui/presenters/rewards/PresenterWithRewardCategory.h"
#include "ui/widgets/DizaUIWidget.h"

namespace Diza {

/// The tooltip of a possible reward, with one text and the reward's source.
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
    /// Shows a preview of forge materials.
    void SetDataContext(Ptr<IPresenterWithRewardCategory<IRewardPreviewPresenter>> context) override;
    void SetDataContext(std::string text) override;

    FIELDS_OF(DisposableView, textLabel, sourceLabel)
};

/// A tooltip whose text is defined in its layout.
class SimpleTextRewardTooltipWidget final : public DizaUIWidget {
public:
    Ref<engine::UILabel> textLabel;

    FIELDS_OF(DizaUIWidget, textLabel)
};

}  // namespace Diza
