#pragma once
#include "features/army/training/TrainingCardGridWidget.h"
#include "features/army/training/TrainingUnitScreen.h"
#include "features/forge/paragon/ConsumableView.h"
#include "ui/pages/PageView.h"

namespace Diza {

/// The player's regiments and the statistics of the selected one, beside its sets of training cards.
class DrillSergeantScreenView final : public PageView {
public:
    Ref<TrainingUnitScreenView> UnitInspection;
    Ref<TrainingCardGridWidget> UpgradeCardSets;
    Ref<engine::Tween> BuildUpTween, BuildDownTween;
    Callback OnOpenConsumablePopup;

    ConsumableView& Consumables() const { return *_consumableView; }

    FIELDS_OF(PageView, UnitInspection, UpgradeCardSets, BuildUpTween, BuildDownTween, _consumableView)

private:
    void OnShow() override {
        _consumableView->OnPotionSelected = OnOpenConsumablePopup;
        PageView::OnShow();
    }
    void OnHide() override {
        PageView::OnHide();
        _consumableView->OnPotionSelected = nullptr;
    }

    Ref<ConsumableView> _consumableView;
};

}  // namespace Diza
