#pragma once
#include "net/messages/DizaMessage.h"

namespace Diza {

namespace Network {

class BuyShopItem final : public StateDiffMessage {
public:
    BuyShopItem(const std::string& userId, const std::string& uuid, const std::string& shopItemId)
        : StateDiffMessage("BuyShopItem", userId,
                           {{"uuid", uuid}, {"shopItemId", shopItemId}, {"receipt", Value()}, {"tracking", Value()}}) {}
};

}  // namespace Network

}  // namespace Diza
