#include "features/shop/subscription/SubscriptionPopupScreen.h"
#include "app/composition/MetaGameInstaller.h"
#include "features/shop/subscription/SubscriptionController.h"
#include "foundation/ParsedReward.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/shop/ISubscriptionPresenter.h"
#include "ui/presenters/shop/SubscriptionPopupPresenter.h"
#include "ui/registry/LoadingConstantsSettings.h"

namespace Diza {

SubscriptionPopupScreen::SubscriptionPopupScreen(SubscriptionPopupRequest request)
    : WidgetPopup(UiUtils::ResourcesManager().CreateInstanceFromPath<SubscriptionPopupWidget>(
          UiUtils::Templates().SUBSCRIPTION_POPUP)),
      _request(std::move(request)) {}

void SubscriptionPopupScreen::Created() {
    _widget->Setup();
    _widget->OnConfirmSimple = _widget->OnCancel = CloseThen();

    const std::string title = Localized("Product_Mine_title"), button = Localized("subscription_button");
    if (_request.hasEnded)
        return _widget->Show(
            SubscriptionPopupPresenter(title, Localized("subscription_ended"), {}, {}, {}, button, {}, nullptr));

    const auto rewards = MetaGameInstaller::Resolve<SubscriptionController>().GetRewards();
    const int daily = rewards && !rewards->empty() ? rewards->front()->amount : 0;
    const int days = _request.subscription->RewardsRemaining();
    _widget->Show(SubscriptionPopupPresenter(
        title, Localized("subscription_running", days), Localized("subscription_daily", daily),
        Localized("subscription_total", daily * days), Localized("subscription_next"), button, {},
        _request.subscription->NextReward()));
}

void SubscriptionPopupScreen::Close() {
    WidgetPopup::Close();
    CallIfSet(std::exchange(_request.onClose, nullptr));
}

}  // namespace Diza
