#include "features/offers/dailyoffer/DailyOfferPopup.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "engine/container/Container.h"
#include "features/offers/dailyoffer/dailyOfferViews.h"
#include "frame/Follow.h"
#include "ui/popups/popupCalls.h"
#include "ui/popups/popupRequests.h"
#include "ui/presenters/shop/IDailyOfferService.h"
#include "ui/utils/hiddenViews.h"
#include "ui/utils/optionalParts.h"
#include "ui/utils/teardown.h"

namespace Diza {

Held<IPopup> DailyOfferPopup::Open(const DailyOfferPopupRequest& request, engine::Container& container) {
    const Held<IPopup> popup = request.reused ? request.reused : container.Create<DailyOfferPopup>();
    const auto offer = popup.As<DailyOfferPopup>();
    offer->OnClose = request.onClose;
    offer->Show();
    return popup;
}

void DailyOfferPopup::Show() {
    if (!_view) {
        _view = CreateHiddenView<DailyOfferScreenView>(UiUtils::Templates().DAILY_OFFER_POPUP);
        _view->OnClose = Guard(this, [this] { OnPopupClose(); });
        _view->OnBuy = Guard(this, [this] { OnBuyOffer(); });
    }
    _view->Object().SetActive(true);
    _view->Init();
    _availability = Follow(
        _view.Get(),
        [this, shown = _offer->RegimentId()] { return _offer->IsAvailable() && _offer->RegimentId() == shown; },
        [this](bool isAvailable) {
            if (!isAvailable) Close();
        });
    _offers->NotifyPopupWasShown();
    Track("open");
}

void DailyOfferPopup::OnBuyOffer() {
    _offers->BuyOffer(Guard(this, [this, shardId = _offer->ShardId(), amount = _offer->ShardAmount()] {
        DestroyView(_view);
        ShowRewardConfirmation(shardId, amount);
    }));
    Track("confirm");
}

void DailyOfferPopup::ShowRewardConfirmation(const std::string& shardId, int shardAmount) {
    if (!_resultView) _resultView = CreateHiddenView<DailyOfferResultView>(UiUtils::Templates().DAILY_OFFER_RESULT);
    _resultView->OnClose = Guard(this, [this] {
        DestroyView(_resultView);
        CallIfSet(std::exchange(OnClose, nullptr));
    });
    _resultView->Init(shardId, shardAmount);
    _resultView->Object().SetActive(true);
}

void DailyOfferPopup::OnPopupClose() {
    _view->Object().SetActive(false);
    CallIfSet(std::exchange(OnClose, nullptr));
    Track("close");
}

void DailyOfferPopup::Close() {
    if (_view)
        _view->Hide();
    else if (_resultView)
        _resultView->Hide();
}

bool DailyOfferPopup::IsShown() const { return IsOnScreen(_view) || IsOnScreen(_resultView); }

void DailyOfferPopup::Track(const std::string& action) { TrackPopup("dailyshardoffer", action); }

}  // namespace Diza
