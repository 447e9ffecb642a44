#pragma once

#include "foundation/Pair.h"
#include "frame/Callback.h"
#include "ui/kit/Held.h"
#include "ui/popups/IPopup.h"

namespace Diza {

class ISubscriptionPopupPresenter;
class ISubscriptionPresenter;
class ITrackingController;
struct SubscriptionPopupRequest;
class SubscriptionPopupWidget;

/// Shows the state of the diamond subscription, or that it has ended.
class SubscriptionPopupScreen final : public base::Object, public IPopup {
public:
    static Held<IPopup> Open(const SubscriptionPopupRequest& request, engine::Container& container);

    explicit SubscriptionPopupScreen(ITrackingController& tracking) : _tracking(tracking) {}

    void Setup();
    void ShowOngoing(const Ptr<ISubscriptionPresenter>& subscription, std::string source, Callback onClose);
    void ShowEnded(Callback onClose);

    void Close() override;
    bool IsShown() const override;
    bool EndsWithScreen() const override { return false; }

private:
    void Show(const ISubscriptionPopupPresenter& presenter, Callback onClose);

    ITrackingController& _tracking;
    Ref<SubscriptionPopupWidget> _subscriptionPopup;
    Callback _onClose;
    std::string _source;  // where the popup was opened from
};

}  // namespace Diza
