#pragma once
#include "base/Ptr.h"
#include "features/events/lottery/IEventType.h"
#include "ui/kit/viewContracts.h"

namespace Diza {

class Reward;
struct ParsedSection;
struct ParsedShopProduct;

/// The wheel of a live event, its progress map and its two currencies.
class ILotteryService : public IService, public IEventType {
public:
    virtual int GetEventCurrency() const = 0;
    virtual int GetProgressCurrency() const = 0;
    /// The wheel sends neither positions nor a count.
    virtual void RequestSpin(const std::vector<int>& positions, std::optional<int> count) = 0;
    virtual void RequestRefreshAndSpin() = 0;
    virtual bool HasEnoughCurrencyToSpin() const = 0;
    virtual int GetSpinCost() const = 0;
    virtual int GetRefreshAndSpinCost() const = 0;
    virtual int GetProgressMapCost() const = 0;
    virtual int GetProgressMaxSteps() const = 0;
    /// Unless a page awaits the answer, a failure shows no popup.
    virtual void RefetchWheel(bool isAwaited = true) = 0;
    virtual void ProgressMap() = 0;
    virtual void PurchaseEventCurrency(const std::string& itemId) = 0;
    /// Returns how much of the event's currency waits to be claimed today.
    virtual int DailyGift() const = 0;
    virtual void ClaimDailyGift() = 0;
    virtual std::vector<Ptr<ParsedSection>> GetEventSections() const = 0;
    virtual std::vector<Ptr<ParsedShopProduct>> GetEventShopConfigs() const = 0;
    /// Returns null for an unknown product.
    virtual Ptr<ParsedShopProduct> GetEventShopConfig(const std::string& id) const = 0;
    virtual Ptr<Reward> CreateProgressCurrencyReward(int amount) const = 0;
    virtual int GetMapNumber() const = 0;
    virtual DavorudadEventStatus GetEventStatus() const = 0;
};

}  // namespace Diza
