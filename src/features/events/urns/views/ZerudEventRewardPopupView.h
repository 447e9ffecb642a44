#pragma once
#include "features/events/lottery/lotteryViewData.h"
#include "ui/kit/BaseView.h"

namespace Diza {

/// A reward popup that shows only the contents of its template. The urn screen uses the wheel's popup instead.
class ZerudEventRewardPopupView final : public BaseViewOf<Ptr<RewardPopupViewData>> {
public:
    void Show() { Object().SetActive(true); }
    void Hide() { Object().SetActive(false); }
};

}  // namespace Diza
