#include "features/events/lottery/views/EventCurrencyPopupView.h"

namespace Diza {

void EventCurrencyPopupItem::OnDataContextUpdate(const Ptr<CurrencyPopupItemViewData>& context) {
    _amountLabel->SetText(std::to_string(context->Amount));
    _rewardAmountLabel->SetText(Format("x{0}", {context->RewardAmount}));
}

void EventCurrencyPopupView::OnStart() {
    _closeButton->clicks.Add(this, &EventCurrencyPopupView::OnCloseClick);
    for (const auto& item : _items) item->OnItemClick.Add(this, &EventCurrencyPopupView::OnItemClick);
}

void EventCurrencyPopupView::OnDataContextUpdate(const Ptr<CurrencyPopupViewData>& context) {
    for (size_t i = 0; i < _items.size(); ++i) {
        const bool isUsed = i < context->Items.size();
        _items[i]->Object().SetActive(isUsed);
        if (isUsed) _items[i]->SetDataContext(context->Items[i]);
    }
}

}  // namespace Diza
