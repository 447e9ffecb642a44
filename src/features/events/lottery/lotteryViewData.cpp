#include "features/events/lottery/lotteryViewData.h"
#include "meta/rewards/Reward.h"

namespace Diza {

bool WheelRewardViewData::Shows(const ::Diza::Reward& reward) const {
    return Reward->Id() == reward.Id() && Reward->Amount() == reward.Amount();
}

}  // namespace Diza
