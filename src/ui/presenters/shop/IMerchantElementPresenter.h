#pragma once
#include "base/Ptr.h"
#include <string>

namespace Diza {

class ICostPresenter;
class Reward;
struct ParsedUnlockCondition;

/// One offer of a merchant.
class IMerchantElementPresenter {
public:
    virtual ~IMerchantElementPresenter() = default;

    virtual std::string Id() const = 0;
    virtual bool IsSoldOut() const = 0;
    virtual Ptr<ICostPresenter> GetCostPresenter() const = 0;
    virtual bool HasDiscount() const = 0;
    /// A fraction, from 0 to 1.
    virtual double DiscountAmount() const = 0;
    virtual Ptr<::Diza::Reward> Reward() const = 0;
    virtual Ptr<ParsedUnlockCondition> UnlockCondition() const = 0;
    /// Title and texts are text keys or finished texts. They can be localised either way.
    virtual std::string Title() const = 0;
    virtual std::string Description() const = 0;
};

}  // namespace Diza
