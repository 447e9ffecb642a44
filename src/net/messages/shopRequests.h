#pragma once
#include "net/messages/DizaMessage.h"

// The calls about offers, merchants and the subscription.

namespace Diza::Network {

class BuyDailyOffer final : public StateDiffMessage {
public:
    BuyDailyOffer(const std::string& userId, const std::string& offerId)
        : StateDiffMessage("BuyDailyOffer", userId, {{"offerId", offerId}}) {}
};

class BuyMerchantItem final : public StateDiffMessage {
public:
    BuyMerchantItem(const std::string& userId, const std::string& merchantItemId, const std::string& merchantId)
        : StateDiffMessage("BuyMerchantItem", userId,
                           {{"merchantItemId", merchantItemId}, {"merchantId", merchantId}}) {}
};

class CollectSubscriptionLoginRewards final : public StateDiffMessage {
public:
    CollectSubscriptionLoginRewards(const std::string& userId, const std::string& uuid)
        : StateDiffMessage("CollectSubscriptionLoginRewards", userId, {{"uuid", uuid}}) {}
};

class NotifyDailyOfferPopupShown final : public StateDiffMessage {
public:
    NotifyDailyOfferPopupShown(const std::string& userId, const std::string& offerId)
        : StateDiffMessage("NotifyDailyOfferPopupShown", userId, {{"offerId", offerId}}) {}
};

class ReloadMerchant final : public StateDiffMessage {
public:
    ReloadMerchant(const std::string& purchase, const std::string& merchantId, const std::string& userId)
        : StateDiffMessage("ReloadMerchant", userId, {{"purchase", purchase}, {"merchantId", merchantId}}) {}
};

}  // namespace Diza::Network
