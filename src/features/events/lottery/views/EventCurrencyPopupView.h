#pragma once
#include "engine/ui/UIButton.h"
#include "engine/ui/UILabel.h"
#include "features/events/lottery/lotteryViewData.h"
#include "ui/kit/BaseView.h"

namespace Diza {

/// One pack of event currency, with its price.
class EventCurrencyPopupItem final : public BaseViewOf<Ptr<CurrencyPopupItemViewData>> {
public:
    /// The argument is the product's id.
    Event<const std::string&> OnItemClick;

    FIELDS_OF(BaseView, _purchaseButton, _amountLabel, _rewardAmountLabel)

private:
    void OnStart() override { _purchaseButton->clicks.Add(this, &EventCurrencyPopupItem::OnPurchaseClick); }
    void OnDataContextUpdate(const Ptr<CurrencyPopupItemViewData>& context) override;
    void OnPurchaseClick() { OnItemClick.Raise(DataContext()->Id); }

    Ref<engine::UIButton> _purchaseButton;
    Ref<engine::UILabel> _amountLabel, _rewardAmountLabel;
};

/// Sells an event's currency for diamonds. It shows as many packs as it has places.
class EventCurrencyPopupView final : public BaseViewOf<Ptr<CurrencyPopupViewData>> {
public:
    Event<> CloseClicked;
    /// The argument is the product's id.
    Event<const std::string&> PurchaseClicked;

    void Show() { Object().SetActive(true); }
    void Hide() { Object().SetActive(false); }

    FIELDS_OF(BaseView, _closeButton, _items)

private:
    void OnStart() override;
    void OnDataContextUpdate(const Ptr<CurrencyPopupViewData>& context) override;
    void OnCloseClick() { CloseClicked.Raise(); }
    void OnItemClick(const std::string& id) { PurchaseClicked.Raise(id); }

    Ref<engine::UIButton> _closeButton;
    std::vector<Ref<EventCurrencyPopupItem>> _items;
};

}  // namespace Diza
