#include "ui/popups/purchase/SellPopupWidget.h"
#include "assets/IResourcesManager.h"
#include "assets/templates/UiUtils.h"
#include "ui/cards/TrainingCardPortraitWidget.h"
#include "ui/cards/items/ItemSlotWidget.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/items/IItemPresenter.h"
#include "ui/presenters/upgrades/IUpgradePresenter.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

void SellObjectPopupContentWidget::ShowUpgradeWithCost(const Ptr<IUpgradePresenter>& upgrade) {
    _card = UiUtils::ResourcesManager().GetInstance<TrainingCardPortraitWidget>(ItemAnchor, Vec3());
    _card->ShowGroup(upgrade, {.ShowCounter = true});
    ShowPrice(upgrade->SellRewards());
}

void SellObjectPopupContentWidget::ShowItemWithCost(const Ptr<IItemPresenter>& item) {
    _item = UiUtils::ResourcesManager().GetInstance<ItemSlotWidget>(ItemAnchor, Vec3());
    _item->ShowItem(item, {.KeepImprovementHidden = true, .ShowCounter = true});
    ShowPrice(item->SellRewards());
}

void SellObjectPopupContentWidget::ShowPrice(const CostPresenters& cost) {
    _costWidget = UiUtils::ResourcesManager().GetInstance<CostWidget>(CostAnchor, Vec3());
    MiddleLabel->SetText(Localized("Popup_Sell_Preposition_For"));
    UpdateQuantity(cost, 1);
}

void SellObjectPopupContentWidget::UpdateQuantity(const CostPresenters& cost, int amount) {
    _costWidget->SetCostPresenter(cost, amount);
    if (_card) _card->UpdateCount(amount);
    if (_item) _item->UpdateCount(amount);
}

void SellPopupWidget::Show(std::string title, std::string description, std::string itemupgradename,
                           Callback closeButtonAction, std::string confirmButtonText, Callback confirmButtonAction) {
    SetTextOf(ItemUpgradeNameLabel, std::move(itemupgradename));
    Fill(std::move(title), std::move(description), std::move(confirmButtonText), std::move(closeButtonAction),
         std::move(confirmButtonAction));
}

void SellPopupWidget::ReparentWidgetIntoPopup(SellObjectPopupContentWidget& contentWidget) {
    DialogWidget::ReparentWidgetIntoPopup(contentWidget.Object());
    _objectWidget = contentWidget;
}

void SellPopupWidget::ShowStack(int amount, CostPresenters cost) {
    MaxAmountLabel->SetText(Localized("TrainingCard_Set_Amount", amount));
    if (amount > 1) return SetGroup(amount, std::move(cost));
    SetActiveOf(SellMore, false);
    SetActiveOf(SellLess, false);
    _currentQuantity = 1;
}

void SellPopupWidget::SetGroup(int amount, CostPresenters cost) {
    _max = std::max(amount, 1);
    _cost = std::move(cost);
    SetActiveOf(SellMore, true);
    SetActiveOf(SellLess, true);
    SellMore->ClickAction = [this](int increment) { SetQuantity(_currentQuantity + increment); };
    SellLess->ClickAction = [this](int increment) { SetQuantity(_currentQuantity - increment); };
    SetQuantity(1);
}

void SellPopupWidget::SetQuantity(int quantity) {
    _currentQuantity = _objectWidget ? std::clamp(quantity, 1, _max) : 1;
    if (_objectWidget) _objectWidget->UpdateQuantity(_cost, _currentQuantity);
}

}  // namespace Diza
