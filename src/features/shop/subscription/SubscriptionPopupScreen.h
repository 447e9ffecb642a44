#pragma once
#include "ui/popups/WidgetPopup.h"
#include "ui/popups/payment/SubscriptionPopupWidget.h"
#include "ui/popups/popupRequests.h"

namespace Diza {

/// Tells how the subscription stands: what is still to come, or that it has ended.
class SubscriptionPopupScreen final : public WidgetPopup<SubscriptionPopupWidget> {
public:
    static Held<IPopup> Open(const SubscriptionPopupRequest& request) { return Make<SubscriptionPopupScreen>(request); }

    explicit SubscriptionPopupScreen(SubscriptionPopupRequest request);

    /// However it is closed, the owner hears of it: the map's queue waits for that.
    void Close() override;

private:
    void Created() override;

    SubscriptionPopupRequest _request;
};

}  // namespace Diza
