#pragma once

#include "foundation/Pair.h"
#include "frame/Callback.h"
#include "frame/composition/MetaService.h"
#include "ui/kit/Held.h"
#include "ui/popups/IPopup.h"

namespace Diza {

struct DailyOfferPopupRequest;
class DailyOfferResultView;
class DailyOfferScreenView;
class IDailyOfferModel;
class IDailyOfferService;

/// Shows the day's offer, sells it, and confirms the purchase.
class DailyOfferPopup final : public base::Object, public IPopup {
public:
    static Held<IPopup> Open(const DailyOfferPopupRequest& request, engine::Container& container);

    DailyOfferPopup(MetaService<IDailyOfferModel> offer, MetaService<IDailyOfferService> offers)
        : _offer(offer), _offers(offers) {}

    Callback OnClose;

    void Show();
    void Close() override;
    bool IsShown() const override;
    /// The offer would cover the shop to which it leads. What has been bought is told in any place.
    bool EndsWithScreen() const override { return !_resultView; }

private:
    static void Track(const std::string& action);
    void OnBuyOffer();
    void OnPopupClose();
    void ShowRewardConfirmation(const std::string& shardId, int shardAmount);

    MetaService<IDailyOfferModel> _offer;
    MetaService<IDailyOfferService> _offers;
    Ref<DailyOfferScreenView> _view;
    Subscription _availability;  // closes the view at midnight
    Ref<DailyOfferResultView> _resultView;
};

}  // namespace Diza
