#include "features/offers/subscription/SubscriptionPopupScreen.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "engine/container/Container.h"
#include "frame/Follow.h"
#include "frame/tracking/ITrackingController.h"
#include "model/state/subscriptionTypes.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/popups/payment/SubscriptionPopupWidget.h"
#include "ui/popups/popupRequests.h"
#include "ui/presenters/shop/ISubscriptionPresenter.h"
#include "ui/presenters/shop/SubscriptionPopupPresenter.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

Held<IPopup> SubscriptionPopupScreen::Open(const SubscriptionPopupRequest& request, engine::Container& container) {
    const auto popup = container.Create<SubscriptionPopupScreen>();
    popup->Setup();
    if (request.hasEnded)
        popup->ShowEnded(request.onClose);
    else
        popup->ShowOngoing(request.subscription, request.source, request.onClose);
    return popup;
}

void SubscriptionPopupScreen::Setup() {
    _subscriptionPopup = UiUtils::ResourcesManager().CreateInstanceFromPath<SubscriptionPopupWidget>(
        UiUtils::Templates().SUBSCRIPTION_POPUP);
    _subscriptionPopup->Setup();
    _subscriptionPopup->OnConfirmSimple = _subscriptionPopup->OnCancel = [self = PtrTo(this)] { self->Close(); };
}

void SubscriptionPopupScreen::ShowOngoing(const Ptr<ISubscriptionPresenter>& subscription, std::string source,
                                          Callback onClose) {
    _source = std::move(source);
    const auto toCome = [subscription] {
        return Localized("Subscription_Screen_Ongoing_RemainingShipments", subscription->RewardsRemaining());
    };
    const auto next = [subscription] {
        return subscription->RewardsRemaining() > 0 ? subscription->NextReward() : nullptr;
    };
    Show(*Make<SubscriptionPopupPresenter>(
             Localized("Subscription_Screen_Ongoing_Title"), Localized("Subscription_Screen_Ongoing_Description"),
             toCome(), "", LocalizationManager::GetLocalizedString("Subscription_Screen_Ongoing_Availability"),
             Localized("Subscription_Screen_Ongoing_Confirm"), UiUtils::Templates().SUBSCRIPTION_STARTED_ILLUSTRATION,
             next()),
         std::move(onClose));
    SubscriptionPopupWidget& widget = *_subscriptionPopup;
    const auto delivery = [subscription] {
        return std::pair(subscription->RewardsRemaining(), subscription->EndTime());
    };
    Follow(&widget, delivery, [&widget, toCome, next] { widget.ShowDeliveries(toCome(), next()); });
    KeepWhile([subscription] { return subscription->State() == SubscriptionState::Open; });
}

void SubscriptionPopupScreen::ShowEnded(Callback onClose) {
    Show(*Make<SubscriptionPopupPresenter>(Localized("Subscription_Screen_Ended_Title"),
                                           Localized("Subscription_Screen_Ended_Description"), "", "", "",
                                           Localized("Subscription_Screen_Ended_Confirm"),
                                           UiUtils::Templates().SUBSCRIPTION_ENDED_ILLUSTRATION, nullptr),
         std::move(onClose));
}

void SubscriptionPopupScreen::Show(const ISubscriptionPopupPresenter& presenter, Callback onClose) {
    _onClose = std::move(onClose);
    _subscriptionPopup->Show(presenter);
    const auto call = _tracking.createEventCall();
    call->Offer = "offer_subscription30d_80";
    call->State = _source == "popup" ? "shown" : "opened";
    call->send();
}

void SubscriptionPopupScreen::Close() {
    CallIfSet(std::exchange(_onClose, nullptr));
    if (_subscriptionPopup) _subscriptionPopup->Hide();
}

bool SubscriptionPopupScreen::IsShown() const { return IsOnScreen(_subscriptionPopup); }

}  // namespace Diza
