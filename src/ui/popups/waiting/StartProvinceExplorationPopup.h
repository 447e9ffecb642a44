#pragma once
#include "ui/popups/WidgetPopup.h"
#include "ui/widgets/cost/ButtonWithCostWidget.h"

namespace Diza {

class GameModel;
class IFeatureController;
class IProvincePresenter;
class IPurchaseService;

/// Shows a province with the time and the price of exploring it. When the player lacks a requirement, that is shown in
/// place of the price.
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
    /// One line for each requirement that the player doesn't meet.
    std::vector<std::string> MissingRequirementsOf(const IProvincePresenter& province) const;

    engine::Service<const IFeatureController> _features{this};
    engine::Service<const GameModel> _gameModel{this};
    Callback _onExploreClicked, _onCancelClicked;
    std::string _proviceId;
};

/// Shows StartProvinceExplorationPopupWidget, and passes the price to the purchase service.
class StartProvinceExplorationPopup final : public WidgetPopup<StartProvinceExplorationPopupWidget> {
public:
    StartProvinceExplorationPopup(const Ptr<IProvincePresenter>& province, Callback onExploreClicked,
                                  Callback onCancelClicked, IPurchaseService& purchases);

    /// Does the same as the cancel button.
    void Close() override;
};

}  // namespace Diza
