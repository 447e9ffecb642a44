#pragma once
#include "base/OrderedMap.h"
#include "base/Ptr.h"

namespace Diza {

class IDailyLoginRewardPresenter;
class IQueueablePopupOperation;

/// Creates the presenters for the month's calendar of login rewards.
class IDailyLoginRewardsPresenterSource {
public:
    virtual ~IDailyLoginRewardsPresenterSource() = default;

    /// The keys are days, beginning with 1.
    virtual OrderedMap<int, Ptr<IDailyLoginRewardPresenter>> GetLoginRewardsForThisMonth() = 0;
    virtual Ptr<IDailyLoginRewardPresenter> GetLoginRewardsForDayOfThisMonth(int day) = 0;
    virtual Ptr<IQueueablePopupOperation> CreatePopupOperationIfPendingRewardsOtherwiseNull() = 0;
    virtual std::string LocalizedTitle() = 0;
};

}  // namespace Diza
