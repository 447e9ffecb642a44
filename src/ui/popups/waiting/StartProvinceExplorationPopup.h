#pragma once
#include "ui/popups/WidgetPopup.h"
#include "ui/widgets/cost/ButtonWithCostWidget.h"

namespace Diza {

class IProvincePresenter;

/// Names a province, the time and the price of exploring it; or, in place of the price, what the player still lacks.
class StartProvinceExplorationPopupWidget final : public DizaUIWidget {
public:
    Ref<engine::UILabel> RegionNameLabel, TimeLabel, LockedReasonLabel;
    Ref<ButtonWithCostWidget> CostWidget;

    void Show(const IProvincePresenter& province, Callback onExploreClicked, Callback onCancelClicked);
    void HandleOnExploreClicked();
    void HandleOnCancelClicked();

    FIELDS_OF(DizaUIWidget, RegionNameLabel, TimeLabel, LockedReasonLabel, CostWidget)
    ACTIONS(HandleOnExploreClicked, HandleOnCancelClicked)

private:
    Callback _onExploreClicked, _onCancelClicked;
    std::string _proviceId;
};

/// Shows that widget, and hands the price to the purchase service.
class StartProvinceExplorationPopup final : public WidgetPopup<StartProvinceExplorationPopupWidget> {
public:
    StartProvinceExplorationPopup(const Ptr<IProvincePresenter>& province, Callback onExploreClicked,
                                  Callback onCancelClicked);

    /// As the cancel button.
    void Close() override;
};

}  // namespace Diza
