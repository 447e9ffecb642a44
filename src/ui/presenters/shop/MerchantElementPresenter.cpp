#include "ui/presenters/shop/MerchantElementPresenter.h"
#include "meta/presenters/CostPresenter.h"
#include "meta/rewards/Reward.h"
#include "model/config/ParsedCost.h"
#include "model/state/offerRecords.h"

namespace Diza {

std::string MerchantElementPresenter::Id() const { return _offer->id; }

bool MerchantElementPresenter::IsSoldOut() const { return _offer->used; }

Ptr<ICostPresenter> MerchantElementPresenter::GetCostPresenter() const {
    return Make<CostPresenter>(_offer->cost->resource, _offer->cost->amount);
}

double MerchantElementPresenter::DiscountAmount() const { return _offer->discount; }

Ptr<Reward> MerchantElementPresenter::Reward() const { return Make<::Diza::Reward>(*_offer->reward, nullptr, 0.f); }

Ptr<ParsedUnlockCondition> MerchantElementPresenter::UnlockCondition() const { return _offer->unlockCondition; }

}  // namespace Diza
