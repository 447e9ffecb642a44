/*
 * Supplies the shared lottery service with the event type, currencies and claimable name of this
 * event, and inherits all other behaviour.
 */
#pragma once
#include "features/events/lottery/BaseLotteryService.h"
#include "frame/naming/MetaGameConstants.h"

namespace Diza {

/// The service of the wheel event.
class WheelOfFortuneService final : public BaseLotteryService {
public:
    using BaseLotteryService::BaseLotteryService;

    DavorudadEventType EventType() const override { return DavorudadEventType::dazerudEvent19; }
    std::string EventCurrency() const override { return NamingConventions::MetaGameConstants::DAZERUD_EVENT_CURRENCY; }
    std::string EventProgressCurrency() const override {
        // WheelOfFortuneProgressView passes the same constant to its currency counter, so the two
        // have to change together.
        return NamingConventions::MetaGameConstants::DAZERUD_PROGRESS_CURRENCY;
    }
    std::string EventProgressCurrencyCategory() const override { return "resource"; }
    std::string EventClaimableName() const override {
        return NamingConventions::MetaGameConstants::DazerudClaimableName;
    }
};

}  // namespace Diza
